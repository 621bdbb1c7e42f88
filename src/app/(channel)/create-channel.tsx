import { comingScreen } from '@/features/coming';

export default comingScreen('创建频道');
