import { StyleSheet, View } from 'react-native';

import type { ColorToken } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const TOP_COLORS: ColorToken[] = ['error_color_6', 'icon_star_color', 'icon_extract_color'];

/** A place in a ranking; the first three stand out. */
export function RankBadge({ rank }: { rank: number }) {
  const colors = useColors();
  const backgroundColor = colors[TOP_COLORS[rank - 1] ?? 'color_gray_5'];
  return (
    <View style={[styles.badge, { backgroundColor }]}>
      <ThemedText tone="text_white" style={styles.rank}>
        {rank}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: {
    minWidth: 18,
    height: 18,
    paddingHorizontal: 4,
    borderRadius: 5,
    alignItems: 'center',
    justifyContent: 'center',
  },
  rank: { fontSize: 11, lineHeight: 14, fontWeight: '600' },
});
