import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { SubscriptionGroup, UserSubscribe } from '@/services/api/types/subscriptions';

/** Every channel in the list's order, including those in groups. */
export function collectAllChannels(entries: UserSubscribe[]): SubscriptionChannel[] {
  return entries
    .flatMap(({ subscription_channel: channel, subscription_group: group }) =>
      channel ? [channel] : (group?.channels ?? []),
    )
    .filter(({ channel_id }) => channel_id);
}

/** A row of the list: a channel, a group, or a channel inside an expanded group ("member"). */
export type SubscriptionListItem =
  | { kind: 'group'; id: string; group: SubscriptionGroup; isExpanded: boolean }
  | {
      kind: 'channel' | 'member';
      id: string;
      channel: SubscriptionChannel;
      /** Unix time of the subscription, in seconds. Channels in a group have the group's time. */
      createTime?: number;
      isLast: boolean;
    };

export const itemIdOf = ({ subscription_channel: channel, subscription_group }: UserSubscribe) =>
  channel ? `channel:${channel.channel_id}` : `group:${subscription_group?.group_id}`;

export function toItems(
  entries: UserSubscribe[],
  isExpanded: (group: SubscriptionGroup) => boolean,
): SubscriptionListItem[] {
  return entries.flatMap((entry): SubscriptionListItem[] => {
    const { subscription_channel: channel, subscription_group: group } = entry;
    const createTime = entry.create_time;
    const id = itemIdOf(entry);
    if (channel) return [{ kind: 'channel', id, channel, createTime, isLast: true }];
    if (!group) return [];
    const expanded = isExpanded(group);
    const channels = expanded ? (group.channels ?? []) : [];
    return [
      { kind: 'group', id, group, isExpanded: expanded },
      ...channels.map((member, index) => ({
        kind: 'member' as const,
        id: `${id}:${member.channel_id}`,
        channel: member,
        createTime,
        isLast: index === channels.length - 1,
      })),
    ];
  });
}
