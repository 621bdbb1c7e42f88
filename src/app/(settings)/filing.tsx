import { comingScreen } from '@/features/coming';

export default comingScreen('备案信息');
