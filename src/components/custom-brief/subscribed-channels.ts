import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { UserSubscribe } from '@/services/api/types/subscriptions';

/** Ids of rows in the subscription list that aren't channels. */
const NON_CHANNEL_IDS = ['all', 'topic'];

/** All channels of a subscription list, including those in groups, without duplicates. */
export function subscribedChannels(rows: UserSubscribe[]): SubscriptionChannel[] {
  const channels = new Map<string, SubscriptionChannel>();
  for (const { subscription_channel, subscription_group } of rows) {
    for (const channel of [subscription_channel, ...(subscription_group?.channels ?? [])]) {
      const id = channel?.channel_id;
      if (id && !NON_CHANNEL_IDS.includes(id) && !channels.has(id)) channels.set(id, channel);
    }
  }
  return [...channels.values()];
}
