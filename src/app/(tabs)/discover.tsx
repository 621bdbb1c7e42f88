import { comingScreen } from '@/features/coming';

export default comingScreen('发现', { tab: true });
