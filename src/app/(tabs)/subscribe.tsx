import { comingScreen } from '@/features/coming';

export default comingScreen('订阅', { tab: true });
