import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { UserSubscribe } from '@/services/api/types/subscriptions';

/**
 * The default is "collapsed". "expanded" shows the members that have new articles or that the user
 * has opened, but at least one.
 */
export type GroupExpandState = 'collapsed' | 'expanded' | 'fully-expanded';
export type GroupExpandStates = Readonly<Record<string, GroupExpandState>>;

/** An entry of the channel strip. All types except "expand-all" have a feed page. */
export type ChannelDisplayItem =
  | { type: 'channel'; key: string; channelId: string; channel: SubscriptionChannel }
  | {
      type: 'group';
      key: string;
      groupId: string;
      groupName: string;
      surfaceUrl?: string;
      expandState: GroupExpandState;
      channels: SubscriptionChannel[];
    }
  | {
      type: 'group-child';
      key: string;
      channelId: string;
      channel: SubscriptionChannel;
      groupId: string;
    }
  | { type: 'expand-all'; key: string; groupId: string };

export type ItemWithFeedPage = Exclude<ChannelDisplayItem, { type: 'expand-all' }>;

/** Sorts the channels with new articles first. */
function updatedFirst(channels: SubscriptionChannel[]): SubscriptionChannel[] {
  return [
    ...channels.filter(({ has_updated }) => has_updated),
    ...channels.filter(({ has_updated }) => !has_updated),
  ];
}

const memberKeyOf = (groupId: string, { channel_id }: SubscriptionChannel) =>
  `child-${groupId}-${channel_id}`;

export const isMemberOf = (groupId: string, key?: string) =>
  key?.startsWith(memberKeyOf(groupId, { channel_id: '' })) === true;

const toMemberItem = (groupId: string) => (channel: SubscriptionChannel) => ({
  type: 'group-child' as const,
  key: memberKeyOf(groupId, channel),
  channelId: channel.channel_id,
  channel,
  groupId,
});

/**
 * Builds the entries of the channel strip. Group members in `chosenKeys`, which the user has
 * opened, stay visible when they have no new articles any more.
 */
export function buildStripEntries(
  rows: readonly UserSubscribe[],
  expandStates: GroupExpandStates,
  chosenKeys: ReadonlySet<string> = new Set(),
): ChannelDisplayItem[] {
  const shownMembers = (
    groupId: string,
    channels: SubscriptionChannel[],
    state: GroupExpandState,
  ) => {
    if (state === 'collapsed') return [];
    const members = updatedFirst(channels);
    if (state === 'fully-expanded') return members;
    const shown = members.filter(
      (channel) => channel.has_updated || chosenKeys.has(memberKeyOf(groupId, channel)),
    );
    return shown.length > 0 ? shown : members.slice(0, 1);
  };
  const entries = rows.flatMap((row): ChannelDisplayItem[] => {
    const { subscription_channel: channel, subscription_group: group } = row;
    if (channel) {
      const { channel_id: channelId } = channel;
      return [{ type: 'channel', key: `ch-${channelId}`, channelId, channel }];
    }
    if (!group) return [];
    const { group_id: groupId, name: groupName = '', surface_url: surfaceUrl } = group;
    const channels = group.channels ?? [];
    const expandState = expandStates[groupId] ?? 'collapsed';
    const members = shownMembers(groupId, channels, expandState);
    const hasMore = expandState === 'expanded' && members.length < channels.length;
    return [
      {
        type: 'group',
        key: `group-${groupId}`,
        groupId,
        groupName,
        surfaceUrl,
        expandState,
        channels,
      },
      ...members.map(toMemberItem(groupId)),
      ...(hasMore ? [{ type: 'expand-all' as const, key: `expand-${groupId}`, groupId }] : []),
    ];
  });
  const keys = new Set<string>();
  return entries.filter(({ key }) => !keys.has(key) && keys.add(key));
}

/** Id of the channel or group whose feed an entry shows. */
export const idOf = (item: ItemWithFeedPage) =>
  item.type === 'group' ? item.groupId : item.channelId;

export const hasPage = (item: ChannelDisplayItem): item is ItemWithFeedPage =>
  item.type !== 'expand-all';

/** Rows of the channel menu: like the strip, but an expanded group always shows all its members. */
export const buildDropdownRows = (items: readonly ChannelDisplayItem[]): ItemWithFeedPage[] =>
  items.flatMap((item): ItemWithFeedPage[] => {
    if (item.type === 'channel') return [item];
    if (item.type !== 'group') return [];
    const isOpen = item.expandState !== 'collapsed';
    return [item, ...(isOpen ? item.channels.map(toMemberItem(item.groupId)) : [])];
  });

/** Key of the member that is selected when the user expands a group in the channel strip. */
export function firstMemberKeyOf({ groupId, channels }: ItemWithFeedPage & { type: 'group' }) {
  const [first] = updatedFirst(channels);
  return first && memberKeyOf(groupId, first);
}

/** A string that changes when subscriptions are added, removed or reordered. */
export const signatureOf = (rows: readonly UserSubscribe[]) =>
  rows
    .map(
      ({ subscription_channel, subscription_group }) =>
        subscription_channel?.channel_id ?? subscription_group?.group_id ?? '',
    )
    .join();

/** A string that changes when a channel is added to a group or removed from it. */
export const memberSignatureOf = (rows: readonly UserSubscribe[]) =>
  rows
    .flatMap(({ subscription_group: group }) =>
      (group?.channels ?? []).map((channel) => memberKeyOf(group?.group_id ?? '', channel)),
    )
    .sort()
    .join();

/** How the user switched to a page; undefined if the page was already reported. */
export function classifyPageSwitch({
  position,
  reportedIndex,
  pendingTapIndex,
}: {
  position: number;
  reportedIndex: number;
  pendingTapIndex: number | null;
}): 'tap' | 'swipe' | undefined {
  if (position === reportedIndex) return undefined;
  return position === pendingTapIndex ? 'tap' : 'swipe';
}
