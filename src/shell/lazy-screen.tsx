import { type ComponentType, lazy, Suspense, useState } from 'react';
import { ActivityIndicator } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

/** Makes a route of a screen that few readers open, and whose code comes only then. */
export function lazyScreen(load: () => Promise<ComponentType>) {
  return function LazyScreen() {
    // Another try of a screen that failed to come asks for its code anew.
    const [Screen] = useState(() => lazy(async () => ({ default: await load() })));
    return (
      <Suspense fallback={<Coming />}>
        <Screen />
      </Suspense>
    );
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
