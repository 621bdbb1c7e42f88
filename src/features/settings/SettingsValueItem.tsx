import { type Ref } from 'react';
import { type ColorValue, StyleSheet, type StyleProp, View, type ViewStyle } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

interface SettingsValueItemProps {
  ref?: Ref<View>;
  label: string;
  value?: string;
  showArrow?: boolean;
  arrowColor?: ColorValue;
  style?: StyleProp<ViewStyle>;
  onPress?: () => void;
}

export function SettingsValueItem({
  ref,
  label,
  value,
  showArrow = true,
  arrowColor,
  style,
  onPress,
}: SettingsValueItemProps) {
  const colors = useColors();
  return (
    <Touchable ref={ref} accessibilityRole="button" onPress={onPress} style={[styles.row, style]}>
      <ThemedText style={styles.label}>{label}</ThemedText>
      {!!value && <ThemedText tone="text_second">{value}</ThemedText>}
      {showArrow && (
        <IconSymbol name="chevron.right" size={16} color={arrowColor ?? colors.text_disable} />
      )}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: {
    minHeight: 56,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
  },
  label: { flex: 1, fontWeight: '700' },
});
