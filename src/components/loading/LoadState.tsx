import { ActivityIndicator, StyleSheet, type StyleProp, type ViewStyle } from 'react-native';

import { useColors } from '@/ui/theme';

import { LoadFailed } from './LoadFailed';
import { useRefetchIfMissing } from './use-refetch-if-missing';

interface LoadStateProps {
  query: { isFetching: boolean; refetch: () => unknown };
  style?: StyleProp<ViewStyle>;
}

/**
 * Shown while a query has no data: a spinner while it is fetching, otherwise a retry button. An
 * offline query is paused, neither fetching nor failed, and also gets the retry button.
 */
export function LoadState({ query: { isFetching, refetch }, style }: LoadStateProps) {
  const colors = useColors();
  useRefetchIfMissing(!isFetching, refetch);
  if (!isFetching) return <LoadFailed onRetry={refetch} style={style} />;
  return (
    <ActivityIndicator size="large" color={colors.brand_color_6} style={[styles.area, style]} />
  );
}

const styles = StyleSheet.create({ area: { flex: 1, minHeight: 96 } });
