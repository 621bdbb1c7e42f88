import { StyleSheet, type TextInputProps, View } from 'react-native';

import { LimitedTextInput } from '@/ui/LimitedTextInput';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface CountedInputProps extends Pick<TextInputProps, 'placeholder' | 'multiline'> {
  accessibilityLabel: string;
  value: string;
  limit: number;
  onChangeText: (text: string) => void;
}

/** A text input with a character counter. */
export function CountedInput({
  accessibilityLabel,
  value,
  limit,
  multiline,
  ...rest
}: CountedInputProps) {
  const colors = useColors();
  return (
    <View style={[styles.field, multiline && styles.tall, { backgroundColor: colors.bg_input }]}>
      <LimitedTextInput
        {...rest}
        aria-label={accessibilityLabel}
        value={value}
        maxLength={limit}
        countBy="units"
        multiline={multiline}
        placeholderTextColor={colors.text_disable}
        style={[styles.input, multiline && styles.fromTop, { color: colors.text_first }]}
      />
      <ThemedText tone="text_third" style={styles.count}>
        {`${value.length}/${limit}`}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  field: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 12,
    borderRadius: 10,
  },
  tall: { height: 85, alignItems: 'flex-end', paddingVertical: 10 },
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontSize: 14,
    textAlignVertical: 'auto',
  },
  // Android centres multiline text vertically by default.
  fromTop: { textAlignVertical: 'top' },
  count: { fontSize: 12, lineHeight: 18 },
});
