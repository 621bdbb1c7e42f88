import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { LoadFailed } from './LoadFailed';

interface NextPageStateProps {
  query: {
    hasNextPage: boolean;
    isFetching: boolean;
    isFetchingNextPage: boolean;
    isFetchNextPageError: boolean;
    fetchNextPage: () => unknown;
  };
  /** Shown while the next page is loading. */
  loadingText?: string;
  /** Shown while there is another page to scroll to. */
  moreText?: string;
  /** Shown after the last page. */
  endText?: string;
  style?: StyleProp<ViewStyle>;
}

/** The end of a paged list: a spinner, a retry button or a text. */
export function NextPageState({
  query,
  loadingText,
  moreText,
  endText,
  style,
}: NextPageStateProps) {
  const colors = useColors();
  // The next page waits for a refetch. Without a text, the list would seem to end here.
  const isWaiting = query.hasNextPage && query.isFetching && !moreText;
  if (query.isFetchingNextPage || isWaiting) {
    return (
      <View style={[styles.foot, style]}>
        <ActivityIndicator size="small" color={colors.brand_color_6} />
        {!!loadingText && (
          <ThemedText tone="text_third" style={styles.text}>
            {loadingText}
          </ThemedText>
        )}
      </View>
    );
  }
  if (query.isFetchNextPageError) return <LoadFailed onRetry={query.fetchNextPage} style={style} />;
  const text = query.hasNextPage ? moreText : endText;
  if (!text) return null;
  return (
    <View style={[styles.foot, style]}>
      <ThemedText tone="text_third" style={styles.text}>
        {text}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  foot: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 8,
    paddingVertical: 12,
  },
  text: { fontSize: 13, lineHeight: 20 },
});
