import { comingScreen } from '@/features/coming';

export default comingScreen('定制简报');
