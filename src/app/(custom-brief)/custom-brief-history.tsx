import { comingScreen } from '@/features/coming';

export default comingScreen('历史简报');
