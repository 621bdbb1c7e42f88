import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { type ReactNode, useEffectEvent, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { useScreenFocus } from '@/platform/navigation/screen-focus';
import { giveUpFirstScreen } from '@/services/query/first-screen';
import { COLUMN } from '@/ui/column';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { afterRemoval } from '@/ui/TapShield';
import { ThemedView } from '@/ui/ThemedView';

import { ErrorBoundary, RetryPage } from './analytics/ErrorBoundary';

interface ScreenFrameProps {
  wide?: boolean;
  /** A tab has nothing to go back to. */
  isTab?: boolean;
  /** It shows what the device has kept since the last start, which may be what can't be drawn. */
  showsKept?: boolean;
  children: ReactNode;
}

/** What every screen stands in: its column of a wide window, and the page in place of a broken one. */
export function ScreenFrame({
  wide = false,
  isTab = false,
  showsKept = false,
  children,
}: ScreenFrameProps) {
  const view = useScreenFocus();
  return (
    <ErrorBoundary
      fallback={(retry) => <BrokenScreen isTab={isTab} showsKept={showsKept} onRetry={retry} />}
    >
      <View ref={view} style={wide ? styles.wide : COLUMN}>
        {children}
      </View>
    </ErrorBoundary>
  );
}

interface BrokenScreenProps {
  isTab: boolean;
  showsKept: boolean;
  onRetry: () => void;
}

function BrokenScreen({ isTab, showsKept, onRetry }: BrokenScreenProps) {
  const router = useRouter();
  const client = useQueryClient();
  const goBack = () => (router.canGoBack() ? router.back() : router.replace('/(tabs)'));
  const tryAgain = () => {
    // What it could not draw may still be cached, and nobody else shows it.
    client.removeQueries({ predicate: (query) => query.getObserversCount() === 0 });
    onRetry();
  };
  const tryWithoutKept = useEffectEvent(() => {
    if (showsKept && giveUpFirstScreen(client)) onRetry();
  });
  // Before the reader sees this page.
  useLayoutEffect(() => tryWithoutKept(), []);
  return (
    <ThemedView style={{ flex: 1 }}>
      <ScreenHeader showBackButton={!isTab} onBack={goBack} />
      <RetryPage onRetry={afterRemoval(tryAgain)} />
    </ThemedView>
  );
}

const styles = StyleSheet.create({ wide: { flex: 1 } });
