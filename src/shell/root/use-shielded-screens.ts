import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

import { shieldPage } from '@/ui/TapShield';

interface State {
  type?: string;
  index?: number;
  routes: readonly { key?: string; state?: State }[];
}

/** The key of the screen that covers all others. The tabs are one screen: who hops may hop fast. */
function topScreen({ index, routes }: State): string | undefined {
  const route = routes[index ?? routes.length - 1];
  return route?.state && route.state.type !== 'tab' ? topScreen(route.state) : route?.key;
}

/** By then the first screen stands, in milliseconds. */
const START = 300;

/** Keeps a double tap that opens or closes a screen from the one that shows then. */
export function useShieldedScreens(): void {
  const container = useNavigationContainerRef();
  useEffect(() => {
    let shown: string | undefined;
    let stop = () => {};
    // What the start itself brings up was called by no tap.
    const timer = setTimeout(() => {
      const first = container.getRootState() as State | undefined;
      shown = first && topScreen(first);
      stop = container.addListener('state', ({ data: { state } }) => {
        const next = state && topScreen(state);
        if (next !== shown) shieldPage();
        shown = next;
      });
    }, START);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [container]);
}
