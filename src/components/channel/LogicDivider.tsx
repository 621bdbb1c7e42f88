import { StyleSheet, View } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** A divider between two filter conditions or groups, with "and" (并且) or "or" (或者) in it. */
export function LogicDivider({ word }: { word: '并且' | '或者' }) {
  const colors = useColors();
  const line = <View style={[styles.line, { backgroundColor: colors.color_gray_4 }]} />;
  return (
    <View style={styles.row}>
      {line}
      <ThemedText tone="text_third" style={styles.word}>
        {word}
      </ThemedText>
      {line}
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', gap: 8 },
  line: { flex: 1, height: StyleSheet.hairlineWidth },
  word: { fontSize: 12, lineHeight: 18 },
});
