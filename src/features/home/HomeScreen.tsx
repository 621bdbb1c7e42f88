import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { RefreshSpinner } from '@/components/loading/RefreshSpinner';
import { useCanPreload } from '@/components/loading/use-can-preload';
import { useReturnAfterLongAbsence } from '@/components/loading/use-return-after-long-absence';
import { impact } from '@/platform/haptics';
import { CLIPPED } from '@/platform/navigation/modal-screen';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { onAccountLeft } from '@/shell/auth/last-account';
import { useGuideTarget } from '@/shell/guides/FeatureGuideProvider';
import { HOME_GUIDE_STEPS } from '@/shell/guides/guide-steps';
import { ScreenGuide } from '@/shell/guides/ScreenGuide';
import { useActiveTabPress } from '@/shell/use-active-tab-press';
import { hiddenFromScreenReaderIf } from '@/ui/CoveredBySheets';
import { Deferred } from '@/ui/Deferred';
import { useColors } from '@/ui/theme';
import { ThemedView } from '@/ui/ThemedView';

import { HomeFirstPage } from './HomeFirstPage';
import { HomeSecondPage } from './HomeSecondPage';
import { useHomePager } from './use-home-pager';
import { useHomeRefresh } from './use-home-refresh';
import { useReturnFromTab } from './use-return-from-tab';

/** The home tab: a page with the user's new content, and below it a page with recommendations. */
export function HomeScreen() {
  const { top } = useSafeAreaInsets();
  const colors = useColors();
  const [height, setHeight] = useState(0);
  const [hiddenKeys, setHiddenKeys] = useState<ReadonlySet<string>>(new Set());
  /** Incremented to remount the second page, which resets the recommendations. */
  const [secondPageKey, setSecondPageKey] = useState(0);
  const resetsRecommendations = useRef(false);
  /** The first page must be refreshed when the user returns to it. */
  const needsRefresh = useRef(false);
  const dailySection = useGuideTarget('home_daily_section');
  const moreContent = useGuideTarget('home_more_content_button');
  const { isRefreshing, spinnerOffset, refreshHome, hasLoaded } = useHomeRefresh();
  const [hasLeftFirstPage, setLeftFirstPage] = useState(false);
  const hasSecondPage = useCanPreload(hasLoaded) || hasLeftFirstPage;

  const pager = useHomePager({
    onLeave: () => setLeftFirstPage(true),
    onSettle: (page) => {
      if (page !== 0) {
        // The user has stopped the return to the first page, so keep the recommendations.
        resetsRecommendations.current = false;
        return;
      }
      if (resetsRecommendations.current) setSecondPageKey((count) => count + 1);
      if (resetsRecommendations.current || needsRefresh.current) refreshHome({ isManual: false });
      resetsRecommendations.current = false;
      needsRefresh.current = false;
    },
    onRefresh: () => {
      impact('light');
      refreshHome({ isManual: true });
    },
  });
  // The next user may want to see what this one has hidden.
  useEffect(
    () =>
      onAccountLeft(() => {
        setHiddenKeys(new Set());
        setSecondPageKey((count) => count + 1);
      }),
    [],
  );
  const isOnFirstPage = pager.page === 0;
  useTrackPageName(isOnFirstPage ? 'home' : 'recommendation');

  const returnToTop = () => {
    resetsRecommendations.current = true;
    pager.goToPage(0);
  };
  const pressReturnToTop = () => {
    impact('light');
    returnToTop();
  };
  useActiveTabPress(() => {
    if (!isOnFirstPage) return pressReturnToTop();
    impact('light');
    refreshHome({ isManual: true });
  });
  useReturnFromTab(() => {
    if (isOnFirstPage) refreshHome({ isManual: false });
    else needsRefresh.current = true;
  });
  useReturnAfterLongAbsence(() =>
    isOnFirstPage ? refreshHome({ isManual: false }) : returnToTop(),
  );

  const { pullScrollY } = pager;
  const firstPageStyle = useAnimatedStyle(() => ({
    transform: [{ translateY: Math.max(spinnerOffset.get(), -pullScrollY.get()) }],
  }));

  return (
    <ThemedView style={[styles.screen, { paddingTop: top }]}>
      <View
        style={styles.frame}
        onLayout={({ nativeEvent: { layout } }) => {
          // On the web, the height is 0 while another tab of the app is open.
          if (layout.height === 0) return;
          setHeight(layout.height);
          pager.onHeight(layout.height);
        }}
      >
        <Deferred>
          <RefreshSpinner scrollY={pullScrollY} isRefreshing={isRefreshing} />
        </Deferred>
        <Animated.View style={[styles.pages, pager.pagesStyle]}>
          <Animated.View
            {...hiddenFromScreenReaderIf(!isOnFirstPage)}
            style={[styles.pages, { backgroundColor: colors.bg_default }, firstPageStyle]}
          >
            <HomeFirstPage
              isRefreshing={isRefreshing}
              isActive={isOnFirstPage}
              drag={pager.drag}
              spinnerOffset={spinnerOffset}
              onScrollToNextPage={() => {
                console.log('Scroll to second page');
                impact('light');
                pager.goToPage(1);
              }}
              dailySectionRef={dailySection}
              moreContentRef={moreContent}
            />
          </Animated.View>
          {hasSecondPage && height > 0 && (
            <View
              {...hiddenFromScreenReaderIf(isOnFirstPage)}
              // Covers the bottom edge of the first page, which moves down during a refresh.
              style={[styles.second, { top: height, backgroundColor: colors.bg_default }]}
            >
              <HomeSecondPage
                key={secondPageKey}
                pageHeight={height}
                isActive={!isOnFirstPage}
                drag={pager.drag}
                hiddenKeys={hiddenKeys}
                onHide={(contentKey) => setHiddenKeys((before) => new Set(before).add(contentKey))}
                onScrollToFirst={() => {
                  console.log('Scroll to first page');
                  pressReturnToTop();
                }}
              />
            </View>
          )}
        </Animated.View>
      </View>
      <Deferred>
        <ScreenGuide name="home" steps={HOME_GUIDE_STEPS} ready={isOnFirstPage} />
      </Deferred>
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  // Keeps the browser from scrolling to the hidden page when it gets keyboard focus.
  frame: { flex: 1, overflow: 'hidden', ...CLIPPED },
  pages: { flex: 1 },
  second: { position: 'absolute', left: 0, right: 0 },
});
