import { comingScreen } from '@/features/coming';

export default comingScreen('查看原文');
