import { useNavigationContainerRef } from 'expo-router';
import { useEffect } from 'react';

/**
 * Keeps the running app when a browser goes back or forward after a reload. The router then builds
 * its state anew from the address, root and all, and the whole app would start once more.
 */
export function useLastingRoot(): void {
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
