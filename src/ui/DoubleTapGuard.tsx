import { useEffect, useState } from 'react';
import { type GestureResponderEvent, StyleSheet, View } from 'react-native';
import { create } from 'zustand';

import { DOUBLE_TAP } from '@/platform/double-tap';

/**
 * A practically invisible background for views that block touches. On Android,
 * react-native-gesture-handler lets gestures pass through views without a background.
 */
export const TOUCH_BLOCKING_BACKGROUND = 'rgba(0, 0, 0, 0.004)';

function Shield() {
  const [isBlocking, setBlocking] = useState(true);
  useEffect(() => {
    const timer = setTimeout(() => setBlocking(false), DOUBLE_TAP);
    return () => clearTimeout(timer);
  }, []);
  return isBlocking && <View testID="tap-shield" style={styles.shield} />;
}

/** How many times `blockSecondTap` has been called. */
const useBlockCount = create(() => 0);

/**
 * Blocks touches for the length of a double tap. Call it when a tap changes what is under the
 * user's finger.
 */
export const blockSecondTap = () => useBlockCount.setState((count) => count + 1, true);

/**
 * Wraps the handler of a button that removes itself, so that the second tap of a double tap doesn't
 * press what appears in its place.
 */
export const blockingSecondTap = (onPress: () => void) => () => {
  onPress();
  blockSecondTap();
};

/** Both taps of a double tap hit the same place, give or take this distance in points. */
const SAME_PLACE = 30;
/** Maximum time between the ends of both taps, in milliseconds. `DOUBLE_TAP` is the pause. */
const BETWEEN_ENDS = DOUBLE_TAP + 100;

/** The last tap on an entry of a strip. */
let lastTap: { id?: string | number; x: number; time: number } = { x: NaN, time: 0 };

/**
 * Wraps the handler of an entry in a strip that scrolls to the tapped entry, so that the second tap
 * of a double tap doesn't press the neighbour that has moved under the finger. Unlike
 * `blockingSecondTap`, it blocks neither swipes nor taps elsewhere: users go through a strip quickly.
 */
export const stripTap =
  (id: string | number, onPress: () => void) =>
  ({ nativeEvent, timeStamp }: GestureResponderEvent) => {
    // Keyboards and screen readers send no position, or 0. In browsers, key presses even come
    // without `nativeEvent`.
    const x = nativeEvent?.pageX || NaN;
    // The time of the touch, because a slow phone handles it late. Browsers only have `timeStamp`.
    const time = nativeEvent?.timestamp || timeStamp;
    const isDoubleTap = time - lastTap.time < BETWEEN_ENDS && Math.abs(x - lastTap.x) < SAME_PLACE;
    if (isDoubleTap && id !== lastTap.id) return;
    lastTap = { id, x, time };
    onPress();
  };

/**
 * Blocks the second tap of a double tap. Without it, the first tap opens a window and the second
 * one presses something in that window, or closes it again. Blocks for a moment when it mounts and
 * after every `blockSecondTap()`.
 */
export function DoubleTapGuard() {
  return <Shield key={useBlockCount()} />;
}

/**
 * The `DoubleTapGuard` for the app's screens and sheets. Render it once, on top of everything that
 * floats over them. It blocks nothing before the first `blockSecondTap()`, so that the user can tap
 * as soon as the app has started.
 */
export function PageDoubleTapGuard() {
  return useBlockCount() > 0 && <DoubleTapGuard />;
}

/**
 * Blocks touches on the page when a window on top of it closes, so that the second tap of a double
 * tap doesn't reach the page.
 */
export function useBlockSecondTapOnClose(open: boolean): void {
  useEffect(() => (open ? blockSecondTap : undefined), [open]);
}

const styles = StyleSheet.create({
  shield: {
    ...StyleSheet.absoluteFill,
    zIndex: 9999,
    backgroundColor: TOUCH_BLOCKING_BACKGROUND,
  },
});
