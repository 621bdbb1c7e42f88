import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { RefreshSpinner } from '@/components/loading/RefreshSpinner';
import { UNSCROLLED } from '@/platform/navigation/modal-screen';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

import { HomeFirstPage } from './HomeFirstPage';
import { useHomePager } from './use-home-pager';
import { useHomeRefresh } from './use-home-refresh';

/** The home tab: what is new for the reader, and below it what else is worth reading. */
export function HomeScreen() {
  const { top } = useSafeAreaInsets();
  const colors = useColors();
  const { isRefreshing, band, refreshHome } = useHomeRefresh();
  const pager = useHomePager({
    onLeave: () => {},
    onRest: () => {},
    onRefresh: () => void refreshHome({ isAskedFor: true }),
  });
  const { pull, pullScrollY } = pager;
  const aside = useAnimatedStyle(() => ({
    transform: [{ translateY: Math.max(band.get(), pull.get()) }],
  }));

  return (
    <ThemedView style={[styles.screen, { paddingTop: top }]}>
      <View style={styles.frame}>
        <RefreshSpinner scrollY={pullScrollY} isRefreshing={isRefreshing} />
        <Animated.View style={[styles.pages, pager.pagesStyle]}>
          <Animated.View style={[styles.pages, { backgroundColor: colors.bg_default }, aside]}>
            <HomeFirstPage
              isRefreshing={isRefreshing}
              isActive={pager.page === 0}
              drag={pager.drag}
            />
          </Animated.View>
        </Animated.View>
      </View>
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  // The keyboard's focus must not turn the pages.
  frame: { flex: 1, overflow: 'hidden', ...UNSCROLLED },
  pages: { flex: 1 },
});
