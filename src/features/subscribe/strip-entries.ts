import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { UserSubscribe } from '@/services/api/types/subscriptions';

/** A group that was never touched is collapsed. */
export type GroupExpandState = 'collapsed' | 'expanded' | 'fully-expanded';
export type GroupExpandStates = Readonly<Record<string, GroupExpandState>>;

/** One entry of the channel strip. All but the last kind have a feed page. */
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

export type FeedPageItem = Exclude<ChannelDisplayItem, { type: 'expand-all' }>;

/** The channels with something new first. */
function byUpdate(channels: SubscriptionChannel[]): SubscriptionChannel[] {
  return [
    ...channels.filter(({ has_updated }) => has_updated),
    ...channels.filter(({ has_updated }) => !has_updated),
  ];
}

const memberKey = (groupId: string, { channel_id }: SubscriptionChannel) =>
  `child-${groupId}-${channel_id}`;

export const isMemberOf = (groupId: string, key?: string) =>
  key?.startsWith(memberKey(groupId, { channel_id: '' })) === true;

const memberOf = (groupId: string) => (channel: SubscriptionChannel) => ({
  type: 'group-child' as const,
  key: memberKey(groupId, channel),
  channelId: channel.channel_id,
  channel,
  groupId,
});

/** What the reader has looked at is soon no longer new, but stays where they found it. */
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
    const members = byUpdate(channels);
    if (state === 'fully-expanded') return members;
    const shown = members.filter(
      (channel) => channel.has_updated || chosenKeys.has(memberKey(groupId, channel)),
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
      ...members.map(memberOf(groupId)),
      ...(hasMore ? [{ type: 'expand-all' as const, key: `expand-${groupId}`, groupId }] : []),
    ];
  });
  const keys = new Set<string>();
  return entries.filter(({ key }) => !keys.has(key) && keys.add(key));
}

/** The channel, or the group, whose feed an entry shows. */
export const idOf = (item: FeedPageItem) => (item.type === 'group' ? item.groupId : item.channelId);

export const hasPage = (item: ChannelDisplayItem): item is FeedPageItem =>
  item.type !== 'expand-all';

/** The strip's entries as a list, in which an open group has all its members. */
export const dropdownRows = (items: readonly ChannelDisplayItem[]): FeedPageItem[] =>
  items.flatMap((item): FeedPageItem[] => {
    if (item.type === 'channel') return [item];
    if (item.type !== 'group') return [];
    const isOpen = item.expandState !== 'collapsed';
    return [item, ...(isOpen ? item.channels.map(memberOf(item.groupId)) : [])];
  });

/** The member that opening a group leads to. */
export function firstMemberKey({ groupId, channels }: FeedPageItem & { type: 'group' }) {
  const [first] = byUpdate(channels);
  return first && memberKey(groupId, first);
}

/** Changes whenever the list has other rows, or the same ones in another order. */
export const signatureOf = (rows: readonly UserSubscribe[]) =>
  rows
    .map(
      ({ subscription_channel, subscription_group }) =>
        subscription_channel?.channel_id ?? subscription_group?.group_id ?? '',
    )
    .join();

/** Changes whenever a channel comes into a group or leaves it. */
export const membersOf = (rows: readonly UserSubscribe[]) =>
  rows
    .flatMap(({ subscription_group: group }) =>
      (group?.channels ?? []).map((channel) => memberKey(group?.group_id ?? '', channel)),
    )
    .sort()
    .join();

/** How the reader came to a page; nothing when they were there already. */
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
