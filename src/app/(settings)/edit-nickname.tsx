import { comingScreen } from '@/features/coming';

export default comingScreen('修改昵称');
