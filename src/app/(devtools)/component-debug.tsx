import { comingScreen } from '@/features/coming';

export default comingScreen('组件调试');
