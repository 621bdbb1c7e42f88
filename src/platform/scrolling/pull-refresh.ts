import { useState, type ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface PullToRefreshProps {
  /** Called after a pull. The indicator spins until the returned promise settles. */
  onRefresh: () => unknown;
  /**
   * For a list with its own pull animation: hides the default indicator. Called in browsers with
   * the distance of the pull, and with 0 at its release. iOS reports the distance as a negative
   * scroll offset instead.
   */
  onPull?: (distance: number) => void;
  /** The list sets `style` and `children`. */
  style?: StyleProp<ViewStyle>;
  children?: ReactElement;
}

/** `refreshing` is only true after the user has pulled, not during other refetches. */
export function usePullRefresh(onRefresh: () => unknown) {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    try {
      await onRefresh();
    } catch {
      // The refreshed content shows its own error.
    }
    setRefreshing(false);
  };
  return { refreshing, refresh };
}
