import type { SubscriptionGroup } from '@/services/api/types/subscriptions';

export const isChannelInGroup = ({ channels }: SubscriptionGroup, channelId: string) =>
  channels?.some((channel) => channel.channel_id === channelId) ?? false;

/**
 * The group into which saving moves the channels, or null for none: the user's choice if there is
 * one, otherwise the current group of a single channel.
 */
export function targetGroup(
  groups: readonly SubscriptionGroup[],
  channelIds: readonly string[],
  chosen: string | null | undefined,
): string | null {
  if (chosen !== undefined) return chosen;
  const [channelId] = channelIds;
  if (channelId === undefined || channelIds.length > 1) return null;
  return groups.find((group) => isChannelInGroup(group, channelId))?.group_id ?? null;
}

/** The number of channels in a group after the given ones have been added. */
export function countAfterAdding(group: SubscriptionGroup, addedIds: readonly string[]): number {
  const newcomers = addedIds.filter((id) => !isChannelInGroup(group, id));
  return (group.channels?.length ?? 0) + newcomers.length;
}
