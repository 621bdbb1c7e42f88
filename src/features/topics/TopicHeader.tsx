import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { ShareIcon } from '@/components/share/ShareIcon';
import { useShareContext } from '@/components/share/ShareProvider';
import type { TopicRecord } from '@/services/api/types/topics';
import { useSubscribeTopic } from '@/services/query/topics';
import { useAnalytics } from '@/shell/analytics/analytics';
import { useRequireLogin } from '@/shell/auth/use-require-login';
import { toastFailure } from '@/shell/toast-failure';
import { BackButton } from '@/ui/BackButton';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';
import { useScreenTask } from '@/ui/use-screen-task';

import { reportInteraction } from './report-interaction';

/** Back button, subscribe button and share button of a topic. */
export function TopicHeader({ topic }: { topic: TopicRecord }) {
  const { topic_id, name = '', abstract = '', surface_url, has_subscribe = false } = topic;
  const colors = useColors();
  const accent = useAccent();
  const { top } = useSafeAreaInsets();
  const { capture } = useAnalytics();
  const requireLogin = useRequireLogin();
  const subscribeTopic = useSubscribeTopic();
  const { share, isLoading: isSharing } = useShareContext();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const subscriptionTask = useScreenTask();
  const shareTask = useScreenTask();

  const toggle = async () => {
    try {
      await subscribeTopic.mutateAsync({ topicId: topic_id, isSubscribed: has_subscribe });
      reportInteraction(capture, topic, has_subscribe ? 'topic_unsubscribed' : 'topic_subscribed');
    } catch (error) {
      toastFailure(error);
    }
  };
  const pressPill = () =>
    requireLogin(() => {
      if (!has_subscribe) return subscriptionTask.run(toggle);
      confirm({
        title: '移出我的专题',
        message: '将退订该专题，减少相关推荐',
        confirmText: '不再关注',
        danger: true,
        onConfirm: toggle,
      });
    });
  const pressShare = () =>
    requireLogin(() =>
      shareTask.run(() => {
        reportInteraction(capture, topic, 'share_triggered');
        return share({
          type: 'topic',
          topicId: topic_id,
          title: name,
          description: abstract,
          imageUrl: surface_url,
        });
      }),
    );

  const isBusy = subscribeTopic.isPending;
  const label = has_subscribe ? '移出我的专题' : '加入我的专题';
  const tone = has_subscribe ? 'text_second' : accent;
  return (
    <View style={[styles.bar, { paddingTop: top }]}>
      <BackButton style={styles.side} />
      <Touchable
        accessibilityRole="button"
        accessibilityLabel={label}
        aria-busy={isBusy}
        disabled={isBusy}
        hitSlop={6}
        onPress={pressPill}
        style={[styles.pill, { backgroundColor: colors.bg_container }]}
      >
        {isBusy ? (
          <ActivityIndicator size={16} color={colors[tone]} />
        ) : (
          <IconSymbol
            name={has_subscribe ? 'minus.circle' : 'plus'}
            size={16}
            color={colors[tone]}
          />
        )}
        <ThemedText tone={tone} style={styles.label}>
          {label}
        </ThemedText>
      </Touchable>
      <Touchable
        accessibilityRole="button"
        accessibilityLabel="分享"
        aria-busy={isSharing}
        disabled={isSharing}
        hitSlop={8}
        onPress={pressShare}
        style={[styles.side, styles.right]}
      >
        {isSharing ? (
          <ActivityIndicator size={20} color={colors.text_second} />
        ) : (
          <ShareIcon size={22} color={colors.text_second} />
        )}
      </Touchable>
      {ConfirmDialogHolder}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingHorizontal: 16,
  },
  side: { width: 40, height: 44, justifyContent: 'center' },
  right: { alignItems: 'flex-end' },
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 4,
    height: 32,
    paddingHorizontal: 14,
    borderRadius: 16,
  },
  label: { ...FontWeights.medium, fontSize: 14, lineHeight: 20 },
});
