import { useRouter } from 'expo-router';
import { useRef } from 'react';
import { ActivityIndicator, StyleSheet, type TextInput, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useFocusOnOpen } from '@/ui/open-keyboard';
import { useAccent, useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

import { SearchBox } from './SearchBox';

export const SEARCH_PLACEHOLDER = '搜索频道，或输入公众号/RSS链接创建频道';

interface SearchHeaderProps {
  value: string;
  onChangeText: (text: string) => void;
  onSubmit: () => void;
  autoFocus?: boolean;
  placeholder?: string;
  loading?: boolean;
}

/** The header of a search screen: the search field and a button that goes back. */
export function SearchHeader({
  autoFocus = true,
  placeholder = SEARCH_PLACEHOLDER,
  loading = false,
  ...field
}: SearchHeaderProps) {
  const colors = useColors();
  const accent = useAccent();
  const router = useRouter();
  const { top } = useSafeAreaInsets();
  const input = useRef<TextInput>(null);
  useFocusOnOpen(input, autoFocus);

  return (
    <View style={[styles.row, { paddingTop: top + 14 }]}>
      <SearchBox
        {...field}
        ref={input}
        placeholder={placeholder}
        style={[styles.box, { backgroundColor: colors.bg_modal }]}
      >
        {loading && <ActivityIndicator size="small" color={colors.brand_color_6} />}
      </SearchBox>
      <Touchable accessibilityRole="button" hitSlop={12} onPress={() => router.back()}>
        <ThemedText tone={accent} style={styles.exit}>
          退出
        </ThemedText>
      </Touchable>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 12,
    paddingHorizontal: 16,
    paddingBottom: 8,
  },
  box: { flex: 1, height: 32, paddingHorizontal: 10, borderRadius: 16 },
  exit: { fontSize: 14, lineHeight: 20 },
});
