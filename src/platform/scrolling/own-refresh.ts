import { useState, type ReactElement } from 'react';
import type { StyleProp, ViewStyle } from 'react-native';

export interface PullToRefreshProps {
  /** Runs when the reader has pulled; the indicator turns until its promise is settled. */
  onRefresh: () => unknown;
  /**
   * For a list that shows its pull in a way of its own: no indicator is drawn. Tells how far the
   * list is pulled where the platform doesn't tell it by a negative offset; 0 when it is let go.
   */
  onPull?: (distance: number) => void;
  /** The list gives these. */
  style?: StyleProp<ViewStyle>;
  children?: ReactElement;
}

/** `refreshing` is true only while what the reader pulled for is running, not at other refreshes. */
export function useOwnRefresh(onRefresh: () => unknown) {
  const [refreshing, setRefreshing] = useState(false);
  const refresh = async () => {
    setRefreshing(true);
    try {
      await onRefresh();
    } catch {
      // What was refreshed shows its own failure.
    }
    setRefreshing(false);
  };
  return { refreshing, refresh };
}
