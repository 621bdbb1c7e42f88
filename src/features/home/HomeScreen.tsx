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

/** The home tab: what is new for the reader, and below it what else is worth reading. */
export function HomeScreen() {
  const { top } = useSafeAreaInsets();
  const colors = useColors();
  const [height, setHeight] = useState(0);
  const [hidden, setHidden] = useState<ReadonlySet<string>>(new Set());
  /** Each visit to the second page that ends at the top of the first is followed by a new one. */
  const [visit, setVisit] = useState(0);
  const startsAnew = useRef(false);
  /** The first page is to be refreshed when the reader gets there. */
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
        // The reader has held the page on its way.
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
  // What one account has hidden, the next may want to see.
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
    // Also where there is nothing to refresh from.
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
          // A hidden tab has no size in a browser.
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
              // Over the foot of the first page, which hangs down here while it is refreshed.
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
  // The keyboard's focus must not turn the pages.
  frame: { flex: 1, overflow: 'hidden', ...UNSCROLLED },
  pages: { flex: 1 },
  second: { position: 'absolute', left: 0, right: 0 },
});
