import { Pressable, StyleSheet, TextInput, View } from 'react-native';

import MaterialIcons from '@/platform/material-icons';
import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';

interface ChannelSearchBarProps {
  text: string;
  onChangeText: (text: string) => void;
  onFocus: () => void;
}

export function ChannelSearchBar({ text, onChangeText, onFocus }: ChannelSearchBarProps) {
  const colors = useColors();
  return (
    <View style={[styles.bar, { backgroundColor: colors.bg_modal }]}>
      <IconSymbol name="magnifyingglass" size={22} color={colors.text_third} />
      <TextInput
        value={text}
        onChangeText={onChangeText}
        onFocus={onFocus}
        placeholder="搜索频道"
        placeholderTextColor={colors.text_third}
        accessibilityLabel="搜索频道"
        returnKeyType="search"
        style={[styles.input, { color: colors.text_third }]}
      />
      {text !== '' && (
        <Pressable
          accessibilityRole="button"
          accessibilityLabel="清空"
          hitSlop={12}
          onPress={() => onChangeText('')}
        >
          <MaterialIcons name="cancel" size={20} color={colors.text_third} />
        </Pressable>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    height: 46,
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 12,
    borderRadius: 12,
  },
  input: {
    flex: 1,
    // Browsers otherwise keep an input at least twenty characters wide.
    minWidth: 0,
    height: '100%',
    padding: 0,
    fontSize: 17,
  },
});
