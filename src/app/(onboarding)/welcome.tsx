import { comingScreen } from '@/features/coming';

export default comingScreen('欢迎');
