import { comingScreen } from '@/features/coming';

export default comingScreen('筛选条件');
