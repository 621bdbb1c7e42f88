import type { SubscriptionGroup } from '@/services/api/types/subscriptions';

export const isChannelInGroup = ({ channels }: SubscriptionGroup, channelId: string) =>
  channels?.some((channel) => channel.channel_id === channelId) ?? false;

/**
 * The group that the channels will be in: what the reader has chosen, where null is none, else the
 * group that a single channel is in already.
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

/** How many channels a group will hold when the channels have joined it. */
export function countWith(group: SubscriptionGroup, joining: readonly string[]): number {
  const newcomers = joining.filter((id) => !isChannelInGroup(group, id));
  return (group.channels?.length ?? 0) + newcomers.length;
}
