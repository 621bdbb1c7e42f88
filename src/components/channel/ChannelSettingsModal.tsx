import { type Ref, useImperativeHandle, useRef, useState } from 'react';
import { StyleSheet } from 'react-native';

import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import {
  type SubscriptionChannel,
  UserSubscribeChannelPushType,
  UserSubscribeStatus,
} from '@/services/api/types/channels';
import { useToggleSubscription, useUpdateSubscription } from '@/services/query/subscriptions';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { checkPushAction, openPushSettings } from '@/shell/push/push-settings';
import { getNeverRemindPush } from '@/shell/push/push-storage';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { toast } from '@/ui/toast';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';
import { useSheetOpening } from '@/ui/use-sheet-opening';

import { GroupPickerModal } from './GroupPickerModal';
import { PUSH_OFFER } from './push-offer';
import { PushPrompt } from './PushPrompt';
import { SettingAction, SettingCard, SettingRow } from './SettingRow';
import { SubscriptionFlagsCard } from './SubscriptionFlagsCard';
import { UNSUBSCRIBE_DIALOG_IN_SETTINGS } from './unsubscribe-dialogs';

const FAILED = '操作失败，请稍后重试';

interface ChannelSettingsModalProps {
  ref?: Ref<BottomSheetModalHandle>;
  channel?: SubscriptionChannel | null;
  /** Called after every saved change except unsubscribing. */
  onChannelUpdate?: () => void;
  onUnsubscribe?: () => void;
  onAttentionChange?: (isOn: boolean) => void;
  onPrivateChange?: (isPrivate: boolean) => void;
}

/** Settings of a subscribed channel. Keep it mounted: its dialogs open after the sheet closes. */
export function ChannelSettingsModal({
  ref,
  channel,
  onChannelUpdate,
  onUnsubscribe,
  onAttentionChange,
  onPrivateChange,
}: ChannelSettingsModalProps) {
  const sheet = useRef<BottomSheetModalHandle>(null);
  const update = useUpdateSubscription();
  const toggleSubscription = useToggleSubscription();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const task = useScreenTask();
  const runAccountAction = useAccountAction();
  const runWhenFocused = useRunWhenFocused();
  const { closer, onDismiss } = useSheetOpening(sheet);
  const isSavingAttention = update.isPending && update.variables.isAttention !== undefined;
  /** Optimistic value, shown until the server has responded. */
  const [newVisibility, setNewVisibility] = useState<UserSubscribeStatus>();
  const [isPickerOpen, setPickerOpen] = useState(false);
  const [isPromptOpen, setPromptOpen] = useState(false);
  useImperativeHandle(ref, () => ({
    present: () => {
      if (channel) sheet.current?.present();
    },
    dismiss: () => void sheet.current?.dismiss(),
  }));

  if (!channel) return null;
  const { channel_id: channelId, push_type: pushType } = channel;
  const isAttention = channel.is_attention === true;
  const isPrivate = (newVisibility ?? channel.subscribe_status) === UserSubscribeStatus.Private;

  /** Saves one change. Resolves to false if that failed. */
  const save = async (
    change: Omit<Parameters<typeof update.mutateAsync>[0], 'channelId'>,
    message = FAILED,
  ): Promise<boolean> => {
    try {
      await update.mutateAsync({ channelId, ...change });
      return true;
    } catch (error) {
      toastFailure(error, message);
      return false;
    }
  };

  const offerPush = async (isUnmounted: () => boolean) => {
    const neverRemind = await getNeverRemindPush();
    const isAllowed = neverRemind || (await checkPushAction());
    // Without the screen, no prompt can open. `onAttentionChange` still reports the saved change.
    if (isUnmounted()) return onAttentionChange?.(true);
    const isPushOn = pushType === UserSubscribeChannelPushType.Push;
    if (!neverRemind && isAllowed && !isPushOn) return runWhenFocused(() => setPromptOpen(true));
    onAttentionChange?.(true);
    if (isAllowed) return;
    runWhenFocused(() =>
      confirm({ ...PUSH_OFFER, confirmText: '开启权限', onConfirm: openPushSettings }),
    );
  };

  const toggleAttention = () =>
    task.run(async (isUnmounted) => {
      const close = closer();
      const isSaved = await save({
        isAttention: !isAttention,
        unchanged: isAttention ? ['pushType'] : [],
      });
      if (!isSaved) return;
      onChannelUpdate?.();
      await close();
      if (isAttention) onAttentionChange?.(false);
      else await offerPush(isUnmounted);
    });

  const togglePrivate = () =>
    task.run(async () => {
      const { Private, Public } = UserSubscribeStatus;
      const subscribeStatus = isPrivate ? Public : Private;
      setNewVisibility(subscribeStatus);
      const close = closer();
      const isSaved = await save({ subscribeStatus });
      if (isSaved) {
        onChannelUpdate?.();
        await close();
        onPrivateChange?.(!isPrivate);
      }
      setNewVisibility(undefined);
    });

  const enablePush = () =>
    task.run(async () => {
      const change = { pushType: UserSubscribeChannelPushType.Push };
      if (await save(change, '推送设置失败，请稍后重试')) onChannelUpdate?.();
    });

  const openPicker = () =>
    task.run(async () => {
      await sheet.current?.dismiss();
      setPickerOpen(true);
    });

  const unsubscribe = async () => {
    const close = closer();
    try {
      await toggleSubscription.mutateAsync({ channelId, hasSubscribed: true });
    } catch (error) {
      toastFailure(error, '操作失败，请稍后再试');
      return;
    }
    toast.text('已取消订阅');
    void close();
    onUnsubscribe?.();
  };

  return (
    <>
      <BottomSheetModal
        ref={sheet}
        label="频道设置"
        showCloseButton={false}
        onDismiss={onDismiss}
        contentContainerStyle={styles.content}
      >
        <SubscriptionFlagsCard
          isAttention={isAttention}
          isPrivate={isPrivate}
          saving={isSavingAttention ? 'attention' : undefined}
          disabled={task.busy}
          onToggleAttention={() => runAccountAction(toggleAttention)}
          onTogglePrivate={() => runAccountAction(togglePrivate)}
        />
        <SettingAction
          label="设置分组"
          icon="archivebox"
          disabled={task.busy}
          onPress={() => runAccountAction(openPicker)}
        />
        <SettingCard>
          <SettingRow
            label="取消订阅"
            danger
            disabled={task.busy}
            onPress={() =>
              confirm({
                ...UNSUBSCRIBE_DIALOG_IN_SETTINGS,
                onConfirm: () => runAccountAction(unsubscribe),
              })
            }
          />
        </SettingCard>
      </BottomSheetModal>
      <GroupPickerModal
        open={isPickerOpen}
        channelIds={[channelId]}
        onClose={() => setPickerOpen(false)}
        onSaved={onChannelUpdate}
      />
      <PushPrompt
        visible={isPromptOpen}
        onClose={() => setPromptOpen(false)}
        onAccept={() => runAccountAction(enablePush)}
      />
      {ConfirmDialogHolder}
    </>
  );
}

const styles = StyleSheet.create({ content: { gap: 12, paddingBottom: 24 } });
