import { type ReactNode, type Ref } from 'react';
import {
  StyleSheet,
  type StyleProp,
  type TextInputProps,
  TextInput,
  View,
  type ViewStyle,
} from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface SearchBoxProps extends Pick<TextInputProps, 'editable' | 'inputMode'> {
  ref?: Ref<TextInput>;
  value: string;
  placeholder: string;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  style?: StyleProp<ViewStyle>;
  /** Shown at the right end. */
  children?: ReactNode;
}

/** A search field. `onSubmit` is called when the user presses the keyboard's search key. */
export function SearchBox({
  value,
  placeholder,
  onSubmit,
  style,
  children,
  ...rest
}: SearchBoxProps) {
  const colors = useColors();
  return (
    <View style={[styles.box, { backgroundColor: colors.bg_container }, style]}>
      <IconSymbol name="magnifyingglass" size={20} color={colors.text_third} />
      <View style={styles.field}>
        <TextInput
          {...rest}
          value={value}
          aria-label={placeholder}
          onSubmitEditing={onSubmit}
          returnKeyType="search"
          clearButtonMode="while-editing"
          autoCapitalize="none"
          autoCorrect={false}
          style={[styles.input, { color: colors.text_first }]}
        />
        {value === '' && (
          // A `TextInput` cuts off a long placeholder without an ellipsis.
          <View aria-hidden style={styles.placeholder}>
            <ThemedText tone="text_third" numberOfLines={1} style={styles.text}>
              {placeholder}
            </ThemedText>
          </View>
        )}
      </View>
      {children}
    </View>
  );
}

const styles = StyleSheet.create({
  box: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    height: 44,
    paddingHorizontal: 14,
    borderRadius: 25,
  },
  field: { flex: 1, minWidth: 0, height: '100%' },
  input: {
    flex: 1,
    padding: 0,
    fontSize: 15,
  },
  placeholder: {
    ...StyleSheet.absoluteFill,
    justifyContent: 'center',
    pointerEvents: 'none',
  },
  text: { fontSize: 15, lineHeight: 22 },
});
