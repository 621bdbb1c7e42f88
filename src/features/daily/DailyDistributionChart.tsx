import { StyleSheet, View } from 'react-native';

import type { DailyColumnarBlock } from '@/services/api/types/daily';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface DailyDistributionChartProps {
  columnarBlocks: DailyColumnarBlock[];
  userSubChannelCnt: number;
  subChannelUpdateCnt: number;
}

/** Shows the briefing's themes by their share, and the number of new articles. */
export function DailyDistributionChart({
  columnarBlocks,
  userSubChannelCnt,
  subChannelUpdateCnt,
}: DailyDistributionChartProps) {
  const colors = useColors();
  const sum = columnarBlocks.reduce((total, { percent = 0 }) => total + percent, 0) || 1;
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_daily_container }]}>
      <ThemedText style={styles.counts}>
        {`你订阅的${userSubChannelCnt}个频道，昨日更新了${subChannelUpdateCnt}篇文章`}
      </ThemedText>
      <View style={styles.bar}>
        {columnarBlocks.map(({ percent = 0, color }, index) => (
          <View
            key={index}
            style={{ width: `${(percent / sum) * 100}%`, backgroundColor: color }}
          />
        ))}
      </View>
      <View style={styles.legend}>
        {columnarBlocks.map(({ theme, color }, index) => (
          <View key={index} style={styles.theme}>
            <View style={[styles.dot, { backgroundColor: color }]} />
            <ThemedText tone="text_second" numberOfLines={1} style={styles.name}>
              {theme}
            </ThemedText>
          </View>
        ))}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: { gap: 12, padding: 16, borderRadius: 12 },
  counts: { fontSize: 14, lineHeight: 22, textAlign: 'center' },
  bar: { flexDirection: 'row', height: 10, borderRadius: 5, overflow: 'hidden' },
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'center',
    gap: 6,
    columnGap: 14,
  },
  theme: { flexDirection: 'row', alignItems: 'center', gap: 5 },
  dot: { width: 8, height: 8, borderRadius: 4 },
  name: { fontSize: 12, lineHeight: 18 },
});
