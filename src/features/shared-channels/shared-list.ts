import { collectAllChannels, itemIdOf } from '@/components/channel/subscription-items';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { UserSubscribe } from '@/services/api/types/subscriptions';
import { uniqueBy } from '@/services/query/paging';

/** Built-in rows that repeat other subscriptions. */
const BUILT_IN_ITEMS = ['group:attention', 'channel:all'];

const idOf = ({ channel_id }: SubscriptionChannel) => channel_id;

/**
 * Removes repeated and built-in rows from another user's subscription list, and counts the rest. A
 * channel with its own row that is also in a group stays in both places and counts twice.
 */
export function readSharedList(rows: UserSubscribe[]) {
  const entries = uniqueBy(rows, itemIdOf)
    .filter((row) => !BUILT_IN_ITEMS.includes(itemIdOf(row)))
    .map((row) => {
      const { subscription_group: group } = row;
      if (!group) return row;
      return { subscription_group: { ...group, channels: uniqueBy(group.channels ?? [], idOf) } };
    });
  const channels = collectAllChannels(entries);
  return {
    entries,
    groupCount: entries.filter((entry) => entry.subscription_group).length,
    channelCount: channels.length,
    unsubscribedChannels: uniqueBy(
      channels.filter(({ has_subscribed }) => has_subscribed !== true),
      idOf,
    ),
  };
}
