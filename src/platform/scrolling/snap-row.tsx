import {
  Children,
  type ReactNode,
  type Ref,
  useEffectEvent,
  useImperativeHandle,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import {
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollView,
  type StyleProp,
  View,
  type ViewStyle,
} from 'react-native';

import { ScrollEndView } from './scroll-end';
import { snapStyles } from './snap-styles';

/**
 * The row has arrived if it is this close to a stop, in points. Scroll offsets are whole pixels,
 * but the position of a stop can be fractional.
 */
const STOP_TOLERANCE = 1;

export interface SnapRowHandle {
  scrollToStop(stop: number, options?: { animated?: boolean }): void;
}

interface SnapRowProps {
  ref?: Ref<SnapRowHandle>;
  /** Each child is a "stop", to which the row can snap. */
  children: ReactNode;
  /** Distance between the starts of two neighbouring stops. */
  interval: number;
  initialStop?: number;
  /** Padding at both ends. */
  inset?: number;
  scrollEnabled?: boolean;
  /** Called when the user has moved the row and another stop is now the nearest. */
  onMove?: (stop: number) => void;
  /**
   * Called with the initial stop, and each time another stop has become the nearest, also if the
   * app has moved the row.
   */
  onStopVisible?: (stop: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** A horizontal row that snaps to regular stops. It doesn't call `onMove` for `scrollToStop`. */
export function SnapRow({
  ref,
  children,
  interval,
  initialStop = 0,
  inset = 0,
  scrollEnabled = true,
  onMove,
  onStopVisible,
  style,
}: SnapRowProps) {
  const scroller = useRef<ScrollView>(null);
  /**
   * `stop` is the current stop, or the one that the row is scrolling to. `isAutoScrolling` is true
   * at first and after `scrollToStop`, until a scroll animation ends at `stop` or the user drags
   * the row.
   */
  const movement = useRef({ stop: initialStop, isAutoScrolling: true, lastVisible: -1 });
  const snap = snapStyles(inset);
  // `contentOffset` must stay the same: Android scrolls to a new value at once, even during a drag.
  const [firstOffset] = useState({ x: initialStop * interval, y: 0 });

  const scrollToStop = (stop: number, animated: boolean) => {
    Object.assign(movement.current, { stop, isAutoScrolling: true });
    scroller.current?.scrollTo({ x: stop * interval, animated });
  };

  useImperativeHandle(ref, () => ({
    scrollToStop: (stop, { animated = true } = {}) => scrollToStop(stop, animated),
  }));

  // react-native-web ignores `contentOffset`. Scroll in the next frame, because scrolling before
  // the first layout would force the browser to lay out the page twice.
  const scrollToInitialStop = useEffectEvent(() => {
    const { stop } = movement.current;
    if (stop > 0) scroller.current?.scrollTo({ x: stop * interval, animated: false });
  });
  useLayoutEffect(() => {
    const frame = requestAnimationFrame(() => scrollToInitialStop());
    return () => cancelAnimationFrame(frame);
  }, []);

  const reportVisible = (stop: number) => {
    if (movement.current.lastVisible === stop) return;
    movement.current.lastVisible = stop;
    onStopVisible?.(stop);
  };

  /** A scroller loses its position when it is first laid out, shown again or resized. */
  const restorePosition = (width: number) => {
    if (!width) return;
    const { stop } = movement.current;
    reportVisible(stop);
    // The scroller knows the length of its content only from the next frame on.
    requestAnimationFrame(() => {
      if (movement.current.stop === stop) scrollToStop(stop, false);
    });
  };

  const handleScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, layoutMeasurement } = nativeEvent;
    if (!layoutMeasurement.width) return;
    const last = Children.count(children) - 1;
    const stop = Math.min(Math.max(Math.round(contentOffset.x / interval), 0), last);
    reportVisible(stop);
    if (movement.current.isAutoScrolling || movement.current.stop === stop) return;
    movement.current.stop = stop;
    onMove?.(stop);
  };

  return (
    <ScrollEndView
      ref={scroller}
      horizontal
      scrollEnabled={scrollEnabled}
      showsHorizontalScrollIndicator={false}
      snapToInterval={interval}
      decelerationRate="fast"
      overScrollMode="never"
      contentOffset={firstOffset}
      scrollEventThrottle={16}
      onLayout={({ nativeEvent }) => restorePosition(nativeEvent.layout.width)}
      onScroll={handleScroll}
      onScrollBeginDrag={() => {
        movement.current.isAutoScrolling = false;
      }}
      onMomentumScrollEnd={(event) => {
        const { stop, isAutoScrolling } = movement.current;
        if (!isAutoScrolling) return;
        const distance = stop * interval - event.nativeEvent.contentOffset.x;
        // A busy device can end an animated scroll early, even just before the stop.
        if (Math.abs(distance) > STOP_TOLERANCE) scrollToStop(stop, false);
        else movement.current.isAutoScrolling = false;
      }}
      style={[snap.scroller, style]}
      contentContainerStyle={{ paddingHorizontal: inset }}
    >
      {Children.map(children, (child) => (
        <View style={snap.stop}>{child}</View>
      ))}
    </ScrollEndView>
  );
}
