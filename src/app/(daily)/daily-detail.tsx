import { comingScreen } from '@/features/coming';

export default comingScreen('每日简报');
