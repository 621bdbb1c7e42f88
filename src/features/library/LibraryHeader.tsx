import { useRouter } from 'expo-router';
import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { IconSymbol } from '@/ui/IconSymbol';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

interface LibraryHeaderProps {
  title: string;
  rightElement?: ReactNode;
}

/** The top of the library's lists, with the title beside the way back. */
export function LibraryHeader({ title, rightElement }: LibraryHeaderProps) {
  const router = useRouter();
  const colors = useColors();
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { paddingTop: top + 8 }]}>
      <Pressable
        accessibilityRole="button"
        accessibilityLabel="返回"
        hitSlop={10}
        onPress={() => router.back()}
      >
        <IconSymbol name="chevron.left" size={24} color={colors.text_second} />
      </Pressable>
      <ThemedText role="heading" numberOfLines={1} style={styles.title}>
        {title}
      </ThemedText>
      <View style={styles.right}>{rightElement}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: 8,
    paddingHorizontal: 16,
    paddingBottom: 18,
  },
  title: { flex: 1, fontSize: 20, lineHeight: 28, fontWeight: '700' },
  right: { width: 32, alignItems: 'flex-end' },
});
