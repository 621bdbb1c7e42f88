import { useEffect, useRef } from 'react';
import { useAnimatedStyle, useSharedValue, withSpring, withTiming } from 'react-native-reanimated';

const CLOSE_DURATION_MS = 150;
const SPRING = { stiffness: 320, damping: 25, mass: 1 };

/** Scales a dialog up when it opens. `close` scales it down and then calls `onClosed` once. */
export function usePopUp(visible: boolean) {
  const scale = useSharedValue(0);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);

  useEffect(() => {
    if (!visible) return;
    scale.set(withSpring(1, SPRING));
    return () => {
      clearTimeout(timer.current);
      timer.current = undefined;
      scale.set(0);
    };
  }, [visible, scale]);

  const style = useAnimatedStyle(() => ({
    opacity: Math.min(1, scale.get()),
    transform: [{ scale: scale.get() }],
  }));

  const close = (onClosed: () => void) => {
    if (timer.current !== undefined) return;
    scale.set(withTiming(0, { duration: CLOSE_DURATION_MS }));
    timer.current = setTimeout(onClosed, CLOSE_DURATION_MS);
  };

  return { style, close };
}
