import { comingScreen } from '@/features/coming';

export default comingScreen('更换手机号');
