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

/** A scroller stops at whole pixels, while the position of a stop can be fractional. */
const ROUNDING = 1;

export interface SnapRowHandle {
  scrollToStop(stop: number, options?: { animated?: boolean }): void;
}

interface SnapRowProps {
  ref?: Ref<SnapRowHandle>;
  /** Each child is a stop. */
  children: ReactNode;
  /** Distance between the starts of two neighbouring stops. */
  interval: number;
  initialStop?: number;
  /** Padding at both ends. */
  inset?: number;
  scrollEnabled?: boolean;
  /** Called when the user has moved the row and another stop is now the nearest. */
  onMove?: (stop: number) => void;
  /** Called for each stop that comes into view, also if the app has moved the row. */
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
   * The current stop, or the one that the row is scrolling to. `isSent` is true while the app is
   * scrolling it, until it arrives or the user drags the row.
   */
  const place = useRef({ stop: initialStop, isSent: true, seen: -1 });
  const snap = snapStyles(inset);
  // `contentOffset` must stay the same: Android scrolls to a new value at once, even during a drag.
  const [firstOffset] = useState({ x: initialStop * interval, y: 0 });

  const scrollToStop = (stop: number, animated: boolean) => {
    Object.assign(place.current, { stop, isSent: true });
    scroller.current?.scrollTo({ x: stop * interval, animated });
  };

  useImperativeHandle(ref, () => ({
    scrollToStop: (stop, { animated = true } = {}) => scrollToStop(stop, animated),
  }));

  // react-native-web ignores `contentOffset`. Scroll in the next frame, because scrolling before
  // the first layout would force the browser to lay out the page twice.
  const begin = useEffectEvent(() => {
    const { stop } = place.current;
    if (stop > 0) scroller.current?.scrollTo({ x: stop * interval, animated: false });
  });
  useLayoutEffect(() => {
    const frame = requestAnimationFrame(() => begin());
    return () => cancelAnimationFrame(frame);
  }, []);

  const see = (stop: number) => {
    if (place.current.seen === stop) return;
    place.current.seen = stop;
    onStopVisible?.(stop);
  };

  /** A scroller loses its position when it is first laid out, shown again or resized. */
  const keepPlace = (width: number) => {
    if (!width) return;
    const { stop } = place.current;
    see(stop);
    // The scroller knows the length of its content only from the next frame on.
    requestAnimationFrame(() => {
      if (place.current.stop === stop) scrollToStop(stop, false);
    });
  };

  const follow = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    const { contentOffset, layoutMeasurement } = nativeEvent;
    if (!layoutMeasurement.width) return;
    const last = Children.count(children) - 1;
    const stop = Math.min(Math.max(Math.round(contentOffset.x / interval), 0), last);
    see(stop);
    if (place.current.isSent || place.current.stop === stop) return;
    place.current.stop = stop;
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
      onLayout={({ nativeEvent }) => keepPlace(nativeEvent.layout.width)}
      onScroll={follow}
      onScrollBeginDrag={() => {
        place.current.isSent = false;
      }}
      onMomentumScrollEnd={(event) => {
        const { stop, isSent } = place.current;
        if (!isSent) return;
        const way = stop * interval - event.nativeEvent.contentOffset.x;
        // A busy device can end an animated scroll early, even just before the stop.
        if (Math.abs(way) > ROUNDING) scrollToStop(stop, false);
        else place.current.isSent = false;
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
