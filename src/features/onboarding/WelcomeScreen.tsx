import { useRouter } from 'expo-router';
import { useRef, useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { useRedirectWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { Pager, type PagerHandle } from '@/platform/scrolling/pager';
import { useAnalytics } from '@/shell/analytics/analytics';
import { Button } from '@/ui/Button';
import { FontWeights } from '@/ui/colors';
import { useColors } from '@/ui/theme';
import { ThemedText } from '@/ui/ThemedText';
import { ThemedView } from '@/ui/ThemedView';

import { COLUMN_WIDTH } from './column';
import { GUIDE_PAGES } from './guide-pages';
import { GuideVideo } from './GuideVideo';
import { PageDots } from './PageDots';
import { useStepEvents } from './use-step-events';

const VIDEO_TOP = 213;
/** Height that the screen needs above and below the video. */
const HEIGHT_WITHOUT_VIDEO = 309;
/** In milliseconds: a few frames, until Android has removed the native pager. */
const PAGER_UNMOUNT_DELAY = 80;

/** Introduces the app on four pages, in sync with a video. */
export function WelcomeScreen() {
  useStepEvents('promotion');
  const { capture } = useAnalytics();
  const colors = useColors();
  const router = useRouter();
  const window = useWindowDimensions();
  const { top, bottom } = useSafeAreaInsets();

  const pager = useRef<PagerHandle>(null);
  const position = useRef(0);
  const [page, setPage] = useState(0);
  /** The page that is mostly visible, also while the pager moves. */
  const [shownPage, setShownPage] = useState(0);

  const goToPage = (next: number) => {
    setPage(next);
    pager.current?.goToPage(next);
  };

  const followVideo = (next: number) => {
    const isMoving = Math.abs(position.current - page) > 0.01;
    if (!isMoving) goToPage(next);
  };

  const start = () => {
    capture('onboarding_promotion_clicked');
    router.replace('/(onboarding)/interests');
  };
  // Unmount the pager first: react-native-pager-view crashes on Android if it is still moving when
  // its screen leaves the stack.
  const [isLeaving, setLeaving] = useState(false);
  useRedirectWhenFocused(isLeaving, start, PAGER_UNMOUNT_DELAY);

  const width = Math.min(window.width, COLUMN_WIDTH);
  const videoHeight = Math.max(
    0,
    Math.min((width * 400) / 375, window.height - top - bottom - HEIGHT_WITHOUT_VIDEO),
  );
  // For lines that cover the top and bottom of the video, where the edge of its frame would show.
  const edgeStyle = [styles.edge, { backgroundColor: colors.bg_default }];
  const pages = GUIDE_PAGES.map(({ title, accent, subtitle }) => (
    <View key={title} style={[styles.page, { paddingTop: top + 66 }]}>
      <ThemedText accessibilityRole="header" style={styles.title}>
        {title}
        <ThemedText tone="brand_color_5" style={styles.title}>
          {accent}
        </ThemedText>
      </ThemedText>
      <View accessible style={styles.clauses}>
        {subtitle.split(AFTER_COMMA).map((clause) => (
          <ThemedText tone="text_second" key={clause} style={styles.subtitle}>
            {clause}
          </ThemedText>
        ))}
      </View>
    </View>
  ));

  return (
    <ThemedView style={styles.screen}>
      <View style={{ flex: 1, width }}>
        {isLeaving ? (
          pages[shownPage]
        ) : (
          <Pager
            ref={pager}
            onPageChange={setPage}
            onScroll={(offset) => {
              position.current = offset;
              setShownPage(Math.round(offset));
            }}
          >
            {pages}
          </Pager>
        )}
        <View style={[styles.dots, { top: top + 24 }]}>
          <PageDots count={GUIDE_PAGES.length} current={shownPage} onPress={goToPage} />
        </View>
        <ThemedView
          accessible={false}
          style={[styles.video, { top: top + VIDEO_TOP, height: videoHeight }]}
        >
          <GuideVideo page={page} onReachPage={followVideo} />
          <View style={[edgeStyle, { top: 0 }]} />
          <View style={[edgeStyle, { bottom: 0 }]} />
        </ThemedView>
        <View style={[styles.button, { bottom: bottom + 24 }]}>
          <Button
            variant="gradient"
            size="large"
            label="开始探索"
            onPress={() => setLeaving(true)}
          />
        </View>
      </View>
    </ThemedView>
  );
}

/** Breaks long lines after a comma, not in the middle of a word. */
const AFTER_COMMA = /(?<=，)/;

const styles = StyleSheet.create({
  screen: { flex: 1, alignItems: 'center' },
  page: { flex: 1, paddingHorizontal: 24, gap: 12 },
  title: { ...FontWeights.semibold, fontSize: 28, lineHeight: 40, textAlign: 'center' },
  clauses: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'center' },
  subtitle: {
    ...FontWeights.medium,
    fontSize: 18,
    lineHeight: 26,
    letterSpacing: 2.16,
    textAlign: 'center',
  },
  dots: { position: 'absolute', alignSelf: 'center' },
  video: { position: 'absolute', width: '100%', overflow: 'hidden', pointerEvents: 'none' },
  edge: { position: 'absolute', left: 0, right: 0, height: 1 },
  button: { position: 'absolute', left: 24, right: 24 },
});
