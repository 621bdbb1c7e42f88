import { Pressable, StyleSheet, View } from 'react-native';

import type { ReadingHistoryItem } from '@/services/api/types/history';
import { FontWeights } from '@/ui/colors';
import { blockingSecondTap } from '@/ui/DoubleTapGuard';
import { useTimeText } from '@/ui/format/use-time-text';
import { IconSymbol } from '@/ui/IconSymbol';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { formatReadTime } from './read-time';

interface HistoryRowProps {
  item: ReadingHistoryItem;
  onOpen: (item: ReadingHistoryItem) => void;
  onDelete: (item: ReadingHistoryItem) => void;
}

export function HistoryRow({ item, onOpen, onDelete }: HistoryRowProps) {
  const colors = useColors();
  const accent = useAccent();
  const { title, content, read_time } = item;
  const time = useTimeText(() => formatReadTime(read_time));
  return (
    <View style={{ backgroundColor: colors.bg_container }}>
      <Touchable accessibilityRole="button" onPress={() => onOpen(item)} style={styles.row}>
        <View style={styles.time}>
          <IconSymbol name="globe" size={14} color={colors[accent]} />
          <ThemedText tone="text_third" style={styles.small}>
            {time}
          </ThemedText>
        </View>
        <ThemedText numberOfLines={2} style={FontWeights.semibold}>
          {title}
        </ThemedText>
        {!!content && (
          <ThemedText tone="text_second" numberOfLines={1} style={styles.content}>
            {content}
          </ThemedText>
        )}
      </Touchable>
      {/* Next to the row, not inside: screen readers can't reach a button within a button. */}
      <Pressable
        accessibilityRole="button"
        accessibilityLabel={`删除 ${title ?? ''}`}
        hitSlop={10}
        onPress={blockingSecondTap(() => onDelete(item))}
        style={styles.deletion}
      >
        <IconSymbol name="xmark" size={18} color={colors.text_third} />
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { gap: 4, paddingHorizontal: 16, paddingVertical: 12 },
  time: { flexDirection: 'row', alignItems: 'center', gap: 4, marginRight: 40 },
  small: { fontSize: 12, lineHeight: 18 },
  content: { fontSize: 14, lineHeight: 20 },
  deletion: { position: 'absolute', top: 8, right: 12, padding: 4 },
});
