import { comingScreen } from '@/features/coming';

export default comingScreen('分享图片');
