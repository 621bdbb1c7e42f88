import { StyleSheet, View } from 'react-native';

import { parseHighlightText } from '@/components/parse-highlight-text';
import type { TopicRecord } from '@/services/api/types/topics';
import { FontWeights } from '@/ui/colors';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface TopicSummaryCardProps {
  topic: TopicRecord;
  onViewSummary: () => void;
}

/** The short AI summary of a topic, with a button that opens the full one. */
export function TopicSummaryCard({ topic, onViewSummary }: TopicSummaryCardProps) {
  const { abstract = '', viewpoints } = topic;
  const colors = useColors();
  return (
    <View style={styles.card}>
      <View style={styles.heading}>
        <IconSymbol name="atom" size={20} color={colors.brand_color_5} />
        <ThemedText style={styles.title}>精华速览</ThemedText>
      </View>
      <ThemedText style={styles.text}>
        {parseHighlightText(abstract, colors.brand_color_5)}
      </ThemedText>
      {viewpoints?.map((viewpoint, index) => (
        <View key={index} style={styles.viewpoint}>
          <View style={[styles.dot, { backgroundColor: colors.brand_color_5 }]} />
          <ThemedText tone="text_second" style={[styles.text, styles.point]}>
            {viewpoint}
          </ThemedText>
        </View>
      ))}
      <Touchable
        accessibilityRole="link"
        onPress={onViewSummary}
        style={[styles.button, { backgroundColor: colors.brand_color_5 }]}
      >
        <ThemedText tone="text_white" style={styles.label}>
          查看完整总结
        </ThemedText>
        <IconSymbol name="arrow.right" size={16} color={colors.text_white} />
      </Touchable>
      <ThemedText tone="text_third" style={styles.note}>
        内容由AI生成，请注意甄别
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 10, padding: 16 },
  heading: { flexDirection: 'row', alignItems: 'center', gap: 6 },
  title: { ...FontWeights.semibold },
  text: { fontSize: 15, lineHeight: 24 },
  viewpoint: { flexDirection: 'row', gap: 8 },
  dot: { width: 6, height: 6, marginTop: 9, borderRadius: 3 },
  point: { flex: 1 },
  button: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    alignSelf: 'center',
    gap: 6,
    minHeight: 44,
    marginTop: 6,
    paddingHorizontal: 28,
    borderRadius: 22,
  },
  label: { ...FontWeights.semibold, fontSize: 15, lineHeight: 22 },
  note: { fontSize: 12, lineHeight: 18, textAlign: 'center' },
});
