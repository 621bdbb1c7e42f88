import { comingScreen } from '@/features/coming';

export default comingScreen('设置昵称');
