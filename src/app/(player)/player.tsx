import { comingScreen } from '@/features/coming';

export default comingScreen('播放器');
