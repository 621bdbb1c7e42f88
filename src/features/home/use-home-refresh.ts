import { useQueryClient } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useSharedValue, withTiming } from 'react-native-reanimated';

import { SPINNER_HEIGHT } from '@/components/loading/RefreshSpinner';
import { toastIfOffline } from '@/components/loading/try-again';
import { refresh } from '@/services/query/cache-patches';
import { queryKeys } from '@/services/query/keys';
import { useTodayTopicsInfinite } from '@/services/query/topics';
import { toastFailure } from '@/shell/toast-failure';
import { useScreenTask } from '@/ui/use-screen-task';

const OPEN_ANIMATION = { duration: 250 };
const CLOSE_ANIMATION = { duration: 300 };

/** `refreshHome` updates the home tab. The spinner waits only for today's topics. */
export function useHomeRefresh() {
  const client = useQueryClient();
  const topics = useTodayTopicsInfinite();
  const { busy, run } = useScreenTask();
  /** How far the first page is moved down for the spinner, in points. */
  const spinnerOffset = useSharedValue(0);
  // Hide the spinner while the request waits for the network.
  const isRefreshing = busy && topics.fetchStatus !== 'paused';

  const isOpen = isRefreshing && topics.data !== undefined;
  useEffect(() => {
    spinnerOffset.set(
      isOpen ? withTiming(SPINNER_HEIGHT, OPEN_ANIMATION) : withTiming(0, CLOSE_ANIMATION),
    );
  }, [spinnerOffset, isOpen]);

  /** Shows errors only if the user has requested the refresh. */
  const refreshHome = ({ isManual }: { isManual: boolean }) => {
    if (isManual && toastIfOffline()) return;
    run(async () => {
      // The daily briefings aren't included: `MyDailySection` refetches them itself.
      refresh(client, queryKeys.homeRecommend.all, queryKeys.customBrief.all);
      void client.invalidateQueries({ queryKey: queryKeys.topics.all, refetchType: 'none' });
      // Cancel a running request for the next page: it wouldn't refresh the loaded pages.
      const { error } = await topics.refetch({ cancelRefetch: topics.isFetchingNextPage });
      if (error && isManual) toastFailure(error, '刷新失败，请重试');
    });
  };

  return { isRefreshing, spinnerOffset, refreshHome, hasLoaded: !topics.isFetching };
}
