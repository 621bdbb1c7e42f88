import { comingScreen } from '@/features/coming';

export default comingScreen('反馈或举报');
