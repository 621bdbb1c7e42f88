import { type StyleProp, StyleSheet, type TextStyle, type ViewStyle } from 'react-native';

import { IconSymbol } from './IconSymbol';
import { useAccent, useColors } from './theme';
import { ThemedText } from './ThemedText';
import { Touchable } from './Touchable';

export interface ChoiceListProps<Value> {
  options: readonly { value: Value; label: string }[];
  value: Value;
  onChoose: (value: Value) => void;
  /** Shows separators between the rows. */
  hasLines?: boolean;
  style?: StyleProp<ViewStyle>;
  textStyle?: StyleProp<TextStyle>;
}

/** The rows of a single-choice menu, with a check mark at the current value. */
export function ChoiceList<Value extends string | number>({
  options,
  value,
  onChoose,
  hasLines = false,
  style,
  textStyle,
}: ChoiceListProps<Value>) {
  const colors = useColors();
  const accent = useAccent();
  const line = { borderTopWidth: StyleSheet.hairlineWidth, borderColor: colors.border_primary };
  return options.map((option, index) => {
    const isCurrent = option.value === value;
    return (
      <Touchable
        key={option.value}
        accessibilityRole="menuitem"
        aria-selected={isCurrent}
        onPress={() => onChoose(option.value)}
        style={[styles.row, hasLines && index > 0 && line, style]}
      >
        <ThemedText tone={isCurrent ? accent : 'text_first'} style={[styles.text, textStyle]}>
          {option.label}
        </ThemedText>
        {isCurrent && <IconSymbol name="checkmark" size={16} color={colors[accent]} />}
      </Touchable>
    );
  });
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    height: 44,
    paddingHorizontal: 14,
  },
  text: { fontSize: 15, lineHeight: 22 },
});
