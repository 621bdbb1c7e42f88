import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { type ColorToken, FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

const TOP_COLORS: ColorToken[] = ['error_color_6', 'icon_star_color', 'icon_extract_color'];

/** A position in a ranking. The first three have their own colours. */
export function RankBadge({ rank, style }: { rank: number; style?: StyleProp<ViewStyle> }) {
  const colors = useColors();
  const backgroundColor = colors[TOP_COLORS[rank - 1] ?? 'color_gray_5'];
  return (
    <View style={[styles.badge, { backgroundColor }, style]}>
      <ThemedText tone="text_white" style={styles.rank}>
        {rank}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  badge: { width: 20, height: 20, alignItems: 'center', justifyContent: 'center', borderRadius: 4 },
  rank: { ...FontWeights.semibold, fontSize: 12, lineHeight: 16 },
});
