import { ActivityIndicator, StyleSheet, View } from 'react-native';

import {
  UserSubscribeChannelPushType as PushType,
  type SubscriptionChannel,
} from '@/services/api/types/channels';
import { ApiError } from '@/services/http/errors';
import { useUpdateSubscription } from '@/services/query/subscriptions';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { checkPushAction, openPushSettings } from '@/shell/push/push-settings';
import { toastFailure } from '@/shell/toast-failure';
import { FontWeights } from '@/ui/colors';
import { DialogCard } from '@/ui/DialogCard';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';
import { Touchable } from '@/ui/Touchable';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';

import { PUSH_OFFER } from './push-offer';

const TOO_MANY_CHANNELS = 300012;

const OPTIONS = [
  { label: '开启推送（更新时）', value: PushType.Push },
  { label: '关闭推送', value: PushType.NotPush },
];

interface PushPopProps {
  channel?: SubscriptionChannel | null;
  visible: boolean;
  onDismiss: () => void;
  onPushChange?: (pushType: PushType) => void;
}

/** Turns push notifications of one subscribed channel on or off. */
export function PushPop({ channel, visible, onDismiss, onPushChange }: PushPopProps) {
  const colors = useColors();
  const task = useScreenTask();
  const runAccountAction = useAccountAction();
  const update = useUpdateSubscription();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const selected = channel?.push_type === PushType.Push ? PushType.Push : PushType.NotPush;

  const choose = (pushType: PushType) =>
    task.run(async (isUnmounted) => {
      if (!channel) return;
      if (pushType === PushType.Push && !(await checkPushAction())) {
        if (isUnmounted()) return;
        onDismiss();
        confirm({ ...PUSH_OFFER, confirmText: '开启通知', onConfirm: openPushSettings });
        return;
      }
      try {
        await update.mutateAsync({
          channelId: channel.channel_id,
          pushType,
          unchanged: ['isAttention', 'subscribeStatus'],
        });
      } catch (error) {
        const isFull = error instanceof ApiError && error.code === TOO_MANY_CHANNELS;
        toastFailure(error, isFull ? '订阅频道数量已超出上限' : undefined);
        return;
      }
      toast.text('推送设置已更新');
      if (isUnmounted()) return;
      onPushChange?.(pushType);
      onDismiss();
    });

  return (
    <>
      <DialogCard visible={visible} gutter={40} onClose={onDismiss} style={styles.card}>
        <ThemedText style={styles.title}>频道推送设置</ThemedText>
        {OPTIONS.map(({ label, value }) => {
          const isSelected = value === selected;
          const ring = isSelected ? colors.brand_color_6 : colors.color_gray_5;
          return (
            <Touchable
              key={value}
              accessibilityRole="radio"
              aria-checked={isSelected}
              disabled={task.busy}
              onPress={() => runAccountAction(() => choose(value))}
              style={styles.option}
            >
              <View style={[styles.ring, { borderColor: ring }]}>
                {isSelected && <View style={[styles.dot, { backgroundColor: ring }]} />}
              </View>
              <ThemedText style={styles.label}>{label}</ThemedText>
            </Touchable>
          );
        })}
        {task.busy && (
          <ActivityIndicator size="small" color={colors.brand_color_6} style={styles.spinner} />
        )}
      </DialogCard>
      {ConfirmDialogHolder}
    </>
  );
}

const styles = StyleSheet.create({
  card: { width: 'auto', minWidth: 280, paddingBottom: 16, borderRadius: 16 },
  title: { ...FontWeights.semibold, marginBottom: 12, textAlign: 'center' },
  option: { flexDirection: 'row', alignItems: 'center', gap: 12, minHeight: 48 },
  ring: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 2,
    borderRadius: 10,
  },
  dot: { width: 10, height: 10, borderRadius: 5 },
  label: { fontSize: 15, lineHeight: 22 },
  spinner: { position: 'absolute', top: 26, right: 24 },
});
