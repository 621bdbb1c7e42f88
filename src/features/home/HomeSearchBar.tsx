import { useFocusEffect, useRouter } from 'expo-router';
import { useRef } from 'react';
import { StyleSheet } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

export const SEARCH_BAR = 32;
/** In milliseconds. */
const DOUBLE_TAP = 300;

export function HomeSearchBar() {
  const router = useRouter();
  const colors = useColors();
  const shownAt = useRef(0);
  useFocusEffect(() => {
    shownAt.current = Date.now();
  });

  const open = () => {
    // The second tap on the button that closed what lay over the page; those stand just here.
    if (Date.now() - shownAt.current < DOUBLE_TAP) return;
    router.push({ pathname: '/search', params: { source: 'home' } });
  };
  return (
    <Touchable
      accessibilityRole="search"
      hitSlop={6}
      onPress={open}
      style={[styles.pill, { backgroundColor: colors.bg_container }]}
    >
      <IconSymbol name="magnifyingglass" size={16} color={colors.text_second} />
      <ThemedText numberOfLines={1} tone="text_second" style={styles.text}>
        搜索全部专题、文章或者频道
      </ThemedText>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  pill: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
    height: SEARCH_BAR,
    marginHorizontal: 12,
    borderRadius: SEARCH_BAR / 2,
  },
  text: { fontSize: 13, lineHeight: 20 },
});
