import { ActivityIndicator, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';

import { LoadFailed } from './LoadFailed';

interface NextPageStateProps {
  query: {
    hasNextPage: boolean;
    isFetchingNextPage: boolean;
    isFetchNextPageError: boolean;
    fetchNextPage: () => unknown;
  };
  /** Said once everything is there. */
  endText?: string;
  style?: StyleProp<ViewStyle>;
}

/** The foot of a list: its next page is on its way, didn't come, or there is none. */
export function NextPageState({ query, endText, style }: NextPageStateProps) {
  const colors = useColors();
  if (query.isFetchingNextPage) {
    return (
      <View style={[styles.foot, style]}>
        <ActivityIndicator size="small" color={colors.brand_color_6} />
      </View>
    );
  }
  if (query.isFetchNextPageError) return <LoadFailed onRetry={query.fetchNextPage} style={style} />;
  if (query.hasNextPage || !endText) return null;
  return (
    <View style={[styles.foot, style]}>
      <ThemedText tone="text_third" style={styles.end}>
        {endText}
      </ThemedText>
    </View>
  );
}

const styles = StyleSheet.create({
  foot: { paddingVertical: 12 },
  end: { fontSize: 13, lineHeight: 20, textAlign: 'center' },
});
