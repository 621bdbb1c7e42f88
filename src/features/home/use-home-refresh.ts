import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';

import { SPINNER_HEIGHT } from '@/components/loading/RefreshSpinner';
import { tellIfOffline } from '@/components/loading/try-again';
import { refresh } from '@/services/query/cache-patches';
import { queryKeys } from '@/services/query/keys';
import { useTodayTopicsInfinite } from '@/services/query/topics';
import { toastFailure } from '@/shell/toast-failure';

const OPEN = { duration: 250 };
const CLOSE = { duration: 300 };

/** Asks anew for all that the home tab shows. Today's topics are what its spinner waits for. */
export function useHomeRefresh() {
  const client = useQueryClient();
  const topics = useTodayTopicsInfinite();
  const [isAsked, setAsked] = useState(false);
  const isRunning = useRef(false);
  /** How far the first page stands aside for the spinner. */
  const band = useSharedValue(0);
  // A request that waits for the network is no refresh that one could watch.
  const isRefreshing = isAsked && topics.fetchStatus !== 'paused';

  const isOpen = isRefreshing && topics.data !== undefined;
  useEffect(() => {
    band.set(isOpen ? withTiming(SPINNER_HEIGHT, OPEN) : withTiming(0, CLOSE));
  }, [band, isOpen]);

  /** What went wrong is said only if the reader has asked for it. */
  const refreshHome = async ({ isAskedFor }: { isAskedFor: boolean }) => {
    if (isAskedFor && tellIfOffline()) return;
    if (isRunning.current) return;
    isRunning.current = true;
    setAsked(true);
    // The briefings' section asks for its own as soon as it hears of the refresh.
    refresh(client, queryKeys.homeRecommend.all, queryKeys.customBrief.all);
    void client.invalidateQueries({ queryKey: queryKeys.topics.all, refetchType: 'none' });
    // The next page on its way would bring nothing new.
    const { error } = await topics.refetch({ cancelRefetch: topics.isFetchingNextPage });
    isRunning.current = false;
    setAsked(false);
    if (error && isAskedFor) toastFailure(error, '刷新失败，请重试');
  };

  return { isRefreshing, band, refreshHome, hasLoaded: !topics.isFetching };
}
