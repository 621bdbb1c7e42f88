import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import Animated, { useAnimatedStyle } from 'react-native-reanimated';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { RefreshSpinner } from '@/components/loading/RefreshSpinner';
import { useLongAbsence } from '@/components/loading/use-long-absence';
import { useSpareTime } from '@/components/loading/use-spare-time';
import { impact } from '@/platform/haptics';
import { UNSCROLLED } from '@/platform/navigation/modal-screen';
import { useTrackPageName } from '@/shell/analytics/use-track-page-name';
import { onAccountLeft } from '@/shell/auth/last-account';
import { useGuideTarget } from '@/shell/guides/FeatureGuideProvider';
import { HOME_GUIDE_STEPS } from '@/shell/guides/guide-steps';
import { ScreenGuide } from '@/shell/guides/ScreenGuide';
import { useSecondPress } from '@/shell/use-second-press';
import { Afterwards } from '@/ui/Afterwards';
import { hiddenIf } from '@/ui/BeneathSheets';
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
  const [hidden, setHidden] = useState<ReadonlySet<string>>(new Set());
  /** Key of the second page. Incremented to reset the recommendations. */
  const [visit, setVisit] = useState(0);
  const startsAnew = useRef(false);
  /** The first page must be refreshed when the user returns to it. */
  const isDue = useRef(false);
  const dailySection = useGuideTarget('home_daily_section');
  const moreContent = useGuideTarget('home_more_content_button');
  const { isRefreshing, band, refreshHome, hasLoaded } = useHomeRefresh();
  const [topRequests, setTopRequests] = useState(0);
  const [isTurned, setTurned] = useState(false);
  const hasSecondPage = useSpareTime(hasLoaded) || isTurned;

  const pager = useHomePager({
    onLeave: () => setTurned(true),
    onRest: (page) => {
      if (page !== 0) {
        // The user has stopped the page change and stays here, so keep the recommendations.
        startsAnew.current = false;
        return;
      }
      if (startsAnew.current) setVisit((count) => count + 1);
      if (startsAnew.current || isDue.current) void refreshHome({ isAskedFor: false });
      startsAnew.current = false;
      isDue.current = false;
    },
    onRefresh: () => {
      impact('light');
      void refreshHome({ isAskedFor: true });
    },
  });
  // The next user may want to see what this one has hidden.
  useEffect(
    () =>
      onAccountLeft(() => {
        setHidden(new Set());
        setVisit((count) => count + 1);
      }),
    [],
  );
  const isFirst = pager.page === 0;
  useTrackPageName(isFirst ? 'home' : 'recommendation');

  const startAnew = () => {
    startsAnew.current = true;
    pager.turnTo(0);
  };
  const pressStartAnew = () => {
    impact('light');
    startAnew();
  };
  useSecondPress(() => {
    if (!isFirst) return pressStartAnew();
    impact('light');
    // Scroll to the top even if there is no network for a refresh.
    setTopRequests((count) => count + 1);
    void refreshHome({ isAskedFor: true });
  });
  useReturnFromTab(() => {
    if (isFirst) void refreshHome({ isAskedFor: false });
    else isDue.current = true;
  });
  useLongAbsence(() => (isFirst ? void refreshHome({ isAskedFor: false }) : startAnew()));

  const { pull, pullScrollY } = pager;
  const aside = useAnimatedStyle(() => ({
    transform: [{ translateY: Math.max(band.get(), pull.get()) }],
  }));

  return (
    <ThemedView style={[styles.screen, { paddingTop: top }]}>
      <View
        style={styles.frame}
        onLayout={({ nativeEvent: { layout } }) => {
          // In the browser a hidden tab has height 0.
          if (layout.height === 0) return;
          setHeight(layout.height);
          pager.onHeight(layout.height);
        }}
      >
        <Afterwards>
          <RefreshSpinner scrollY={pullScrollY} isRefreshing={isRefreshing} />
        </Afterwards>
        <Animated.View style={[styles.pages, pager.pagesStyle]}>
          <Animated.View
            {...hiddenIf(!isFirst)}
            style={[styles.pages, { backgroundColor: colors.bg_default }, aside]}
          >
            <HomeFirstPage
              isRefreshing={isRefreshing}
              topRequests={topRequests}
              isActive={isFirst}
              drag={pager.drag}
              band={band}
              onScrollToNextPage={() => {
                console.log('Scroll to second page');
                impact('light');
                pager.turnTo(1);
              }}
              dailySectionRef={dailySection}
              moreContentRef={moreContent}
            />
          </Animated.View>
          {hasSecondPage && height > 0 && (
            <View
              {...hiddenIf(isFirst)}
              // On top of the first page, whose bottom edge moves down during a refresh.
              style={[styles.second, { top: height, backgroundColor: colors.bg_default }]}
            >
              <HomeSecondPage
                key={visit}
                pageHeight={height}
                isActive={!isFirst}
                drag={pager.drag}
                hidden={hidden}
                onHide={(content) => setHidden((before) => new Set(before).add(content))}
                onScrollToFirst={() => {
                  console.log('Scroll to first page');
                  pressStartAnew();
                }}
              />
            </View>
          )}
        </Animated.View>
      </View>
      <Afterwards>
        <ScreenGuide name="home" steps={HOME_GUIDE_STEPS} ready={isFirst} />
      </Afterwards>
    </ThemedView>
  );
}

const styles = StyleSheet.create({
  screen: { flex: 1 },
  // Keeps the browser from scrolling to the hidden page when it gets keyboard focus.
  frame: { flex: 1, overflow: 'hidden', ...UNSCROLLED },
  pages: { flex: 1 },
  second: { position: 'absolute', left: 0, right: 0 },
});
