import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

/**
 * Keeps the app mounted when the user goes back or forward after a page reload. expo-router
 * then builds its state from the URL, with a new key for the root route, which would
 * remount the whole app.
 */
export function useStableRootRoute(): void {
  const container = useNavigationContainerRef();
  useEffect(() => {
    const navigation = container.current;
    if (!navigation) return;
    const { resetRoot } = navigation;
    const resetBelowRoot: typeof resetRoot = (state) => {
      const [root] = navigation.getRootState()?.routes ?? [];
      const routes = state?.routes.map((route) =>
        route.name === root?.name ? { ...route, key: root.key } : route,
      );
      resetRoot(state && routes && ({ ...state, routes } as typeof state));
    };
    Object.assign(navigation, { resetRoot: resetBelowRoot });
    return () => void Object.assign(navigation, { resetRoot });
  }, [container]);
}
