import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { UserSubscribe } from '@/services/api/types/subscriptions';

import { mapChanged, mapField, withField } from './cache-patches';

/** Returns a subscription list without these channels, and without groups that become empty. */
export function removeChannelFromSubscriptions(
  rows: UserSubscribe[],
  channelIds: ReadonlySet<string>,
): UserSubscribe[] {
  const stays = (channel: SubscriptionChannel) => !channelIds.has(channel.channel_id);
  return rows.flatMap((row) => {
    const { subscription_channel: channel, subscription_group: group } = row;
    if (channel) return stays(channel) ? row : [];
    const channels = group?.channels?.filter(stays);
    if (!group || !channels || channels.length === group.channels?.length) return row;
    return channels.length ? { ...row, subscription_group: { ...group, channels } } : [];
  });
}

/** Returns a subscription list with `change` applied to all channels, including those in groups. */
export function changeSubscribedChannels(
  rows: UserSubscribe[],
  change: (channel: SubscriptionChannel) => SubscriptionChannel,
): UserSubscribe[] {
  return mapChanged(rows, (row) => {
    const { subscription_channel: channel, subscription_group: group } = row;
    if (channel) return withField(row, 'subscription_channel', change(channel));
    return withField(row, 'subscription_group', group && mapField(group, 'channels', change));
  });
}
