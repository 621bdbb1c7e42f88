import { comingScreen } from '@/features/coming';

export default comingScreen('预览频道');
