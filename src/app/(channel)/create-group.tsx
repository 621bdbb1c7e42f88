import { comingScreen } from '@/features/coming';

export default comingScreen('创建分组');
