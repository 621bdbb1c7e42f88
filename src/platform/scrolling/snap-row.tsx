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

/** Scrollers rest at whole pixels, stops need not. */
const ROUNDING = 1;

export interface SnapRowHandle {
  scrollToStop(stop: number, options?: { animated?: boolean }): void;
}

interface SnapRowProps {
  ref?: Ref<SnapRowHandle>;
  /** One child is one stop. */
  children: ReactNode;
  /** From the start of one stop to that of the next. */
  interval: number;
  initialStop?: number;
  /** Free space at both ends. */
  inset?: number;
  scrollEnabled?: boolean;
  /** The reader has moved the row, and this stop is now the nearest. */
  onMove?: (stop: number) => void;
  /** Told of each stop that comes into view, whoever moved the row. */
  onSee?: (stop: number) => void;
  style?: StyleProp<ViewStyle>;
}

/** A row that rests at regular stops. It never tells of a movement that it was sent on. */
export function SnapRow({
  ref,
  children,
  interval,
  initialStop = 0,
  inset = 0,
  scrollEnabled = true,
  onMove,
  onSee,
  style,
}: SnapRowProps) {
  const scroller = useRef<ScrollView>(null);
  /** Where it rests, or is on its way to; `isSent` until it is there or the reader takes over. */
  const place = useRef({ stop: initialStop, isSent: true, seen: -1 });
  const snap = snapStyles(inset);
  // Android scrolls to a new one at once, also under the reader's finger.
  const [firstOffset] = useState({ x: initialStop * interval, y: 0 });

  const scrollToStop = (stop: number, animated: boolean) => {
    Object.assign(place.current, { stop, isSent: true });
    scroller.current?.scrollTo({ x: stop * interval, animated });
  };

  useImperativeHandle(ref, () => ({
    scrollToStop: (stop, { animated = true } = {}) => scrollToStop(stop, animated),
  }));

  // A browser knows no first offset. Told before the page is laid out, it would do that twice.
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
    onSee?.(stop);
  };

  /** Newly laid out, shown again or of another width, a scroller has lost its place. */
  const keepPlace = (width: number) => {
    if (!width) return;
    const { stop } = place.current;
    see(stop);
    // Before the next frame the scroller doesn't know how long its content is.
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
        // A busy device gives up on the way, also just before the end.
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
