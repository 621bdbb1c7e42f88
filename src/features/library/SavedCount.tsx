import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** The bar above a list that says how long it is. */
export function SavedCount({ children }: { children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={[styles.bar, { backgroundColor: colors.bg_container }]}>
      <ThemedText style={styles.text}>{children}</ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  bar: {
    marginHorizontal: 16,
    marginBottom: 12,
    paddingHorizontal: 14,
    paddingVertical: 10,
    borderRadius: 10,
  },
  text: { fontSize: 14, lineHeight: 20 },
});
