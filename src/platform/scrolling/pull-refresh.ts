import { useState, type ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

/** A list refreshes if it has been pulled farther than this at the release, in pixels. */
export const REFRESH_DISTANCE = 80;

export interface PullToRefreshProps {
  /** Called after a pull. The indicator spins until the returned promise settles. */
  onRefresh: () => unknown;
  /**
   * For a list with its own pull animation: hides the default indicator. Only called in browsers,
   * with the distance of the pull, and with 0 at its release.
   */
  onPull?: (distance: number) => void;
  /**
   * `style` and `children` are set by the scroll view that gets this component as its
   * `refreshControl`. Don't pass them yourself.
   */
  style?: StyleProp<ViewStyle>;
  children?: ReactElement;
}

/** `refreshing` is true while `refresh` runs, but not during refetches without a pull. */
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
