import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { SubscriptionGroup } from '@/services/api/types/subscriptions';

import { channelArticles, sourceArticles } from '../world/feeds';
import type { Group, Reader } from '../world/reader';
import type { Channel, Source } from '../world/records';
import type { World } from '../world/world';

const WEEK = 7 * 86_400;

export function infoSource(
  world: World,
  { subject: _, foreign: __, publishedSourceId, ...source }: Source,
) {
  const articles = world.articles.filter(
    (article) => article.source?.info_source_id === publishedSourceId,
  );
  const recent = articles.filter(({ time }) => time > world.seconds() - WEEK).length;
  return {
    ...source,
    last_update_time: articles[0]?.time ?? 0,
    info_source_statics: { ...source.info_source_statics, article_update_cnt: recent },
  };
}

/** A channel as it is sent to the app, with the user's own subscription. */
export function channelRecord(world: World, reader: Reader, channel: Channel): SubscriptionChannel {
  const { sourceIds, activatedAt: _, ...record } = channel;
  const articles = channelArticles(world, channel);
  const since = world.seconds() - WEEK;
  const countRecent = (list: { time: number }[]) => list.filter(({ time }) => time > since).length;
  const subscription = reader.subscriptions.get(channel.channel_id);
  const unseenCount = subscription
    ? articles.filter(({ time }) => time > subscription.lastVisit).length
    : 0;
  return {
    ...record,
    info_sources: sourceIds.flatMap((id) => {
      const source = world.sources.get(id);
      return source ? infoSource(world, source) : [];
    }),
    article_count: articles.length,
    last_7_article_count: countRecent(articles),
    pre_filter_last_7_count: countRecent(sourceArticles(world, channel)),
    last_update_time: articles[0]?.time ?? 0,
    can_edit: channel.creator_id === reader.id,
    has_subscribed: subscription !== undefined,
    is_attention: subscription?.isAttention ?? false,
    subscribe_status: subscription?.status ?? 1,
    push_type: subscription?.pushType ?? 0,
    has_updated: unseenCount > 0,
    user_update_count: unseenCount,
  };
}

export function groupRecord(world: World, reader: Reader, group: Group): SubscriptionGroup {
  const channels = group.channelIds.flatMap((id) => world.channels.get(id) ?? []);
  return {
    group_id: group.id,
    name: group.name,
    surface_url: channels[0]?.surface_url ?? '',
    channels: channels.map((channel) => channelRecord(world, reader, channel)),
  };
}
