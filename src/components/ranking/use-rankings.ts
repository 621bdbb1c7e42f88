import { useQuery } from '@tanstack/react-query';
import { useId } from 'react';

import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { getHotList } from '@/services/api/channels';
import type { HotListResult } from '@/services/api/types/hot-list';
import { noCache } from '@/services/query/cache-strategies';
import { queryKeys } from '@/services/query/keys';
import { uniqueBy } from '@/services/query/paging';
import { syncTopicWidget } from '@/shell/widgets/widget-sync';

async function fetchRankings(): Promise<Required<HotListResult>> {
  const response = await getHotList().catch((error: unknown) => {
    console.warn('Failed to load hot list:', error);
    throw error;
  });
  const { channel, topic, article } = response ?? {};
  if (topic?.length) syncTopicWidget(topic);
  return {
    channel: uniqueBy(channel ?? [], ({ channel_id }) => channel_id),
    topic: uniqueBy(topic ?? [], ({ topic_id }) => topic_id),
    article: uniqueBy(article ?? [], ({ entry_id }) => entry_id),
  };
}

/**
 * Each component that calls this fetches its own copy on mount, so that no row moves while the user
 * is reading.
 */
export function useRankings() {
  const query = useQuery({
    queryKey: queryKeys.recommend.rankings(useId()),
    queryFn: fetchRankings,
    ...noCache,
    staleTime: Infinity,
    retry: false,
    networkMode: 'always',
    // The data never becomes stale, so this only refetches if it is missing.
    refetchOnReconnect: true,
  });
  useRefetchIfMissing(!query.data && !query.isFetching, query.refetch);

  return query;
}
