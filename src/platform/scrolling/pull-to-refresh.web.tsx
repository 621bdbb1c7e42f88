import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { watchEdgeDrags } from './edge-gesture';
import { REFRESH_DISTANCE, usePullRefresh, type PullToRefreshProps } from './pull-refresh';

/** A pull moves the list by this part of the drag distance. */
const PULL_RATIO = 0.5;
/** Distance of the spinning indicator from the list's top, in pixels. */
const INDICATOR_TOP = 20;

/** The `refreshControl` of any list, for touch, mouse and wheel. */
export function PullToRefresh({ onRefresh, onPull, style, children }: PullToRefreshProps) {
  const frame = useRef<View>(null);
  const [pullDistance, setPullDistance] = useState(0);
  const { refreshing, refresh } = usePullRefresh(onRefresh);

  const showPull = useEffectEvent((distance: number) => (onPull ?? setPullDistance)(distance));
  const endPull = useEffectEvent((distance: number) => {
    showPull(0);
    if (distance <= REFRESH_DISTANCE) return;
    if (onPull) void onRefresh();
    else if (!refreshing) void refresh();
  });

  useLayoutEffect(() => {
    const scroller = (frame.current as unknown as HTMLElement).firstElementChild as HTMLElement;
    return watchEdgeDrags(
      scroller,
      () => ({ atTop: scroller.scrollTop <= 0, atEnd: false }),
      {
        onStart: () => {},
        onMove: (distance) => showPull(distance * PULL_RATIO),
        onEnd: (distance) => endPull(distance * PULL_RATIO),
      },
      true,
    );
  }, []);

  const progress = refreshing ? 1 : Math.min(pullDistance / REFRESH_DISTANCE, 1.2);
  return (
    <View ref={frame} style={[styles.frame, style]}>
      {children}
      {progress > 0 && (
        <View
          style={[
            styles.badge,
            { opacity: progress, transform: [{ translateY: (progress - 1) * 2 * INDICATOR_TOP }] },
          ]}
        >
          <ActivityIndicator size="small" animating={refreshing} hidesWhenStopped={false} />
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  frame: { flexGrow: 1, flexShrink: 1, overflow: 'hidden' },
  badge: {
    position: 'absolute',
    top: INDICATOR_TOP,
    alignSelf: 'center',
    padding: 8,
    borderRadius: 20,
    backgroundColor: 'white',
    boxShadow: '0 1px 6px rgba(0, 0, 0, 0.25)',
    pointerEvents: 'none',
  },
});
