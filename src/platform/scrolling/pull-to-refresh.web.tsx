import { useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';

import { swallowClick } from './mouse-drag';
import { usePullRefresh, type PullToRefreshProps } from './pull-refresh';
import { REFRESH_DISTANCE, PullGesture, WHEEL_IDLE_TIME } from './pull-gesture';

/** Distance of the spinning indicator from the list's top, in pixels. */
const INDICATOR_TOP = 20;

/** The `refreshControl` of any list, for touch, mouse and wheel. */
export function PullToRefresh({ onRefresh, onPull, style, children }: PullToRefreshProps) {
  const frame = useRef<View>(null);
  const [pullDistance, setPullDistance] = useState(0);
  const { refreshing, refresh } = usePullRefresh(onRefresh);

  const showPull = useEffectEvent((distance: number) => (onPull ?? setPullDistance)(distance));
  const endPull = useEffectEvent((isLongEnough: boolean) => {
    showPull(0);
    if (!isLongEnough) return;
    if (onPull) void onRefresh();
    else if (!refreshing) void refresh();
  });

  useLayoutEffect(() => {
    const scroller = (frame.current as unknown as HTMLElement | null)?.firstElementChild;
    return scroller ? watchPulls(scroller as HTMLElement, showPull, endPull) : undefined;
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

function watchPulls(
  scroller: HTMLElement,
  onPull: (distance: number) => void,
  onRelease: (isLongEnough: boolean) => void,
): () => void {
  const gesture = new PullGesture();
  const listeners = new AbortController();
  const { signal } = listeners;
  let mouseListeners = new AbortController();
  let wheelTimer: ReturnType<typeof setTimeout> | undefined;
  let isPulled = false;

  const isAtTop = () => scroller.scrollTop <= 0;

  function handleMove(event: Event, isPull: boolean) {
    if (!isPull) return;
    if (event.cancelable) event.preventDefault();
    // react-native-web cancels the press under the finger when it gets a "scroll" event.
    if (!isPulled) scroller.dispatchEvent(new Event('scroll'));
    isPulled = true;
    onPull(gesture.distance);
  }

  function end() {
    const isLongEnough = gesture.release();
    if (isPulled) onRelease(isLongEnough);
    isPulled = false;
  }

  function pressMouse(down: PointerEvent) {
    if (down.pointerType !== 'mouse' || down.button !== 0) return;
    mouseListeners.abort();
    mouseListeners = new AbortController();
    gesture.start(down.clientX, down.clientY);
    const release = () => {
      mouseListeners.abort();
      if (isPulled) swallowClick(scroller);
      end();
    };
    const whilePressed = { signal: mouseListeners.signal };
    const move = (event: PointerEvent) =>
      handleMove(event, gesture.move(event.clientX, event.clientY, isAtTop()));
    window.addEventListener('pointermove', move, whilePressed);
    window.addEventListener('pointerup', release, whilePressed);
    window.addEventListener('pointercancel', release, whilePressed);
  }

  const onTouch = (type: 'touchstart' | 'touchmove', listener: (event: TouchEvent) => void) =>
    scroller.addEventListener(type, listener, { signal, passive: false });

  onTouch('touchstart', ({ touches: [finger] }) => {
    if (finger) gesture.start(finger.clientX, finger.clientY);
  });
  onTouch('touchmove', (event) => {
    const [finger] = event.touches;
    if (finger) handleMove(event, gesture.move(finger.clientX, finger.clientY, isAtTop()));
  });
  scroller.addEventListener('touchend', end, { signal });
  scroller.addEventListener('touchcancel', end, { signal });
  scroller.addEventListener('pointerdown', pressMouse, { signal });
  scroller.addEventListener(
    'wheel',
    (event) => {
      if (!gesture.turnWheel(event.deltaY, isAtTop(), event.timeStamp)) return;
      handleMove(event, true);
      clearTimeout(wheelTimer);
      wheelTimer = setTimeout(end, WHEEL_IDLE_TIME);
    },
    { signal, passive: false },
  );
  // Otherwise the browser would reload the page, by its own pull to refresh.
  scroller.style.overscrollBehaviorY = 'contain';

  return () => {
    listeners.abort();
    mouseListeners.abort();
    clearTimeout(wheelTimer);
  };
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
