import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

import { blockSecondTap } from '@/ui/DoubleTapGuard';

interface State {
  type?: string;
  index?: number;
  routes: readonly { key?: string; state?: State }[];
}

/**
 * The key of the top screen. The tabs count as one screen, so that users can switch them quickly.
 */
function getTopScreenKey({ index, routes }: State): string | undefined {
  const route = routes[index ?? routes.length - 1];
  return route?.state && route.state.type !== 'tab' ? getTopScreenKey(route.state) : route?.key;
}

/** Time for the first screen to render, in milliseconds. */
const STARTUP_TIME = 300;

/**
 * Blocks touches for a moment when a screen opens or closes. Otherwise the second tap of a double
 * tap would hit the screen that has just appeared.
 */
export function useNavigationTapGuard(): void {
  const container = useNavigationContainerRef();
  useEffect(() => {
    let shownKey: string | undefined;
    let stop = () => {};
    // Ignore screens that open during the startup, because no tap has opened them.
    const timer = setTimeout(() => {
      const first = container.getRootState() as State | undefined;
      shownKey = first && getTopScreenKey(first);
      stop = container.addListener('state', ({ data: { state } }) => {
        const next = state && getTopScreenKey(state);
        if (next !== shownKey) blockSecondTap();
        shownKey = next;
      });
    }, STARTUP_TIME);
    return () => {
      clearTimeout(timer);
      stop();
    };
  }, [container]);
}
