import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { ThemedText } from '@/ui/ThemedText';

import { tryAgain } from './try-again';

interface LoadFailedProps {
  text?: string;
  onRetry: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** Stands where something should be that didn't come; a tap asks again. */
export function LoadFailed({ text = '加载失败，点击重试', onRetry, style }: LoadFailedProps) {
  return (
    <Pressable
      accessibilityRole="button"
      onPress={() => tryAgain(onRetry)}
      style={[styles.area, style]}
    >
      <ThemedText tone="text_second">{text}</ThemedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, minHeight: 96, alignItems: 'center', justifyContent: 'center' },
});
