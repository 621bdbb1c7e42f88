import { comingScreen } from '@/features/coming';

export default comingScreen('搜索收藏与历史');
