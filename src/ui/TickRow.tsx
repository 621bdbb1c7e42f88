import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { pressedBySpace } from '@/platform/space-key';

import { IconSymbol } from './IconSymbol';
import { useColors } from './theme';

interface TickRowProps {
  label?: string;
  isTicked: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row of a list from which several can be chosen. */
export function TickRow({ label, isTicked, onPress, style, children }: TickRowProps) {
  const colors = useColors();
  return (
    <Pressable
      role="checkbox"
      aria-checked={isTicked}
      accessibilityLabel={label}
      onPress={onPress}
      {...pressedBySpace(onPress)}
      style={({ pressed }) => [styles.row, style, pressed && styles.pressed]}
    >
      {children}
      <View
        style={[
          styles.mark,
          isTicked
            ? { backgroundColor: colors.brand_color_5 }
            : { borderWidth: 2, borderColor: colors.color_gray_3 },
        ]}
      >
        {isTicked && <IconSymbol name="checkmark" size={16} color="#fff" />}
      </View>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, borderRadius: 12 },
  pressed: { opacity: 0.7 },
  mark: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
});
