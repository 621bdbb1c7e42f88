import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { tryAgain } from '@/components/loading/try-again';
import { getUserMessage } from '@/services/http/errors';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { ThemedText } from '@/ui/ThemedText';

interface FeedFailureProps {
  error: Error | null;
  onRetry: () => unknown;
  style?: StyleProp<ViewStyle>;
}

/** Shown when a topic's articles, or the next page of them, couldn't be loaded. */
export const FeedFailure = ({ error, onRetry, style }: FeedFailureProps) => (
  <View style={[styles.area, style]}>
    <ThemedText style={styles.title}>加载失败</ThemedText>
    <ThemedText tone="text_second" style={styles.message}>
      {getUserMessage(error) ?? '加载失败，请重试'}
    </ThemedText>
    <Button label="重新加载" variant="outlined" onPress={() => tryAgain(onRetry)} />
  </View>
);

const styles = StyleSheet.create({
  area: { alignItems: 'center', justifyContent: 'center', gap: 8, padding: 24 },
  title: { ...FontWeights.semibold },
  message: { marginBottom: 8, fontSize: 14, lineHeight: 20, textAlign: 'center' },
});
