import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { FoundChannelRow } from '@/components/channel/FoundChannelRow';
import { subscriberLine } from '@/components/channel/subscriber-count';
import { SubscriptionToggle } from '@/components/channel/SubscriptionToggle';
import { useSubscriptionToggle } from '@/components/channel/use-subscription-toggle';
import { LoadFailed } from '@/components/loading/LoadFailed';
import { toastIfOffline } from '@/components/loading/try-again';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { useRecommend } from '@/services/query/channels';
import { joinPages } from '@/services/query/paging';
import { toastFailure } from '@/shell/toast-failure';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';
import { useScreenTask } from '@/ui/use-screen-task';

import { CornerDecoration } from './CornerDecoration';

interface RecommendSectionProps {
  onChannelPress: (channel: SubscriptionChannel) => void;
}

/** Recommended channels, with a button that loads others. */
export function RecommendSection({ onChannelPress }: RecommendSectionProps) {
  const colors = useColors();
  const accent = useAccent();
  const { toggle } = useSubscriptionToggle({ needsConfirmation: false });
  const { data: items, isFetching, refetch } = useRecommend();
  const { busy, run } = useScreenTask();
  const isMissing = !items && !isFetching;
  useRefetchIfMissing(isMissing, refetch);

  if (isMissing) return <LoadFailed onRetry={refetch} />;
  if (!items) {
    return <ActivityIndicator size="small" color={colors.brand_color_6} style={styles.loading} />;
  }
  const channels = joinPages(
    items,
    ({ channel }) => channel && [channel],
    ({ channel_id }) => channel_id,
  );
  if (channels.length === 0) return null;

  const loadOthers = () => {
    if (toastIfOffline()) return;
    run(async () => {
      const { error } = await refetch();
      if (error) toastFailure(error);
    });
  };

  return (
    <View style={styles.section}>
      <View style={styles.header}>
        <ThemedText style={FontWeights.semibold}>❤️ 为你推荐</ThemedText>
        <Touchable
          accessibilityRole="button"
          accessibilityLabel="换一换"
          aria-busy={busy}
          disabled={busy}
          onPress={loadOthers}
          style={styles.change}
        >
          <IconSymbol
            name="arrow.triangle.2.circlepath"
            size={14}
            color={colors[accent]}
            style={busy && styles.faint}
          />
          <ThemedText tone={accent} style={styles.changeText}>
            换一换
          </ThemedText>
        </Touchable>
      </View>
      <View style={[styles.box, { backgroundColor: colors.bg_container }]}>
        <CornerDecoration index={2} />
        {channels.map((channel, index) => (
          <FoundChannelRow
            key={channel.channel_id}
            channel={channel}
            onPress={() => onChannelPress(channel)}
            description={channel.description ?? ''}
            facts={subscriberLine(channel)}
            style={[
              styles.channel,
              index > 0 && [styles.ruled, { borderColor: colors.border_secondary }],
            ]}
          >
            <SubscriptionToggle channel={channel} onToggle={toggle} />
          </FoundChannelRow>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  loading: { height: 200 },
  section: { marginHorizontal: 16 },
  header: { flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  change: { flexDirection: 'row', alignItems: 'center', gap: 4, height: 44 },
  changeText: { fontSize: 14, lineHeight: 20 },
  faint: { opacity: 0.5 },
  box: { borderRadius: 12, overflow: 'hidden' },
  channel: { minHeight: 80, marginHorizontal: 12 },
  ruled: { borderTopWidth: StyleSheet.hairlineWidth },
});
