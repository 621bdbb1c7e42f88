import { comingScreen } from '@/features/coming';

export default comingScreen('意见反馈');
