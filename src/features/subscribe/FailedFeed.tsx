import { useEffect } from 'react';
import { StyleSheet } from 'react-native';

import { LoadFailed } from '@/components/loading/LoadFailed';
import { tryAgain } from '@/components/loading/try-again';

import type { HeaderMotion } from './header-motion';
import { useTabPressRefresh } from './use-tab-press-refresh';

interface FailedFeedProps {
  isActive: boolean;
  header: HeaderMotion;
  onRetry: () => unknown;
}

/**
 * Shown if a feed or the list of subscriptions couldn't be loaded. Also shows the tab's header,
 * which another feed may have hidden.
 */
export function FailedFeed({ isActive, header, onRetry }: FailedFeedProps) {
  useEffect(() => {
    if (isActive) header.show();
  }, [isActive, header]);
  useTabPressRefresh(
    isActive,
    () => {},
    () => tryAgain(onRetry),
  );
  return <LoadFailed onRetry={onRetry} style={styles.failed} />;
}

const styles = StyleSheet.create({ failed: { flex: 0, marginTop: 120 } });
