import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { spaceKeyProps } from '@/platform/text/space-key';

import { IconSymbol } from './IconSymbol';
import { useColors } from './theme';
import { Touchable } from './Touchable';

interface CheckboxRowProps {
  accessibilityLabel?: string;
  isTicked: boolean;
  onPress: () => void;
  style?: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A row with a checkbox, for lists with multiple selection. */
export function CheckboxRow({
  accessibilityLabel,
  isTicked,
  onPress,
  style,
  children,
}: CheckboxRowProps) {
  const colors = useColors();
  return (
    <Touchable
      role="checkbox"
      aria-checked={isTicked}
      accessibilityLabel={accessibilityLabel}
      onPress={onPress}
      {...spaceKeyProps(onPress)}
      style={[styles.row, style]}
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
    </Touchable>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 12, borderRadius: 12 },
  mark: {
    width: 24,
    height: 24,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: 12,
  },
});
