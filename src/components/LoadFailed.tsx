import { onlineManager } from '@tanstack/react-query';
import { Pressable, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { ThemedText } from '@/ui/ThemedText';
import { toast } from '@/ui/toast';

interface LoadFailedProps {
  onRetry: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** Stands where something should be that didn't come; a tap asks again. */
export function LoadFailed({ onRetry, style }: LoadFailedProps) {
  const retry = () => {
    // Without a network the new try waits, and nothing on the screen would answer the tap.
    if (!onlineManager.isOnline()) toast.text('网络不可用，请检查网络连接');
    onRetry();
  };
  return (
    <Pressable accessibilityRole="button" onPress={retry} style={[styles.area, style]}>
      <ThemedText tone="text_second">加载失败，点击重试</ThemedText>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  area: { flex: 1, minHeight: 96, alignItems: 'center', justifyContent: 'center' },
});
