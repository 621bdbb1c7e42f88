import { comingScreen } from '@/features/coming';

export default comingScreen('添加来源');
