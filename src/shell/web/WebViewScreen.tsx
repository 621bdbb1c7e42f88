import { StyleSheet } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRouteParams } from '@/platform/navigation/route-params';
import { ScreenHeader } from '@/ui/ScreenHeader';
import { useColors, useTheme } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

import { CrossPlatformWebView } from './CrossPlatformWebView';
import { PageLoading } from './PageLoading';

/** A web page inside the app, below the app's own header. */
export function WebViewScreen() {
  const { url, title } = useRouteParams<'url' | 'title'>();
  const { colorScheme } = useTheme();
  const colors = useColors();
  const { bottom } = useSafeAreaInsets();
  if (!url) return null;
  return (
    <ThemedView style={[styles.fill, { paddingBottom: bottom }]}>
      <ScreenHeader title={title} />
      <CrossPlatformWebView
        source={{ uri: url }}
        style={styles.fill}
        forceColorScheme={colorScheme}
        renderLoading={() => (
          <PageLoading color={colors.brand_color_6} background={colors.bg_container} />
        )}
      />
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  fill: { flex: 1 },
});
