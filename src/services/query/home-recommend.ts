import { useInfiniteQuery } from '@tanstack/react-query';

import { getRecommend } from '@/services/api/recommend';
import { RecommendMode } from '@/services/api/types/recommend';

import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

/**
 * The server pages by how many pages were loaded; the `cursor` of its answers is for the player.
 * While they are being read, whatever makes the cards out of date changes none: they are asked for
 * anew once `isRead` ends.
 */
export function useHomeRecommend(mode = RecommendMode.Home, enabled = true, isRead = false) {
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
    enabled: ({ state }) => enabled && !(isRead && state.data),
    // A network that comes and goes must not change the card that is being read.
    refetchOnReconnect: ({ state }) => state.data === undefined && 'always',
    ...cacheStrategies.homeRecommend,
  });
}
