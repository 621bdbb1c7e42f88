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

export const isPrivate = (channel: SubscriptionChannel) =>
  channel.subscribe_status === UserSubscribeStatus.Private;

/** Groups start expanded in multi-select mode, or if they match the filter "特别关注". */
export function isInitiallyExpanded(
  group: SubscriptionGroup,
  { isEditing, filter }: { isEditing: boolean; filter: SubscriptionListFilter },
): boolean {
  if (isEditing) return true;
  return filter.attention && (group.channels ?? []).some((channel) => channel.is_attention);
}
