import { type ReactNode, type Ref, useEffect, useImperativeHandle, useRef, useState } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { type BodyTab, OUTLINE_TAB } from '@/features/reader/body/protocol';
import { HIDDEN_SCROLLBAR } from '@/platform/scrolling/scrollbar-style';
import { ThemedView } from '@/ui/ThemedView';
import { useStableCallback } from '@/ui/use-stable-callback';

import { ExpandAll, type OutlineArea } from './ExpandAll';
import { createScrollThrottle, readPercentage, type ScrollMetrics } from './scroll-progress';
import { useTopBarHeight } from './use-header-top-inset';

export interface ScrollableContainerHandle {
  /** Scrolls up until `y` is right below the top bar. Never scrolls down. */
  scrollBackTo(y: number): void;
  /** Keeps the visible text in place after the text at `top` has grown by the factor `growth`. */
  followText(top: number, growth: number): void;
}

interface ScrollableContainerProps {
  ref?: Ref<ScrollableContainerHandle>;
  /** Called with the reading progress, from 0 to 100. */
  onScrollPercentageChange?: (percentage: number) => void;
  /** Receives the scroll offset. */
  scrollY: SharedValue<number>;
  /** Height of the recommendations at the end, which don't count for the reading progress. */
  recommendListHeight?: number;
  scrollEnabled?: boolean;
  swiperIndex: BodyTab;
  expandAll: boolean;
  setExpandAll: (expandAll: boolean) => void;
  outlineArea: SharedValue<OutlineArea>;
  children: ReactNode;
}

/** Scrolls the whole article, because the web view in it doesn't scroll by itself. */
export function ScrollableContainer({
  ref,
  onScrollPercentageChange,
  scrollY,
  recommendListHeight = 0,
  scrollEnabled = true,
  swiperIndex,
  expandAll,
  setExpandAll,
  outlineArea,
  children,
}: ScrollableContainerProps) {
  const scrollerRef = useRef<ScrollView>(null);
  const offsetRef = useRef(0);
  const topBarHeight = useTopBarHeight();
  useImperativeHandle(ref, () => ({
    scrollBackTo(y) {
      const offset = Math.max(0, y - topBarHeight);
      if (offset < offsetRef.current) scrollerRef.current?.scrollTo({ y: offset, animated: false });
    },
    followText(top, growth) {
      const readHeight = offsetRef.current + topBarHeight - top;
      if (readHeight <= 0) return;
      offsetRef.current += readHeight * (growth - 1);
      scrollerRef.current?.scrollTo({ y: offsetRef.current, animated: false });
    },
  }));

  const report = useStableCallback((metrics: ScrollMetrics) => {
    const percentage = readPercentage(metrics, recommendListHeight);
    if (percentage !== undefined) onScrollPercentageChange?.(percentage);
  });
  const [throttle] = useState(() => createScrollThrottle(report));
  useEffect(() => throttle.cancel, [throttle]);

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    scrollY.set(contentOffset.y);
    offsetRef.current = contentOffset.y;
    throttle.schedule({
      y: contentOffset.y,
      contentHeight: contentSize.height,
      viewportHeight: layoutMeasurement.height,
    });
  };

  return (
    <View style={styles.fill}>
      <ScrollView
        ref={scrollerRef}
        scrollEnabled={scrollEnabled}
        onScroll={handleScroll}
        scrollEventThrottle={16}
        bounces={false}
        overScrollMode="never"
        style={HIDDEN_SCROLLBAR}
      >
        <ThemedView>{children}</ThemedView>
      </ScrollView>
      {swiperIndex === OUTLINE_TAB && (
        <ExpandAll
          expandAll={expandAll}
          onClick={() => setExpandAll(!expandAll)}
          scrollY={scrollY}
          outlineArea={outlineArea}
        />
      )}
    </View>
  );
}

const styles = StyleSheet.create({ fill: { flex: 1 } });
