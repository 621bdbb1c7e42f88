import { comingScreen } from '@/features/coming';

export default comingScreen('精选卡片');
