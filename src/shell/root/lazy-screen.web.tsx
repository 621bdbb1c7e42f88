import { useEffect, useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { loadPageDocument } from '@/features/reader/body/page-document';
import { onNetworkChange } from '@/platform/network';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

type Screens = (typeof import('./screens'))['screens'];

let screens: Screens | undefined;

async function load(): Promise<Screens> {
  screens ??= (await import('./screens')).screens;
  return screens;
}

/** Gives the first screen time to load its data, in milliseconds. */
const PREFETCH_DELAY = 2000;

/** Downloads the other screens in advance, so that they open immediately and also work offline. */
export function prefetchScreens(): () => void {
  let stop = () => {};
  const timer = setTimeout(() => {
    // `onNetworkChange` reports the current state first, then every change.
    stop = onNetworkChange((connected) => {
      if (connected)
        load()
          .then(loadPageDocument)
          .catch(() => {});
    });
  }, PREFETCH_DELAY);
  return () => {
    clearTimeout(timer);
    stop();
  };
}

/**
 * Returns a route's component. The code of all screens except the home screen is downloaded as one
 * chunk.
 */
export function lazyScreen(name: keyof Screens) {
  return function LazyScreen() {
    const [hasLoaded, setLoaded] = useState(screens !== undefined);
    const [error, setError] = useState<unknown>();
    useEffect(() => {
      if (!hasLoaded) load().then(() => setLoaded(true), setError);
    }, [hasLoaded]);

    // `ScreenFrame` catches the error and offers a retry.
    if (error) throw error;
    if (!screens) return <ScreenLoading />;
    const Screen = screens[name]();
    return <Screen />;
  };
}

function ScreenLoading() {
  const colors = useColors();
  return (
    <ThemedView style={{ flex: 1, justifyContent: 'center' }}>
      <ActivityIndicator size="large" color={colors.brand_color_6} />
    </ThemedView>
  );
}
