import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { LoadFailed } from '@/components/loading/LoadFailed';
import { useRefetchIfMissing } from '@/components/loading/use-refetch-if-missing';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

interface ArticleLoadStateProps {
  query: { isFetching: boolean; refetch: () => unknown };
}

/** Full-screen loading or error state of an article. */
export function ArticleLoadState({ query: { isFetching, refetch } }: ArticleLoadStateProps) {
  const colors = useColors();
  useRefetchIfMissing(!isFetching, refetch);
  return (
    <ThemedView style={styles.fill}>
      <ScreenHeader />
      {isFetching ? (
        <View style={[styles.fill, styles.loading]}>
          <ActivityIndicator size="large" color={colors.brand_color_6} />
          <ThemedText style={{ color: colors.text_second }}>加载中...</ThemedText>
        </View>
      ) : (
        <LoadFailed onRetry={refetch} />
      )}
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
  loading: { alignItems: 'center', justifyContent: 'center', gap: 8 },
});
