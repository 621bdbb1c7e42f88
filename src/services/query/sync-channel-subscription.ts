import { type InfiniteData, type QueryClient, useQueryClient } from '@tanstack/react-query';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { FeedListPage } from '@/services/api/types/feed';
import type { RecommendFeedItem, RecommendPage } from '@/services/api/types/recommend';

import { mapChanged, mapField, mapPages, patchCached, refresh, withField } from './cache-patches';
import { queryKeys } from './keys';

type ChannelCopy = Pick<SubscriptionChannel, 'channel_id' | 'has_subscribed'>;

interface WithChannels {
  channels?: ChannelCopy[];
}

interface Container {
  card_infos?: WithChannels[];
}

interface WithContainers extends WithChannels {
  card_containers?: Container[];
}

interface WithChannel {
  channel?: ChannelCopy;
}

/** Writes a channel's new state into every cached copy of it outside the subscription lists. */
export function syncChannelSubscriptionStatus(
  client: QueryClient,
  channelId: string,
  hasSubscribed: boolean,
): void {
  const inChannel = <C extends ChannelCopy>(channel: C) =>
    channel.channel_id === channelId
      ? withField(channel, 'has_subscribed', hasSubscribed)
      : channel;
  const inChannels = (holder: WithChannels) => mapField(holder, 'channels', inChannel);
  const inItem = <T extends WithChannel>(item: T) =>
    withField(item, 'channel', item.channel && inChannel(item.channel));
  const inPages = mapPages<WithChannels>(inChannels);
  const inContainer = (container: Container) => mapField(container, 'card_infos', inChannels);

  patchCached<WithChannels | null>(
    client,
    [...queryKeys.articles.all, 'detail'],
    (article) => article && inChannels(article),
  );
  const [channels] = queryKeys.channels.all;
  patchCached<ChannelCopy | null>(
    client,
    queryKeys.channels.detail(channelId),
    (channel) => channel && inChannel(channel),
  );
  patchCached<Container[]>(client, [channels, 'featured'], (containers) =>
    mapChanged(containers, inContainer),
  );
  patchCached(client, [channels, 'card'], inChannels);
  patchCached(client, [channels, 'search'], inPages);
  patchCached(
    client,
    [channels, 'byCategory'],
    mapPages<WithContainers>((page) =>
      mapField(inChannels(page) as WithContainers, 'card_containers', inContainer),
    ),
  );
  patchCached(
    client,
    queryKeys.homeRecommend.all,
    mapPages<RecommendPage>((page) => mapField(page, 'feed_list', inItem)),
  );
  patchCached<RecommendFeedItem[]>(client, queryKeys.recommend.channels(), (items) =>
    mapChanged(items, inItem),
  );
  patchCached<WithChannels | InfiniteData<WithChannels>>(client, queryKeys.search.all, (data) =>
    'pages' in data ? inPages(data) : inChannels(data),
  );
  patchCached(
    client,
    queryKeys.feed.topics(),
    mapPages<FeedListPage>((page) => mapField(page, 'feed_list', inItem)),
  );
  // Which articles come from the reader's own channels has changed; what is on screen stays.
  void client.invalidateQueries({ queryKey: queryKeys.feed.topics(), refetchType: 'none' });
  refresh(client, queryKeys.channels.created());
}

export function useSyncChannelSubscriptionStatus() {
  const client = useQueryClient();
  return (channelId: string, hasSubscribed: boolean) =>
    syncChannelSubscriptionStatus(client, channelId, hasSubscribed);
}
