import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useId } from 'react';

import { useListRecovery } from '@/components/loading/use-list-recovery';
import { getHotList } from '@/services/api/channels';
import type { HotListResult } from '@/services/api/types/hot-list';
import { mapField, patchCached, withField } from '@/services/query/cache-patches';
import { eachVisit } from '@/services/query/cache-strategies';
import { queryKeys } from '@/services/query/keys';
import { eachOnce } from '@/services/query/paging';
import { syncTopicWidget } from '@/shell/widgets/widget-sync';

async function fetchRankings(): Promise<Required<HotListResult>> {
  const answer = await getHotList().catch((error: unknown) => {
    console.warn('Failed to load hot list:', error);
    throw error;
  });
  const { channel, topic, article } = answer ?? {};
  if (topic?.length) syncTopicWidget(topic);
  return {
    channel: eachOnce(channel ?? [], ({ channel_id }) => channel_id),
    topic: eachOnce(topic ?? [], ({ topic_id }) => topic_id),
    article: eachOnce(article ?? [], ({ entry_id }) => entry_id),
  };
}

/**
 * The calling part's own copy of the rankings, asked for as it appears: nothing else changes it, so
 * no place changes under the reader.
 */
export function useRankings() {
  const client = useQueryClient();
  const queryKey = queryKeys.recommend.rankings(useId());
  const query = useQuery({
    queryKey,
    queryFn: fetchRankings,
    ...eachVisit,
    staleTime: Infinity,
    retry: false,
    networkMode: 'always',
    // Only if they are still missing, as they never grow old.
    refetchOnReconnect: true,
  });
  useListRecovery(!query.data && !query.isFetching, query.refetch);

  const markSubscribed = (channelId: string, has_subscribed: boolean) =>
    patchCached<Required<HotListResult>>(client, queryKey, (rankings) =>
      mapField(rankings, 'channel', (channel) =>
        channel.channel_id === channelId
          ? withField(channel, 'has_subscribed', has_subscribed)
          : channel,
      ),
    );

  return { ...query, markSubscribed };
}
