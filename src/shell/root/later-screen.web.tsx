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

/** Long enough for the first screen to have loaded what it shows. */
const AFTER_START = 2000;

/** What a reader opens next is there when they do, also without a network. */
export function fetchLaterScreens(): () => void {
  let stop = () => {};
  const timer = setTimeout(() => {
    // Now, or else once there is a network again.
    stop = onNetworkChange((connected) => {
      if (connected)
        load()
          .then(loadPageDocument)
          .catch(() => {});
    });
  }, AFTER_START);
  return () => {
    clearTimeout(timer);
    stop();
  };
}

/** A route's screen. All but the first come in one piece, once the first one stands. */
export function laterScreen(name: keyof Screens) {
  return function LaterScreen() {
    const [hasLoaded, setLoaded] = useState(screens !== undefined);
    const [error, setError] = useState<unknown>();
    useEffect(() => {
      if (!hasLoaded) load().then(() => setLoaded(true), setError);
    }, [hasLoaded]);

    // For the screen's frame, which offers another try.
    if (error) throw error;
    if (!screens) return <Coming />;
    const Screen = screens[name]();
    return <Screen />;
  };
}

function Coming() {
  const colors = useColors();
  return (
    <ThemedView style={{ flex: 1, justifyContent: 'center' }}>
      <ActivityIndicator size="large" color={colors.brand_color_6} />
    </ThemedView>
  );
}
