import { type ReactNode, useEffect, useEffectEvent, useRef } from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  ScrollView,
  StyleSheet,
  View,
} from 'react-native';
import type { SharedValue } from 'react-native-reanimated';

import { ThemedView } from '@/ui/ThemedView';

import { type BodyTab, OUTLINE_TAB } from '../body/tabs';
import { ExpandAll, type OutlineArea } from './ExpandAll';
import { createScrollThrottle, readPercentage } from './scroll-progress';

interface ScrollableContainerProps {
  /** How far the article has been read, from 0 to 100. */
  onScrollPercentageChange?: (percentage: number) => void;
  /** Follows the scroller. */
  scrollY: SharedValue<number>;
  /** The recommendations at the end are no part of the article. */
  recommendListHeight?: number;
  scrollEnabled?: boolean;
  swiperIndex: BodyTab;
  expandAll: boolean;
  setExpandAll: (expandAll: boolean) => void;
  outlineArea: SharedValue<OutlineArea>;
  children: ReactNode;
}

/** The one scroller of the article screen. */
export function ScrollableContainer({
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
  const throttleRef = useRef<ReturnType<typeof createScrollThrottle>>(null);

  const report = useEffectEvent((place: Parameters<typeof readPercentage>[0]) => {
    const percentage = readPercentage(place, recommendListHeight);
    if (percentage !== undefined) onScrollPercentageChange?.(percentage);
  });
  useEffect(() => {
    const throttle = createScrollThrottle((place) => report(place));
    throttleRef.current = throttle;
    return throttle.cancel;
  }, []);

  const takeScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, contentSize, layoutMeasurement } = nativeEvent;
    scrollY.set(contentOffset.y);
    throttleRef.current?.take({
      y: contentOffset.y,
      contentHeight: contentSize.height,
      viewportHeight: layoutMeasurement.height,
    });
  };

  return (
    <View style={styles.fill}>
      <ScrollView
        scrollEnabled={scrollEnabled}
        onScroll={takeScroll}
        scrollEventThrottle={16}
        bounces={false}
        overScrollMode="never"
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
