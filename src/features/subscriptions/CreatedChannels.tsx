import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { editStoredChannel, useCreateChannelStore } from '@/components/channel/channel-draft';
import { channelRoute } from '@/components/channel/channel-route';
import { ListRow, RowPicture } from '@/components/channel/ListRow';
import { SettingAction, SettingCard, SettingRow } from '@/components/channel/SettingRow';
import { getUnsubscribeDialog } from '@/components/channel/unsubscribe-dialogs';
import { LoadState } from '@/components/loading/LoadState';
import { PullToRefetch } from '@/components/loading/PullToRefetch';
import { FlashList } from '@/platform/scrolling/flash-list';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useCreatedChannels, useDeleteChannel } from '@/services/query/channels';
import { useToggleSubscription } from '@/services/query/subscriptions';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { useTimeText } from '@/ui/format/use-time-text';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';
import { useSheetOpening } from '@/ui/use-sheet-opening';

import { formatUpdateTime } from './format-update-time';
import { RssPlusIcon } from './RssPlusIcon';

export function CreatedChannels() {
  const router = useRouter();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  const list = useCreatedChannels();
  // Read while rendering: React Query then renders again when the list becomes stale.
  const { isStale } = list;
  const { mutateAsync: toggle } = useToggleSubscription();
  const { mutateAsync: remove } = useDeleteChannel();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const sheet = useRef<BottomSheetModalHandle>(null);
  const { closer, onDismiss } = useSheetOpening(sheet);
  const [openedId, setOpenedId] = useState<string>();
  const { busy, run } = useScreenTask(openedId);
  const opened = list.data?.find(({ channel_id }) => channel_id === openedId);

  const edit = (channel: SubscriptionChannel) =>
    run(async (isUnmounted) => {
      await sheet.current?.dismiss();
      if (isUnmounted()) return;
      // Another device may have changed the channel since. With an empty draft, the editor loads it.
      if (isStale) useCreateChannelStore.getState().clearAll();
      else editStoredChannel(channel, colors.brand_color_6);
      router.push({ pathname: '/edit-channel', params: { channelId: channel.channel_id } });
    });

  const subscribe = ({ channel_id: channelId }: SubscriptionChannel) =>
    run(async () => {
      const close = closer();
      try {
        await toggle({ channelId, hasSubscribed: false });
        await close();
        toast.text('订阅成功');
      } catch (error) {
        toastFailure(error, '添加订阅失败，请重试');
      }
    });

  const confirmUnsubscribe = ({ channel_id: channelId, name }: SubscriptionChannel) =>
    confirm({
      ...getUnsubscribeDialog(name),
      onConfirm: async () => {
        const close = closer();
        try {
          await toggle({ channelId, hasSubscribed: true });
          void close();
        } catch (error) {
          toastFailure(error, '取消订阅失败，请重试');
        }
      },
    });

  const deleteChannel = async (channel: SubscriptionChannel) => {
    try {
      await remove(channel);
    } catch (error) {
      toastFailure(error, '操作失败，请稍后再试');
      return;
    }
    await list.refetch({ cancelRefetch: false });
    toast.text('频道已删除');
  };

  const confirmDeletion = (channel: SubscriptionChannel) =>
    run(async (isUnmounted) => {
      await sheet.current?.dismiss();
      if (isUnmounted()) return;
      confirm({
        title: '确认删除此频道',
        message: `删除后，频道无法找回，${channel.subscribe_user_count ?? 0} 个订阅此频道的用户将无法看到此频道的所有相关内容。`,
        confirmText: '删除频道',
        reverseStyle: true,
        onConfirm: () => deleteChannel(channel),
      });
    });

  const renderItem = ({ item }: { item: SubscriptionChannel }) => {
    const { channel_id, name, surface_url, last_update_time } = item;
    const open = () => router.push(channelRoute({ channel_id, name, surface_url }));
    return (
      <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
        <ListRow
          onPress={open}
          onMore={() => {
            setOpenedId(channel_id);
            sheet.current?.present();
          }}
          picture={<RowPicture url={surface_url} />}
          name={name}
          detail={<UpdateTime unixSeconds={last_update_time} />}
        />
      </View>
    );
  };

  return (
    <View style={styles.area}>
      {!list.data ? (
        <LoadState query={list} />
      ) : list.data.length === 0 ? (
        <EmptyCreate />
      ) : (
        <FlashList
          data={list.data}
          keyExtractor={({ channel_id }) => channel_id}
          renderItem={renderItem}
          // By default FlashList keeps visible rows in place, which hides a new first row.
          maintainVisibleContentPosition={{ disabled: true }}
          showsVerticalScrollIndicator={false}
          contentContainerStyle={{ padding: 16, paddingBottom: bottom + 16 }}
          refreshControl={<PullToRefetch refetch={list.refetch} />}
        />
      )}
      <BottomSheetModal
        ref={sheet}
        label={opened?.name}
        showCloseButton={false}
        onDismiss={onDismiss}
        contentContainerStyle={styles.sheet}
      >
        {opened && (
          <>
            <SettingAction
              label="编辑频道"
              icon="gearshape.fill"
              disabled={busy}
              onPress={() => edit(opened)}
            />
            {opened.has_subscribed ? (
              <SettingAction
                label="取消订阅"
                icon="minus.circle"
                disabled={busy}
                onPress={() => confirmUnsubscribe(opened)}
              />
            ) : (
              <SettingAction
                label="添加订阅"
                icon="plus.circle"
                disabled={busy}
                onPress={() => subscribe(opened)}
              />
            )}
            <SettingCard>
              <SettingRow
                label="删除频道"
                danger
                disabled={busy}
                onPress={() => confirmDeletion(opened)}
              />
            </SettingCard>
          </>
        )}
      </BottomSheetModal>
      {ConfirmDialogHolder}
    </View>
  );
}

function EmptyCreate() {
  const colors = useColors();
  return (
    <View style={styles.empty}>
      <RssPlusIcon size={68} color={colors.text_disable} />
      <ThemedText tone="text_disable" style={styles.emptyText}>
        你还未创建频道，快去右上角创建频道吧！
      </ThemedText>
    </View>
  );
}

function UpdateTime({ unixSeconds }: { unixSeconds?: number }) {
  const timeText = useTimeText(() => formatUpdateTime(unixSeconds));
  return (
    <ThemedText tone="text_third" style={styles.time}>
      {timeText}
    </ThemedText>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1 },
  card: { marginBottom: 8, borderRadius: 12 },
  time: { fontSize: 13, lineHeight: 18 },
  sheet: { gap: 12, paddingBottom: 24 },
  empty: { alignItems: 'center', gap: 12, paddingTop: 120 },
  emptyText: { fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
