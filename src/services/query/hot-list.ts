import { queryOptions, useQuery } from '@tanstack/react-query';

import { getHotList } from '@/services/api/channels';
import type { TopicRecord } from '@/services/api/types/topics';

import { CACHE_TIMES, cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';
import { uniqueBy } from './paging';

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

export const hotTopics = queryOptions({
  queryKey: queryKeys.feed.hotTopics(),
  queryFn: async (): Promise<TopicRecord[]> =>
    uniqueBy((await getHotList(0))?.topic ?? [], ({ topic_id }) => topic_id),
  ...cacheStrategies.hotList,
  // Cached longer than the whole rankings, so it is a separate query.
  gcTime: CACHE_TIMES.LONG,
});

/** The topics of the ranking. */
export function useHotTopics() {
  return useQuery(hotTopics);
}
