import { comingScreen } from '@/features/coming';

export default comingScreen('阅读助手');
