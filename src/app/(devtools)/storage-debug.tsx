import { comingScreen } from '@/features/coming';

export default comingScreen('存储调试');
