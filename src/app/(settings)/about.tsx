import { comingScreen } from '@/features/coming';

export default comingScreen('关于潮芯');
