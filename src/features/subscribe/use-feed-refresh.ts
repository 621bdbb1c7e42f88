import { useEffect, useRef, useState } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';

import { SPINNER_HEIGHT } from '@/components/loading/RefreshSpinner';
import { tellIfOffline } from '@/components/loading/try-again';
import { impact } from '@/platform/haptics';
import { toastFailure } from '@/shell/toast-failure';

/** Whatever else asks for a refresh within this time of one is ignored, in milliseconds. */
const GUARD = 1000;
const SETTLE = 200;

interface Refreshable {
  isRefetching: boolean;
  fetchStatus: string;
  refetch: () => Promise<{ error: Error | null }>;
}

/** Refreshes a feed when the reader asks for it. `prepare` runs before the feed is asked for anew. */
export function useFeedRefresh(feed: Refreshable, prepare: () => Promise<unknown>) {
  const [isAsked, setAsked] = useState(false);
  const lastTime = useRef(-Infinity);
  /** How far the list stands aside for the spinner. */
  const offset = useSharedValue(0);
  // A request that waits for the network is no refresh that one could watch.
  const isRefreshing = isAsked && feed.fetchStatus !== 'paused';

  useEffect(() => {
    offset.set(isRefreshing ? SPINNER_HEIGHT : withTiming(0, { duration: SETTLE }));
  }, [isRefreshing, offset]);

  const refresh = async () => {
    if (feed.isRefetching || Date.now() - lastTime.current < GUARD) return;
    lastTime.current = Date.now();
    impact('light');
    if (tellIfOffline()) return;
    setAsked(true);
    await prepare();
    const { error } = await feed.refetch();
    setAsked(false);
    if (error) toastFailure(error, '刷新失败，请重试');
  };

  return { isRefreshing, offset, refresh };
}
