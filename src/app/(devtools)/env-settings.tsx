import { lazyScreen } from '@/shell/lazy-screen';

export default lazyScreen(
  async () => (await import('@/features/devtools/EnvSettingsScreen')).EnvSettingsScreen,
);
