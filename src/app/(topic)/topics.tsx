import { comingScreen } from '@/features/coming';

export default comingScreen('我的专题');
