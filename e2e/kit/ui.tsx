import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';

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

export function Button({ label, onPress }: { label: string; onPress: () => void }) {
  const colors = useColors();
  return (
    <Pressable
      accessibilityRole="button"
      onPress={onPress}
      style={[styles.button, { backgroundColor: colors.brand_color_5 }]}
    >
      <ThemedText style={{ fontSize: 14, color: colors.text_white }}>{label}</ThemedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  section: { gap: 8, padding: 12, borderRadius: 12 },
  heading: { fontSize: 13, lineHeight: 18 },
  row: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'center', gap: 12 },
  button: { paddingHorizontal: 14, paddingVertical: 5, borderRadius: 17 },
});
