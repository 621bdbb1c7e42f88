import { type Href, useRouter, useSegments } from 'expo-router';

import { closeLayers } from '@/ui/layers';

import { isTabSwitchRoute } from '../intents/resolve-intent-url';

/** Opens the route of a notification; a tab comes up with everything above the tabs closed. */
export function useOpenRoute() {
  const router = useRouter();
  const [group] = useSegments();

  return (route: string): void => {
    closeLayers();
    if (isTabSwitchRoute(route) && group !== '(tabs)') router.dismissTo(route as Href);
    else router.navigate(route as Href);
  };
}
