import { onlineManager } from '@tanstack/react-query';
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';

import { SPINNER_HEIGHT } from '@/components/loading/RefreshSpinner';
import { tellIfOffline } from '@/components/loading/try-again';
import { useLongAbsence } from '@/components/loading/use-long-absence';
import { impact } from '@/platform/haptics';
import { toastFailure } from '@/shell/toast-failure';

/** Whatever else asks for a refresh within this time of one is ignored, in milliseconds. */
const GUARD = 1000;
const SETTLE = 200;

interface Refreshable {
  data?: unknown;
  isRefetching: boolean;
  fetchStatus: string;
  refetch: () => Promise<{ error: Error | null }>;
}

interface FeedRefreshOptions {
  isActive: boolean;
  /** Whether the reader is at the first article, where new ones push nothing away. */
  isAtTop: () => boolean;
  /** Runs before the feed is asked for anew. */
  prepare: () => Promise<unknown>;
}

/** Refreshes a feed when the reader asks for it, and when they are back after a long time. */
export function useFeedRefresh(
  feed: Refreshable,
  { isActive, isAtTop, prepare }: FeedRefreshOptions,
) {
  const [isAsked, setAsked] = useState(false);
  const lastTime = useRef(-Infinity);
  /** The feed is from before a long absence. */
  const isOld = useRef(false);
  /** How far the list stands aside for the spinner. */
  const offset = useSharedValue(0);
  // A request that waits for the network is no refresh that one could watch.
  const isRefreshing = isAsked && feed.fetchStatus !== 'paused';

  useEffect(() => {
    offset.set(isRefreshing ? SPINNER_HEIGHT : withTiming(0, { duration: SETTLE }));
  }, [isRefreshing, offset]);

  const load = async () => {
    setAsked(true);
    await prepare();
    const { error } = await feed.refetch();
    setAsked(false);
    if (!error) isOld.current = false;
    return error;
  };
  const isGuarded = () => feed.isRefetching || Date.now() - lastTime.current < GUARD;

  const refresh = async () => {
    if (isGuarded()) return;
    lastTime.current = Date.now();
    impact('light');
    if (tellIfOffline()) return;
    const error = await load();
    if (error) toastFailure(error, '刷新失败，请重试');
  };

  /** Renews an old feed, in silence, as soon as that moves nothing that is being read. */
  const catchUp = () => {
    if (!isOld.current || !isActive || !feed.data || !isAtTop()) return;
    if (isGuarded() || !onlineManager.isOnline()) return;
    lastTime.current = Date.now();
    void load();
  };
  useLongAbsence(() => {
    isOld.current = true;
    catchUp();
  });
  const onNetwork = useEffectEvent(catchUp);
  useEffect(() => onlineManager.subscribe(() => onNetwork()), []);

  return {
    isRefreshing,
    offset,
    refresh,
    catchUp,
    /** The feed begins again by itself. */
    forgetAge: () => {
      isOld.current = false;
    },
  };
}
