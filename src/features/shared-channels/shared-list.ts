import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { SubscriptionGroup, UserSubscribe } from '@/services/api/types/subscriptions';
import { uniqueBy } from '@/services/query/paging';

export type SharedEntry = { id: string } & (
  { kind: 'group'; group: SubscriptionGroup } | { kind: 'channel'; channel: SubscriptionChannel }
);

/** Ids of built-in rows that repeat other subscriptions. */
const BUILT_IN_IDS = ['attention', 'all'];

const idOf = ({ channel_id }: SubscriptionChannel) => channel_id;

/**
 * Removes repeated and built-in rows from another user's subscription list, and counts the rest. A
 * channel with its own row that is also in a group stays in both places and counts twice.
 */
export function readSharedList(rows: UserSubscribe[]) {
  const allEntries = rows.flatMap((row): SharedEntry[] => {
    const { subscription_group: group, subscription_channel: channel } = row;
    if (group) {
      const channels = uniqueBy(group.channels ?? [], idOf);
      return [{ kind: 'group', id: `group:${group.group_id}`, group: { ...group, channels } }];
    }
    if (channel) return [{ kind: 'channel', id: `channel:${channel.channel_id}`, channel }];
    return [];
  });
  const entries = uniqueBy(allEntries, ({ id }) => id).filter(
    ({ id }) => !BUILT_IN_IDS.includes(id.slice(id.indexOf(':') + 1)),
  );
  const channels = entries.flatMap((entry) =>
    entry.kind === 'group' ? (entry.group.channels ?? []) : [entry.channel],
  );
  return {
    entries,
    groupCount: entries.filter(({ kind }) => kind === 'group').length,
    channelCount: channels.length,
    unsubscribedChannels: uniqueBy(
      channels.filter(({ has_subscribed }) => has_subscribed !== true),
      idOf,
    ),
  };
}
