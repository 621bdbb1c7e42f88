import { comingScreen } from '@/features/coming';

export default comingScreen('编辑头像');
