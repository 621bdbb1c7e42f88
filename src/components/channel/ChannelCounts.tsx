import { StyleSheet, View } from 'react-native';

import type { SubscriptionChannel } from '@/services/api/types/channels';
import { FontWeights } from '@/ui/colors';
import { formatNumber } from '@/ui/format/number';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface ChannelCountsProps {
  channel: SubscriptionChannel;
  onSourcesPress?: () => void;
  /** Shows the full article count instead of a rounded one, such as "1.2万". */
  isExact?: boolean;
}

export function ChannelCounts({ channel, onSourcesPress, isExact = false }: ChannelCountsProps) {
  const colors = useColors();
  const articles = channel.article_count ?? 0;
  const counts = [
    { label: '包含信源', value: `${channel.info_sources?.length ?? 0}个`, onPress: onSourcesPress },
    { label: '累计内容', value: `${isExact ? articles : formatNumber(articles)}篇` },
    { label: '七日更新', value: `${channel.last_7_article_count ?? 0}篇` },
    { label: '订阅人数', value: formatNumber(channel.subscribe_user_count ?? 0) },
  ];
  return (
    <View style={styles.row}>
      {counts.map(({ label, value, onPress }, index) => (
        <Touchable
          key={label}
          accessibilityRole={onPress && 'button'}
          accessibilityLabel={`${label} ${value}`}
          disabled={!onPress}
          onPress={onPress}
          style={[
            styles.count,
            index > 0 && [styles.divided, { borderColor: colors.color_gray_3 }],
          ]}
        >
          <ThemedText style={styles.value}>{value}</ThemedText>
          <ThemedText tone="text_third" style={styles.label}>
            {label}
          </ThemedText>
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginHorizontal: 16, marginVertical: 8 },
  count: { flex: 1, alignItems: 'center', gap: 2, paddingVertical: 2 },
  divided: { borderLeftWidth: StyleSheet.hairlineWidth },
  value: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  label: { fontSize: 11, lineHeight: 16 },
});
