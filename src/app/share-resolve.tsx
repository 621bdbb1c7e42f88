import { comingScreen } from '@/features/coming';

export default comingScreen('打开分享');
