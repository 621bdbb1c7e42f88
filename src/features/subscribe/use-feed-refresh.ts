import { onlineManager } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';

import { SPINNER_HEIGHT } from '@/components/loading/RefreshSpinner';
import { toastIfOffline } from '@/components/loading/try-again';
import { useReturnAfterLongAbsence } from '@/components/loading/use-return-after-long-absence';
import { impact } from '@/platform/haptics';
import { toastFailure } from '@/shell/toast-failure';

/** A refresh is ignored if another one started less than this long ago, in milliseconds. */
const MIN_INTERVAL_MS = 1000;
const SLIDE_BACK_MS = 200;

interface Refreshable {
  data?: unknown;
  isRefetching: boolean;
  fetchStatus: string;
  refetch: () => Promise<{ error: Error | null }>;
}

interface FeedRefreshOptions {
  isActive: boolean;
  /**
   * Whether the user is at the first article. Further down, new articles would move what they are
   * reading.
   */
  isAtTop: () => boolean;
  /** Called before the feed is refetched. */
  prepare: () => Promise<unknown>;
}

/** Refreshes a feed on request, and after the app was in the background for a long time. */
export function useFeedRefresh(
  feed: Refreshable,
  { isActive, isAtTop, prepare }: FeedRefreshOptions,
) {
  const [isLoading, setLoading] = useState(false);
  const lastRefreshTime = useRef(-Infinity);
  /** Whether the feed is outdated, because the app was in the background for a long time. */
  const isOutdated = useRef(false);
  /** How far the list is moved down to show the spinner, in points. */
  const offset = useSharedValue(0);
  // While offline, the request is paused. Don't show the spinner then.
  const isRefreshing = isLoading && feed.fetchStatus !== 'paused';

  useEffect(() => {
    offset.set(isRefreshing ? SPINNER_HEIGHT : withTiming(0, { duration: SLIDE_BACK_MS }));
  }, [isRefreshing, offset]);

  const load = async () => {
    setLoading(true);
    await prepare();
    const { error } = await feed.refetch();
    setLoading(false);
    if (!error) isOutdated.current = false;
    return error;
  };
  const isThrottled = () =>
    feed.isRefetching || Date.now() - lastRefreshTime.current < MIN_INTERVAL_MS;

  const refresh = async () => {
    if (isThrottled()) return;
    lastRefreshTime.current = Date.now();
    impact('light');
    if (toastIfOffline()) return;
    const error = await load();
    if (error) toastFailure(error, '刷新失败，请重试');
  };

  /** Refetches the feed without any messages if it is outdated and the user is at the top. */
  const refetchIfOutdated = () => {
    if (!isOutdated.current || !isActive || !feed.data || !isAtTop()) return;
    if (isThrottled() || !onlineManager.isOnline()) return;
    lastRefreshTime.current = Date.now();
    void load();
  };
  useReturnAfterLongAbsence(() => {
    isOutdated.current = true;
    refetchIfOutdated();
  });
  const onNetwork = useEffectEvent(refetchIfOutdated);
  useEffect(() => onlineManager.subscribe(() => onNetwork()), []);

  return {
    isRefreshing,
    offset,
    refresh,
    refetchIfOutdated,
    /** Call it when something else reloads the feed, so that it isn't refetched a second time. */
    markFresh: () => {
      isOutdated.current = false;
    },
  };
}
