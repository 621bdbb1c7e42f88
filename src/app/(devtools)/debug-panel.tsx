import { comingScreen } from '@/features/coming';

export default comingScreen('调试面板');
