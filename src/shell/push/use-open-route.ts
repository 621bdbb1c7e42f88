import { type Href, useNavigationContainerRef, useRouter } from 'expo-router';

import { closeOverlays } from '@/ui/overlays';

import { isTabSwitchRoute } from '../intents/resolve-intent-url';

/** Opens the route of a notification. A tab also closes all screens above the tabs. */
export function useOpenRoute() {
  const router = useRouter();
  const container = useNavigationContainerRef();

  return (route: string): void => {
    closeOverlays();
    // Reads the current state, because `closeOverlays` may have just closed a login above the tabs.
    const pages = container.getRootState()?.routes[0]?.state;
    const isAboveTabs = pages?.routes[pages.index ?? 0]?.name !== '(tabs)';
    if (isTabSwitchRoute(route) && isAboveTabs) router.dismissTo(route as Href);
    else router.navigate(route as Href);
  };
}
