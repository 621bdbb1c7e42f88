import { comingScreen } from '@/features/coming';

export default comingScreen('专题');
