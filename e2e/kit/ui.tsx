import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

export function Section({ title, children }: { title: string; children: ReactNode }) {
  const colors = useColors();
  return (
    <View style={[styles.section, { backgroundColor: colors.bg_container }]}>
      <ThemedText style={[styles.heading, { color: colors.text_third }]}>{title}</ThemedText>
      <View style={styles.row}>{children}</View>
    </View>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8, padding: 12, borderRadius: 12 },
  heading: { fontSize: 13, lineHeight: 18 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
});
