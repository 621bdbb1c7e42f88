import { queryOptions, useQuery } from '@tanstack/react-query';

import { getHotList } from '@/services/api/channels';

import { CACHE_TIMES, cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

export const hotList = (type: number) =>
  queryOptions({
    queryKey: queryKeys.feed.hot(type),
    queryFn: () => getHotList(type),
    ...cacheStrategies.hotList,
  });

/** All rankings: channels, topics and articles. */
export function useHotList(type = 0) {
  return useQuery(hotList(type));
}

/** The topics of the ranking; the cache holds the whole answer, which the widgets read. */
export function useHotTopics() {
  return useQuery({
    ...hotList(0),
    gcTime: CACHE_TIMES.LONG,
    select: (rankings) => rankings?.topic ?? [],
  });
}
