import { comingScreen } from '@/features/coming';

export default comingScreen('最近阅读');
