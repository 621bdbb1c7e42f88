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
  // A flag that doesn't hold is left out: the server may take false for a filter of its own.
  return {
    sort_type,
    ...(attention && { is_attention: true }),
    ...(grouping && { [grouping]: true }),
  };
}

/** Without the entries that stand for all subscriptions and for those with special attention. */
export function visibleEntries(rows: UserSubscribe[]): UserSubscribe[] {
  return rows.filter(({ subscription_channel: channel, subscription_group: group }) =>
    channel ? !channel.is_uniq : group && group.group_id !== 'attention',
  );
}

/** Every channel of the list in its order, those in groups too. */
export function collectAllChannels(entries: UserSubscribe[]): SubscriptionChannel[] {
  return entries
    .flatMap(({ subscription_channel: channel, subscription_group: group }) =>
      channel ? [channel] : (group?.channels ?? []),
    )
    .filter(({ channel_id }) => channel_id);
}

export const isPrivate = (channel: SubscriptionChannel) =>
  channel.subscribe_status === UserSubscribeStatus.Private;

/** A line of the list: a card, or a part of an unfolded group's card. */
export type SubscriptionListItem =
  | { kind: 'group'; id: string; group: SubscriptionGroup; isExpanded: boolean }
  | {
      kind: 'channel' | 'member';
      id: string;
      channel: SubscriptionChannel;
      /** When it came to the subscriptions; of a group's channel, when the group did. */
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
    const unfolded = isExpanded(group);
    const channels = unfolded ? (group.channels ?? []) : [];
    return [
      { kind: 'group', id, group, isExpanded: unfolded },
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

/** Groups open by themselves where the reader looks for single channels. */
export function isUnfoldedAtFirst(
  group: SubscriptionGroup,
  { isEditing, filter }: { isEditing: boolean; filter: SubscriptionListFilter },
): boolean {
  if (isEditing) return true;
  return filter.attention && (group.channels ?? []).some((channel) => channel.is_attention);
}
