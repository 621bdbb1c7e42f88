import { type Href, useNavigationContainerRef, useRouter } from 'expo-router';

import { closeLayers } from '@/ui/layers';

import { isTabSwitchRoute } from '../intents/resolve-intent-url';

/** Opens the route of a notification; a tab comes up with everything above the tabs closed. */
export function useOpenRoute() {
  const router = useRouter();
  const container = useNavigationContainerRef();

  return (route: string): void => {
    closeLayers();
    // Not by what was drawn last: a login over the tabs has just closed.
    const pages = container.getRootState()?.routes[0]?.state;
    const isAboveTabs = pages?.routes[pages.index ?? 0]?.name !== '(tabs)';
    if (isTabSwitchRoute(route) && isAboveTabs) router.dismissTo(route as Href);
    else router.navigate(route as Href);
  };
}
