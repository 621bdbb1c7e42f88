import { type ReactNode, type Ref, useImperativeHandle, useRef, useState } from 'react';
import { ActivityIndicator, Pressable, StyleSheet, View } from 'react-native';

import {
  type SubscriptionChannel,
  UserSubscribeChannelPushType,
  UserSubscribeStatus,
} from '@/services/api/types/channels';
import { useToggleSubscription, useUpdateSubscription } from '@/services/query/subscriptions';
import { checkPushAction, openPushSettings } from '@/shell/push/push-settings';
import { getNeverRemindPush } from '@/shell/push/push-storage';
import { toastFailure } from '@/shell/toast-failure';
import { BottomSheetModal, type BottomSheetModalHandle } from '@/ui/BottomSheetModal';
import { FontWeights } from '@/ui/colors';
import { useConfirmDialog } from '@/ui/confirm-dialog';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { EyeglassesIcon } from './EyeglassesIcon';
import { GroupPickerModal } from './GroupPickerModal';
import { PUSH_OFFER } from './push-offer';
import { PushPrompt } from './PushPrompt';

const FAILED = '操作失败，请稍后重试';

interface ChannelSettingsModalProps {
  ref?: Ref<BottomSheetModalHandle>;
  channel?: SubscriptionChannel | null;
  /** After every saved change but an unsubscribe. */
  onChannelUpdate?: () => void;
  onUnsubscribe?: () => void;
  onAttentionChange?: (isOn: boolean) => void;
  onPrivateChange?: (isPrivate: boolean) => void;
}

/** The settings of one subscribed channel. Its dialogs outlive the sheet, so keep it mounted. */
export function ChannelSettingsModal({
  ref,
  channel,
  onChannelUpdate,
  onUnsubscribe,
  onAttentionChange,
  onPrivateChange,
}: ChannelSettingsModalProps) {
  const colors = useColors();
  const sheet = useRef<BottomSheetModalHandle>(null);
  const update = useUpdateSubscription();
  const toggleSubscription = useToggleSubscription();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const task = useScreenTask();
  const [isSavingAttention, setSavingAttention] = useState(false);
  /** Shows at once, before the server has confirmed it. */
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

  /** Sends one change; false when it failed or the screen has gone meanwhile. */
  const save = async (
    change: Omit<Parameters<typeof update.mutateAsync>[0], 'channelId'>,
    isGone: () => boolean,
    message = FAILED,
  ): Promise<boolean> => {
    try {
      await update.mutateAsync({ channelId, ...change });
      return !isGone();
    } catch (error) {
      if (!isGone()) toastFailure(error, message);
      return false;
    }
  };

  const offerPush = async (isGone: () => boolean) => {
    const isUnwanted = await getNeverRemindPush();
    const isAllowed = isUnwanted || (await checkPushAction());
    if (isGone()) return;
    const isPushOn = pushType === UserSubscribeChannelPushType.Push;
    if (!isUnwanted && isAllowed && !isPushOn) return setPromptOpen(true);
    onAttentionChange?.(true);
    if (!isAllowed)
      confirm({ ...PUSH_OFFER, confirmText: '开启权限', onConfirm: openPushSettings });
  };

  const toggleAttention = () =>
    task.run(async (isGone) => {
      setSavingAttention(true);
      const change = isAttention ? { isAttention: false, pushType } : { isAttention: true };
      const isSaved = await save(change, isGone);
      setSavingAttention(false);
      if (!isSaved) return;
      onChannelUpdate?.();
      await sheet.current?.dismiss();
      if (isAttention) onAttentionChange?.(false);
      else await offerPush(isGone);
    });

  const togglePrivate = () =>
    task.run(async (isGone) => {
      const { Private, Public } = UserSubscribeStatus;
      const subscribeStatus = isPrivate ? Public : Private;
      setNewVisibility(subscribeStatus);
      const isSaved = await save({ subscribeStatus }, isGone);
      if (isSaved) {
        onChannelUpdate?.();
        await sheet.current?.dismiss();
        onPrivateChange?.(!isPrivate);
      }
      setNewVisibility(undefined);
    });

  const turnPushOn = () =>
    task.run(async (isGone) => {
      const change = { pushType: UserSubscribeChannelPushType.Push };
      if (await save(change, isGone, '推送设置失败，请稍后重试')) onChannelUpdate?.();
    });

  const openPicker = () =>
    task.run(async () => {
      await sheet.current?.dismiss();
      setPickerOpen(true);
    });

  const unsubscribe = async () => {
    try {
      await toggleSubscription.mutateAsync({ channelId, hasSubscribed: true });
    } catch (error) {
      toastFailure(error, '操作失败，请稍后再试');
      return;
    }
    toast.text('已取消订阅');
    void sheet.current?.dismiss();
    onUnsubscribe?.();
  };

  const row = { backgroundColor: colors.bg_toggle_active };
  return (
    <>
      <BottomSheetModal ref={sheet} showCloseButton={false} contentContainerStyle={styles.content}>
        <View style={[styles.card, row]}>
          <SettingRow
            label={isAttention ? '取消特别关注' : '特别关注'}
            hint="特别关注的频道在更新时将优先展示"
            busy={isSavingAttention}
            disabled={task.busy}
            onPress={toggleAttention}
            icon={
              <IconSymbol
                name={isAttention ? 'nosign' : 'flag.outline'}
                size={22}
                color={colors.text_second}
              />
            }
          />
          <View style={[styles.divider, { backgroundColor: colors.border_primary }]} />
          <SettingRow
            label={isPrivate ? '取消私密订阅' : '私密订阅'}
            hint="其他用户查看你订阅的频道时，不展示该频道"
            disabled={task.busy}
            onPress={togglePrivate}
            icon={
              isPrivate ? (
                <IconSymbol name="nosign" size={22} color={colors.text_second} />
              ) : (
                <EyeglassesIcon size={22} color={colors.text_second} />
              )
            }
          />
        </View>
        <View style={[styles.card, row]}>
          <SettingRow
            label="设置分组"
            disabled={task.busy}
            onPress={openPicker}
            icon={<IconSymbol name="archivebox" size={22} color={colors.text_second} />}
          />
        </View>
        <Pressable
          accessibilityRole="button"
          disabled={task.busy}
          onPress={() =>
            confirm({
              title: '取消订阅',
              message: '取消订阅后，将不再收到该频道的内容更新',
              cancelText: '取消',
              confirmText: '确认取消',
              danger: true,
              onConfirm: unsubscribe,
            })
          }
          style={({ pressed }) => [styles.card, styles.last, row, pressed && styles.pressed]}
        >
          <ThemedText tone="error_color_6" style={styles.label}>
            取消订阅
          </ThemedText>
        </Pressable>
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
        onAccept={turnPushOn}
      />
      {ConfirmDialogHolder}
    </>
  );
}

interface SettingRowProps {
  label: string;
  hint?: string;
  icon: ReactNode;
  busy?: boolean;
  disabled: boolean;
  onPress: () => void;
}

function SettingRow({ label, hint, icon, busy = false, disabled, onPress }: SettingRowProps) {
  const colors = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      aria-busy={busy}
      disabled={disabled}
      onPress={onPress}
      style={({ pressed }) => [styles.row, pressed && styles.pressed]}
    >
      <View style={styles.texts}>
        <ThemedText style={styles.label}>{label}</ThemedText>
        {hint && (
          <ThemedText tone="text_third" style={styles.hint}>
            {hint}
          </ThemedText>
        )}
      </View>
      {busy ? <ActivityIndicator size="small" color={colors.brand_color_6} /> : icon}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  content: { gap: 12, paddingBottom: 24 },
  card: { borderRadius: 12 },
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    minHeight: 52,
    paddingHorizontal: 16,
    paddingVertical: 12,
  },
  last: { alignItems: 'center', justifyContent: 'center', minHeight: 52 },
  pressed: { opacity: 0.7 },
  texts: { flex: 1, gap: 2 },
  label: { ...FontWeights.medium, fontSize: 15, lineHeight: 22 },
  hint: { fontSize: 12, lineHeight: 18 },
  divider: { height: StyleSheet.hairlineWidth, marginHorizontal: 16 },
});
