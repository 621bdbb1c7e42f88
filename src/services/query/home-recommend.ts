import { useInfiniteQuery } from '@tanstack/react-query';

import { getRecommend } from '@/services/api/recommend';
import { RecommendMode } from '@/services/api/types/recommend';

import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

/**
 * The server expects the number of loaded pages as the cursor. The `cursor` in its responses is
 * only for the player's playlist. While `isReading` is true, loaded cards aren't refetched; if they
 * were invalidated, they are refetched afterwards.
 */
export function useHomeRecommend(mode = RecommendMode.Home, enabled = true, isReading = false) {
  return useInfiniteQuery({
    queryKey: queryKeys.homeRecommend.list(mode),
    queryFn: async ({ pageParam }) => {
      const page = await getRecommend({
        recommend_mode: mode,
        cursor: pageParam > 0 ? String(pageParam) : undefined,
      });
      console.log('[useHomeRecommend] API response', {
        has_more: page.has_more,
        cursor: page.cursor,
        feed_list: page.feed_list?.length,
        pageParam,
      });
      return page;
    },
    initialPageParam: 0,
    getNextPageParam: (page, pages) => (page.has_more ? pages.length : undefined),
    enabled: ({ state }) => enabled && !(isReading && state.data),
    // A reconnect must not replace the card that the user is reading.
    refetchOnReconnect: ({ state }) => state.data === undefined && 'always',
    ...cacheStrategies.homeRecommend,
  });
}
