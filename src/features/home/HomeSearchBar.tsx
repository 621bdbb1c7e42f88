import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { Touchable } from '@/ui/Touchable';

export const SEARCH_BAR_HEIGHT = 32;

export function HomeSearchBar() {
  const router = useRouter();
  const colors = useColors();
  return (
    <Touchable
      accessibilityRole="search"
      hitSlop={6}
      onPress={() => router.push({ pathname: '/search', params: { source: 'home' } })}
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
    height: SEARCH_BAR_HEIGHT,
    marginHorizontal: 12,
    borderRadius: SEARCH_BAR_HEIGHT / 2,
  },
  text: { fontSize: 13, lineHeight: 20 },
});
