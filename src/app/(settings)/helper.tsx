import { comingScreen } from '@/features/coming';

export default comingScreen('在微信中使用潮芯');
