import { comingScreen } from '@/features/coming';

export default comingScreen('环境设置');
