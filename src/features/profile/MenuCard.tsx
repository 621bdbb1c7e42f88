import { type ColorValue, StyleSheet, View } from 'react-native';

import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

export interface MenuRow {
  title: string;
  icon: IconSymbolName;
  /** Background colour of the icon. */
  color: ColorValue;
  value?: string | number;
  /** Shows a dot, for something that the user hasn't opened yet. */
  hasDot?: boolean;
  onPress: () => void;
}

export function MenuCard({ rows }: { rows: MenuRow[] }) {
  const colors = useColors();
  const line = { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.border_primary };
  return (
    <View style={[styles.card, { backgroundColor: colors.bg_container }]}>
      {rows.map(({ title, icon, color, value, hasDot, onPress }, index) => (
        <Touchable
          key={title}
          accessibilityRole="button"
          onPress={onPress}
          style={[styles.row, index > 0 && line]}
        >
          <View style={[styles.tile, { backgroundColor: color }]}>
            <IconSymbol name={icon} size={18} color={colors.text_white} />
          </View>
          <ThemedText numberOfLines={1} style={styles.title}>
            {title}
          </ThemedText>
          {value !== undefined && (
            <ThemedText tone="text_third" style={styles.value}>
              {value}
            </ThemedText>
          )}
          {hasDot && (
            <View
              accessibilityLabel="未查看"
              style={[styles.dot, { backgroundColor: colors.brand_color_5 }]}
            />
          )}
          <IconSymbol name="chevron.right" size={16} color={colors.text_disable} />
        </Touchable>
      ))}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { borderRadius: 12, overflow: 'hidden' },
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, minHeight: 52, paddingHorizontal: 14 },
  tile: {
    width: 28,
    height: 28,
    alignItems: 'center',
    justifyContent: 'center',
    marginRight: 4,
    borderRadius: 6,
  },
  title: { flex: 1, fontWeight: '700' },
  value: { fontSize: 14, lineHeight: 20 },
  dot: { width: 8, height: 8, borderRadius: 4 },
});
