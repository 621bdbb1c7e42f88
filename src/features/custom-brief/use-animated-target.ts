import { useEffect, useEffectEvent, useRef } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

export const FLIP = { duration: 460, easing: Easing.bezier(0.2, 0.72, 0.3, 1) };

/**
 * Returns a shared value that animates to each new `target`. The first known target is applied
 * without animation.
 */
export function useAnimatedTarget<Target extends object>(target: Target, isKnown = true) {
  const value = useSharedValue(target);
  const wasKnown = useRef(isKnown);
  const animate = useEffectEvent(() => {
    value.set(wasKnown.current ? withTiming(target as never, FLIP) : target);
    wasKnown.current = isKnown;
  });
  const targetKey = JSON.stringify(target);
  useEffect(() => animate(), [targetKey]);
  return value;
}
