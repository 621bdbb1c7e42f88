import { comingScreen } from '@/features/coming';

export default comingScreen('首页', { tab: true });
