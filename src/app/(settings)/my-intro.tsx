import { comingScreen } from '@/features/coming';

export default comingScreen('自我介绍');
