import { lazyScreen } from '@/shell/root/lazy-screen';

export default lazyScreen('EditAvatarScreen');
