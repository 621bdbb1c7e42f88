import { comingScreen } from '@/features/coming';

export default comingScreen('开启通知');
