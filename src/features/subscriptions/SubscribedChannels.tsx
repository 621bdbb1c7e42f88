import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { resolveChannelStatus } from '@/components/channel/channel-status';
import { ChannelStatusSheet } from '@/components/channel/ChannelStatusSheet';
import { GroupPickerModal } from '@/components/channel/GroupPickerModal';
import { GroupRow } from '@/components/channel/GroupRow';
import {
  collectAllChannels,
  type SubscriptionListItem,
  toItems,
} from '@/components/channel/subscription-items';
import { useChannelActivation } from '@/components/channel/use-channel-activation';
import { LoadState } from '@/components/loading/LoadState';
import { PullToRefetch } from '@/components/loading/PullToRefetch';
import { useRefetchOnReturn } from '@/components/loading/use-refetch-on-return';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { type SubscriptionGroup, UserSubscribeSortType } from '@/services/api/types/subscriptions';
import { useSubscriptionList } from '@/services/query/subscriptions';
import type { BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { formatTimeAgo } from '@/ui/format/time';
import { IconSymbol } from '@/ui/IconSymbol';
import { useSuccessBanner } from '@/ui/success-banner';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import { BatchBar } from './BatchBar';
import { ChannelActionSheet } from './ChannelActionSheet';
import { ChannelRow } from './ChannelRow';
import { FilterBar } from './FilterBar';
import { GroupActionSheet } from './GroupActionSheet';
import { StatsRow } from './StatsRow';
import {
  isFiltering,
  isInitiallyExpanded,
  NO_FILTER,
  type SubscriptionListFilter,
  toListRequest,
  visibleEntries,
} from './subscription-list';
import { useBatchActions } from './use-batch-actions';

type Picker = Omit<Parameters<typeof GroupPickerModal>[0], 'open' | 'onClose' | 'onSaved'>;

/** Expanded (true) and collapsed groups by id. `isInitiallyExpanded` decides for all others. */
type ExpandedGroups = Record<string, boolean>;

/** The user's subscriptions, with sorting, filters, groups and multi-select. */
export function SubscribedChannels({ initialEditMode = false }: { initialEditMode?: boolean }) {
  const router = useRouter();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const [order, setOrder] = useState(UserSubscribeSortType.RecentlyUpdated);
  const [filter, setFilter] = useState(NO_FILTER);
  const [isEditing, setEditing] = useState(initialEditMode);
  const [selection, setSelection] = useState<string[]>([]);
  const [expandedGroups, setExpandedGroups] = useState<ExpandedGroups>({});
  const [picker, setPicker] = useState<Picker>();
  const { showBanner, BannerHolder } = useSuccessBanner();
  const [actionChannel, setActionChannel] = useState<SubscriptionChannel>();
  const [actionGroup, setActionGroup] = useState<SubscriptionGroup>();
  const [dormantId, setDormantId] = useState<string>();
  const channelSheet = useRef<BottomSheetModalHandle>(null);
  const groupSheet = useRef<BottomSheetModalHandle>(null);
  const statusSheet = useRef<BottomSheetModalHandle>(null);

  const list = useSubscriptionList(toListRequest(order, filter));
  useRefetchOnReturn(list.refetch, { atFirst: true });
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const { activating, activated, activate } = useChannelActivation(
    dormantId,
    () => void list.refetch(),
  );

  const entries = visibleEntries(list.data ?? []);
  const channels = collectAllChannels(entries);
  const selected = channels.filter(({ channel_id }) => selection.includes(channel_id));
  const isAllSelected = selection.length > 0 && selection.length === channels.length;
  const isExpanded = (group: SubscriptionGroup) =>
    expandedGroups[group.group_id] ?? isInitiallyExpanded(group, { isEditing, filter });
  const dormant = channels.find(({ channel_id }) => channel_id === dormantId);

  const setEditMode = (isOn: boolean) => {
    setSelection([]);
    setEditing(isOn);
    if (isOn !== isEditing) setExpandedGroups({});
  };
  const changeFilter = (next: SubscriptionListFilter) => {
    setFilter(next);
    setExpandedGroups({});
  };
  const toggleSelected = (id: string) =>
    setSelection((ids) => (ids.includes(id) ? ids.filter((each) => each !== id) : [...ids, id]));

  const batch = useBatchActions({
    channels: selected,
    confirm,
    onSetGroup: (channelIds) => setPicker({ channelIds }),
    onDone: (text) => {
      setEditMode(false);
      if (text) showBanner(text);
    },
  });

  const ageOf = ({ channel, createTime }: Extract<SubscriptionListItem, { channel: unknown }>) => {
    const isByUpdate = order === UserSubscribeSortType.RecentlyUpdated;
    const unixSeconds = isByUpdate ? channel.last_update_time : createTime;
    return unixSeconds ? formatTimeAgo(unixSeconds) : '';
  };

  const renderItem = ({ item }: { item: SubscriptionListItem }) => {
    const surfaceStyle = { backgroundColor: colors.bg_container };
    if (item.kind === 'group') {
      const { group } = item;
      const isOpen = item.isExpanded && !!group.channels?.length;
      return (
        <View style={[styles.top, !isOpen && styles.bottom, surfaceStyle]}>
          <GroupRow
            group={group}
            isExpanded={item.isExpanded}
            onToggle={() =>
              setExpandedGroups((before) => ({ ...before, [group.group_id]: !item.isExpanded }))
            }
            onMore={
              isEditing
                ? undefined
                : () => {
                    setActionGroup(group);
                    groupSheet.current?.present();
                  }
            }
          />
        </View>
      );
    }
    const { channel, kind, isLast } = item;
    const { channel_id } = channel;
    return (
      <View style={[kind === 'channel' && styles.top, isLast && styles.bottom, surfaceStyle]}>
        {kind === 'member' && (
          <View style={[styles.line, { backgroundColor: colors.border_primary }]} />
        )}
        <ChannelRow
          channel={channel}
          formatAge={() => ageOf(item)}
          isSelected={isEditing ? selection.includes(channel_id) : undefined}
          onPress={() =>
            isEditing
              ? toggleSelected(channel_id)
              : router.push({ pathname: '/channel-detail', params: { channel_id } })
          }
          onMore={() => {
            setActionChannel(channel);
            channelSheet.current?.present();
          }}
          onDormant={() => {
            setDormantId(channel_id);
            statusSheet.current?.present();
          }}
        />
      </View>
    );
  };

  return (
    <View style={styles.area}>
      <FilterBar
        order={order}
        onOrderChange={setOrder}
        filter={filter}
        onFilterChange={changeFilter}
        disabled={isEditing && entries.length > 0}
      />
      <StatsRow
        text={
          list.data && isFiltering(filter)
            ? `已筛选出 ${channels.length} 个频道，${entries.filter((entry) => entry.subscription_group).length} 个分组`
            : ''
        }
        isEditing={isEditing}
        isAllSelected={isAllSelected}
        disabled={batch.busy}
        onEdit={setEditMode}
        onSelectAll={() =>
          setSelection(isAllSelected ? [] : channels.map(({ channel_id }) => channel_id))
        }
        onCreateGroup={() => {
          setEditMode(false);
          setPicker({ channelIds: [], createOnly: true, focusCreate: true });
        }}
      />
      {!list.data ? (
        <LoadState query={list} />
      ) : entries.length === 0 ? (
        <EmptyContent />
      ) : (
        <FlashList
          // Remounts the list, so that a new order or filter starts at the top.
          key={`${order} ${JSON.stringify(filter)}`}
          data={toItems(entries, isExpanded)}
          keyExtractor={({ id }) => id}
          getItemType={({ kind }) => kind}
          renderItem={renderItem}
          // By default FlashList keeps visible rows in place, which hides a new first row.
          maintainVisibleContentPosition={{ disabled: true }}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ paddingHorizontal: 16, paddingBottom: bottom + 96 }}
          refreshControl={<PullToRefetch refetch={list.refetch} />}
        />
      )}
      {isEditing && entries.length > 0 && <BatchBar {...batch} />}

      <ChannelActionSheet
        sheetRef={channelSheet}
        channel={actionChannel}
        confirm={confirm}
        onSetGroup={(channelId) => setPicker({ channelIds: [channelId] })}
        onSaved={showBanner}
      />
      <GroupActionSheet
        sheetRef={groupSheet}
        group={actionGroup}
        confirm={confirm}
        onRename={(renameGroupId) => setPicker({ channelIds: [], renameGroupId })}
      />
      <ChannelStatusSheet
        ref={statusSheet}
        status={dormant && resolveChannelStatus({ channelLevel: dormant.channel_level, activated })}
        activating={activating}
        onActivate={activate}
      />
      <GroupPickerModal
        channelIds={[]}
        {...picker}
        open={picker !== undefined}
        onClose={() => setPicker(undefined)}
        onSaved={() => setEditMode(false)}
      />
      {BannerHolder}
      {ConfirmDialogHolder}
    </View>
  );
}

function EmptyContent() {
  const colors = useColors();
  return (
    <View style={styles.empty}>
      <IconSymbol name="antenna.radiowaves.left.and.right" size={64} color={colors.text_third} />
      <ThemedText tone="text_third">无相关内容</ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  top: { marginTop: 12, borderTopLeftRadius: 12, borderTopRightRadius: 12 },
  bottom: { borderBottomLeftRadius: 12, borderBottomRightRadius: 12 },
  line: { height: StyleSheet.hairlineWidth, marginLeft: 12 },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: 12 },
});
