import { comingScreen } from '@/features/coming';

export default comingScreen('选择频道');
