import { comingScreen } from '@/features/coming';

export default comingScreen('个人设置');
