import type { ReactNode } from 'react';
import {
  StyleSheet,
  TextInput,
  type StyleProp,
  type TextInputProps,
  View,
  type ViewStyle,
} from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';

interface SearchBoxProps extends Pick<TextInputProps, 'editable' | 'inputMode'> {
  value: string;
  placeholder: string;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  style?: StyleProp<ViewStyle>;
  /** At the right end. */
  children?: ReactNode;
}

/** Takes a few words or a link, and looks for them when the keyboard's search key is pressed. */
export function SearchBox({ placeholder, onSubmit, style, children, ...rest }: SearchBoxProps) {
  const colors = useColors();
  return (
    <View style={[styles.box, { backgroundColor: colors.bg_container }, style]}>
      <IconSymbol name="magnifyingglass" size={20} color={colors.text_third} />
      <TextInput
        {...rest}
        aria-label={placeholder}
        placeholder={placeholder}
        placeholderTextColor={colors.text_disable}
        onSubmitEditing={onSubmit}
        returnKeyType="search"
        autoCapitalize="none"
        autoCorrect={false}
        style={[styles.input, { color: colors.text_first }]}
      />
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
  input: {
    flex: 1,
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontSize: 15,
    outlineStyle: 'solid',
    outlineWidth: 0,
  },
});
