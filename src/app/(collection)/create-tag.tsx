import { comingScreen } from '@/features/coming';

export default comingScreen('新建标签');
