import { useRouter } from 'expo-router';
import { type RefObject, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useCreateChannelStore } from '@/components/channel/channel-draft';
import { SettingAction } from '@/components/channel/SettingRow';
import { SubscriptionFlagsCard } from '@/components/channel/SubscriptionFlagsCard';
import { getUnsubscribeDialog } from '@/components/channel/unsubscribe-dialogs';
import { type SubscriptionChannel, UserSubscribeStatus } from '@/services/api/types/channels';
import { useToggleSubscription, useUpdateSubscription } from '@/services/query/subscriptions';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import type { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';
import { useSheetOpening } from '@/ui/use-sheet-opening';

import { isPrivate } from './subscription-list';

interface ChannelActionSheetProps {
  sheetRef: RefObject<BottomSheetModalHandle | null>;
  channel?: SubscriptionChannel;
  confirm: ReturnType<typeof useConfirmDialog>['confirm'];
  onSetGroup: (channelId: string) => void;
  /**
   * Called after special attention or private subscription was switched, with the message to show.
   * Not called after unsubscribing.
   */
  onSaved: (text: string) => void;
}

export function ChannelActionSheet({
  sheetRef,
  channel,
  confirm,
  onSetGroup,
  onSaved,
}: ChannelActionSheetProps) {
  const router = useRouter();
  const { mutateAsync: update } = useUpdateSubscription();
  const { mutateAsync: toggle } = useToggleSubscription();
  const { busy, run } = useScreenTask(channel?.channel_id);
  const [saving, setSaving] = useState<'attention' | 'private'>();
  const { closer, onDismiss } = useSheetOpening(sheetRef);

  if (!channel) return <BottomSheetModal ref={sheetRef} showCloseButton={false} />;
  const { channel_id: channelId, name } = channel;
  const isAttention = channel.is_attention === true;
  const isHidden = isPrivate(channel);

  const closeThen = (act: () => void) =>
    run(async (isUnmounted) => {
      await sheetRef.current?.dismiss();
      if (!isUnmounted()) act();
    });

  const save = (
    kind: 'attention' | 'private',
    change: { isAttention: boolean } | { subscribeStatus: UserSubscribeStatus },
    text: string,
  ) =>
    run(async () => {
      setSaving(kind);
      const close = closer();
      try {
        await update({ channelId, ...change });
        onSaved(text);
        await close();
      } catch (error) {
        toastFailure(error);
      }
    });

  const toggleAttention = () =>
    save('attention', { isAttention: !isAttention }, attentionText(!isAttention));

  const togglePrivate = () => {
    const { Private, Public } = UserSubscribeStatus;
    save('private', { subscribeStatus: isHidden ? Public : Private }, privateText(!isHidden));
  };

  const unsubscribe = async () => {
    const close = closer();
    try {
      await toggle({ channelId, hasSubscribed: true });
      void close();
    } catch (error) {
      toastFailure(error, '取消订阅失败，请重试');
    }
  };

  return (
    <BottomSheetModal
      ref={sheetRef}
      label={name}
      showCloseButton={false}
      onDismiss={onDismiss}
      contentContainerStyle={styles.content}
    >
      <SettingAction
        label="频道信息"
        icon="info.circle"
        disabled={busy}
        onPress={() =>
          closeThen(() =>
            router.push({ pathname: '/channel-info', params: { channel_id: channelId } }),
          )
        }
      />
      <SubscriptionFlagsCard
        isAttention={isAttention}
        isPrivate={isHidden}
        saving={busy ? saving : undefined}
        disabled={busy}
        onToggleAttention={toggleAttention}
        onTogglePrivate={togglePrivate}
      />
      <SettingAction
        label="设置分组"
        icon="archivebox"
        disabled={busy}
        onPress={() => closeThen(() => onSetGroup(channelId))}
      />
      {channel.can_edit && (
        <SettingAction
          label="编辑频道"
          icon="gearshape.fill"
          disabled={busy}
          onPress={() =>
            closeThen(() => {
              useCreateChannelStore.getState().clearAll();
              router.push({ pathname: '/edit-channel', params: { channelId } });
            })
          }
        />
      )}
      <SettingAction
        label="取消订阅"
        icon="minus.circle"
        disabled={busy}
        onPress={() =>
          confirm({
            ...getUnsubscribeDialog(name),
            onConfirm: unsubscribe,
          })
        }
      />
    </BottomSheetModal>
  );
}

export const attentionText = (isOn: boolean) => (isOn ? '特别关注成功' : '取消特别关注成功');
export const privateText = (isOn: boolean) => (isOn ? '私密订阅成功' : '取消私密订阅成功');

const styles = StyleSheet.create({ content: { gap: 12, paddingBottom: 24 } });
