import { type SubscriptionChannel, UserSubscribeStatus } from '@/services/api/types/channels';
import {
  type SubscriptionGroup,
  type SubscriptionListRequest,
  UserSubscribeSortType,
  type UserSubscribe,
} from '@/services/api/types/subscriptions';

export interface SubscriptionListFilter {
  /** Only channels with special attention. */
  attention: boolean;
  grouping?: 'grouped' | 'ungrouped';
}

export const NO_FILTER: SubscriptionListFilter = { attention: false };

export const isFiltering = ({ attention, grouping }: SubscriptionListFilter) =>
  attention || grouping !== undefined;

export function toListRequest(
  sort_type: UserSubscribeSortType,
  { attention, grouping }: SubscriptionListFilter,
): SubscriptionListRequest {
  // Flags that are off are left out: the server may treat `false` as a filter, too.
  return {
    sort_type,
    ...(attention && { is_attention: true }),
    ...(grouping && { [grouping]: true }),
  };
}

/** Removes the server's entries for "all subscriptions" (`is_uniq`) and "special attention". */
export function visibleEntries(rows: UserSubscribe[]): UserSubscribe[] {
  return rows.filter(({ subscription_channel: channel, subscription_group: group }) =>
    channel ? !channel.is_uniq : group && group.group_id !== 'attention',
  );
}

/** Every channel in the list's order, including those in groups. */
export function collectAllChannels(entries: UserSubscribe[]): SubscriptionChannel[] {
  return entries
    .flatMap(({ subscription_channel: channel, subscription_group: group }) =>
      channel ? [channel] : (group?.channels ?? []),
    )
    .filter(({ channel_id }) => channel_id);
}

export const isPrivate = (channel: SubscriptionChannel) =>
  channel.subscribe_status === UserSubscribeStatus.Private;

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

export function toItems(
  entries: UserSubscribe[],
  isExpanded: (group: SubscriptionGroup) => boolean,
): SubscriptionListItem[] {
  return entries.flatMap((entry): SubscriptionListItem[] => {
    const { subscription_channel: channel, subscription_group: group } = entry;
    const createTime = entry.create_time;
    if (channel) {
      const id = `channel:${channel.channel_id}`;
      return [{ kind: 'channel', id, channel, createTime, isLast: true }];
    }
    if (!group) return [];
    const id = `group:${group.group_id}`;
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

/** Groups start expanded in multi-select mode, or if they match the filter "特别关注". */
export function isInitiallyExpanded(
  group: SubscriptionGroup,
  { isEditing, filter }: { isEditing: boolean; filter: SubscriptionListFilter },
): boolean {
  if (isEditing) return true;
  return filter.attention && (group.channels ?? []).some((channel) => channel.is_attention);
}
