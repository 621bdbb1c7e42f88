import { Pressable, StyleSheet } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

/** Stands where a list should be that didn't come. */
export function LoadFailed({ onRetry }: { onRetry: () => void }) {
  const colors = useColors();
  return (
    <Pressable accessibilityRole="button" onPress={onRetry} style={styles.area}>
      <ThemedText style={{ color: colors.text_second }}>加载失败，点击重试</ThemedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, alignItems: 'center', justifyContent: 'center' },
});
