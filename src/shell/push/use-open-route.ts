import { type Href, useNavigationContainerRef, useRouter } from 'expo-router';

import { isTabSwitchRoute } from '@/shell/intents/resolve-intent-url';
import { closeOverlays } from '@/ui/overlays';

/**
 * Returns a function that opens the route of a notification. If the route is a tab, all screens
 * above the tabs are closed.
 */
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
