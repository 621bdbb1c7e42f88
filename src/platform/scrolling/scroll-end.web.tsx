import { useEffectEvent, useImperativeHandle, useLayoutEffect, useRef, type Ref } from 'react';
import {
  ScrollView,
  type NativeScrollEvent,
  type NativeSyntheticEvent,
  type ScrollViewProps,
} from 'react-native';

import { ScrollPhases } from './scroll-phases';

type ScrollEndViewProps = ScrollViewProps & { ref?: Ref<ScrollView | null> };

/** Adds the drag and momentum events, which react-native-web's ScrollView never fires. */
export function ScrollEndView({
  ref,
  onScrollBeginDrag,
  onScrollEndDrag,
  onMomentumScrollEnd,
  ...props
}: ScrollEndViewProps) {
  const view = useRef<ScrollView>(null);
  useImperativeHandle<ScrollView | null, ScrollView | null>(ref, () => view.current, []);

  const emit = useEffectEvent(
    (phase: 'beginDrag' | 'endDrag' | 'momentumEnd', scroller: HTMLElement, speed: number) => {
      const listener = {
        beginDrag: onScrollBeginDrag,
        endDrag: onScrollEndDrag,
        momentumEnd: onMomentumScrollEnd,
      }[phase];
      listener?.(scrollEvent(scroller, speed, Boolean(props.horizontal)));
    },
  );

  useLayoutEffect(() => {
    const scroller = view.current as unknown as HTMLElement | null;
    if (!scroller) return;
    const phases = new ScrollPhases({
      beginDrag: () => emit('beginDrag', scroller, 0),
      endDrag: (speed) => emit('endDrag', scroller, speed),
      momentumEnd: () => emit('momentumEnd', scroller, 0),
    });
    const listeners = new AbortController();
    const options = { signal: listeners.signal, passive: true };
    const handleTouchEnd = (event: TouchEvent) => {
      if (event.touches.length === 0) phases.release(event.timeStamp);
    };
    scroller.addEventListener('touchstart', () => phases.touch(), options);
    scroller.addEventListener('touchend', handleTouchEnd, options);
    scroller.addEventListener('touchcancel', handleTouchEnd, options);
    scroller.addEventListener('wheel', () => phases.turnWheel(), options);
    scroller.addEventListener(
      'scroll',
      ({ timeStamp }) => phases.scroll(scroller.scrollTop + scroller.scrollLeft, timeStamp),
      options,
    );
    return () => {
      listeners.abort();
      phases.stop();
    };
  }, []);

  return <ScrollView {...props} ref={view} />;
}

function scrollEvent(scroller: HTMLElement, speed: number, horizontal: boolean) {
  const nativeEvent: Partial<NativeScrollEvent> = {
    contentOffset: { x: scroller.scrollLeft, y: scroller.scrollTop },
    contentSize: { width: scroller.scrollWidth, height: scroller.scrollHeight },
    layoutMeasurement: { width: scroller.clientWidth, height: scroller.clientHeight },
    velocity: horizontal ? { x: speed, y: 0 } : { x: 0, y: speed },
  };
  return { nativeEvent } as NativeSyntheticEvent<NativeScrollEvent>;
}
