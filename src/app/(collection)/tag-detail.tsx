import { comingScreen } from '@/features/coming';

export default comingScreen('标签');
