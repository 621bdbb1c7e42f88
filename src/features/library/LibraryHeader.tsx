import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { BackButton } from '@/ui/BackButton';
import { ThemedText } from '@/ui/ThemedText';

interface LibraryHeaderProps {
  title: string;
  rightElement?: ReactNode;
}

/** Header of the library's lists, with the title next to the back button. */
export function LibraryHeader({ title, rightElement }: LibraryHeaderProps) {
  const { top } = useSafeAreaInsets();
  return (
    <View style={[styles.header, { paddingTop: top + 8 }]}>
      <BackButton />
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
