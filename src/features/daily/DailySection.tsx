import { StyleSheet, View } from 'react-native';

import type { DailyBlock, DailyEntry } from '@/services/api/types/daily';
import { Fonts } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { DailyArticleItem } from './DailyArticleItem';

interface DailySectionProps {
  block: DailyBlock;
  blockIndex: number;
  onArticlePress: (entry: DailyEntry) => void;
}

/** One theme of a briefing, with its articles. */
export function DailySection({ block, blockIndex, onArticlePress }: DailySectionProps) {
  const colors = useColors();
  return (
    <View style={styles.section}>
      {blockIndex > 0 && <SectionDivider />}
      <View style={styles.head}>
        <ThemedText accessibilityRole="header" style={styles.theme}>
          {block.theme}
        </ThemedText>
        <View style={[styles.bar, { backgroundColor: colors.brand_color_5 }]} />
      </View>
      {(block.contents ?? []).map((item, itemIndex) =>
        (item.entry_list ?? []).map((entry, entryIndex) => (
          <DailyArticleItem
            key={`${itemIndex} ${entryIndex}`}
            item={item}
            entry={entry}
            onPress={() => onArticlePress(entry)}
          />
        )),
      )}
    </View>
  );
}

export function SectionDivider() {
  const colors = useColors();
  return <View style={[styles.rule, { backgroundColor: colors.underline_color }]} />;
}

const styles = StyleSheet.create({
  section: { gap: 20 },
  head: { gap: 8 },
  theme: { fontSize: 22, lineHeight: 30, fontWeight: '700', fontFamily: Fonts.serif },
  bar: { width: 28, height: 4, borderRadius: 2 },
  rule: { height: 1 },
});
