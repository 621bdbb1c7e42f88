import { useQueryClient } from '@tanstack/react-query';
import { useRouter } from 'expo-router';
import { type ReactNode, useEffectEvent, useLayoutEffect } from 'react';
import { StyleSheet, View } from 'react-native';

import { useScreenFocus } from '@/platform/navigation/screen-focus';
import { discardRestoredHome } from '@/services/query/home-cache';
import { COLUMN } from '@/ui/column';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { ThemedView } from '@/ui/ThemedView';

import { ErrorBoundary, RetryPage } from './analytics/ErrorBoundary';

interface ScreenFrameProps {
  wide?: boolean;
  /** The error page of a tab has no back button. */
  isTab?: boolean;
  /**
   * The screen renders data that an earlier run of the app has stored. If rendering fails, that
   * data may be the cause.
   */
  showsStoredData?: boolean;
  children: ReactNode;
}

/**
 * Wraps every screen: limits its width in wide windows, except with `wide`, and shows an error page
 * if the screen fails to render.
 */
export function ScreenFrame({
  wide = false,
  isTab = false,
  showsStoredData = false,
  children,
}: ScreenFrameProps) {
  const view = useScreenFocus();
  return (
    <ErrorBoundary
      fallback={(retry) => (
        <BrokenScreen isTab={isTab} showsStoredData={showsStoredData} onRetry={retry} />
      )}
    >
      <View ref={view} style={wide ? styles.wide : COLUMN}>
        {children}
      </View>
    </ErrorBoundary>
  );
}

interface BrokenScreenProps {
  isTab: boolean;
  showsStoredData: boolean;
  onRetry: () => void;
}

function BrokenScreen({ isTab, showsStoredData, onRetry }: BrokenScreenProps) {
  const router = useRouter();
  const client = useQueryClient();
  const goBack = () => (router.canGoBack() ? router.back() : router.replace('/(tabs)'));
  const tryAgain = () => {
    // Cached data may have caused the error, so remove all queries that no mounted screen uses.
    client.removeQueries({ predicate: (query) => query.getObserversCount() === 0 });
    onRetry();
  };
  const retryWithoutStoredData = useEffectEvent(() => {
    if (showsStoredData && discardRestoredHome(client)) onRetry();
  });
  // A layout effect, so that the retry comes before the error page is painted.
  useLayoutEffect(() => retryWithoutStoredData(), []);
  return (
    <ThemedView style={{ flex: 1 }}>
      <ScreenHeader showBackButton={!isTab} onBack={goBack} />
      <RetryPage onRetry={blockingSecondTap(tryAgain)} />
    </ThemedView>
  );
}

const styles = StyleSheet.create({ wide: { flex: 1 } });
