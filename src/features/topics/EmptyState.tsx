import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { EmptyStateImage } from '@/components/EmptyStateImage';
import { ThemedText } from '@/ui/ThemedText';

interface EmptyStateProps {
  message?: string;
  style?: StyleProp<ViewStyle>;
}

export function EmptyState({ message = '暂无内容', style }: EmptyStateProps) {
  return (
    <View style={[styles.area, style]}>
      <EmptyStateImage style={styles.picture} />
      <ThemedText tone="text_second" style={styles.message}>
        {message}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  area: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: 12, padding: 24 },
  picture: { width: 140, height: 120 },
  message: { fontSize: 14, lineHeight: 20 },
});
