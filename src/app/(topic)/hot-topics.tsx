import { laterScreen } from '@/shell/root/later-screen';

export default laterScreen('HotTopicsScreen');
