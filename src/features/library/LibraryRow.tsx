import { type ColorValue, StyleSheet } from 'react-native';

import { IconSymbol, type IconSymbolName } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface LibraryRowProps {
  icon: IconSymbolName;
  iconColor: ColorValue;
  name: string;
  count?: number;
  /** Shows a line above the row. */
  hasLine?: boolean;
  onPress: () => void;
  /** Deletes the tag. */
  onLongPress?: () => void;
}

/** Opens one of the library's lists, and shows how many articles it contains. */
export function LibraryRow({
  icon,
  iconColor,
  name,
  count,
  hasLine = false,
  onPress,
  onLongPress,
}: LibraryRowProps) {
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="button"
      onPress={onPress}
      longPressLabel="删除标签"
      onLongPress={onLongPress}
      delayLongPress={300}
      style={[
        styles.row,
        hasLine && { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.border_primary },
      ]}
    >
      <IconSymbol name={icon} size={20} color={iconColor} />
      <ThemedText numberOfLines={1} style={styles.name}>
        {name}
      </ThemedText>
      <ThemedText tone="text_third" style={styles.count}>
        {count}
      </ThemedText>
      <IconSymbol name="chevron.right" size={14} color={colors.color_gray_4} />
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8, padding: 14 },
  name: { flex: 1 },
  count: { fontSize: 15 },
});
