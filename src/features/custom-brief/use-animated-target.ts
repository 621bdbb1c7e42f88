import { useEffect, useEffectEvent, useRef } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

export const FLIP = { duration: 460, easing: Easing.bezier(0.2, 0.72, 0.3, 1) };

/** Animates to each new `target`. The first known target is applied without animation. */
export function useAnimatedTarget<Place extends object>(target: Place, isKnown = true) {
  const place = useSharedValue(target);
  const wasKnown = useRef(isKnown);
  const follow = useEffectEvent(() => {
    place.set(wasKnown.current ? withTiming(target as never, FLIP) : target);
    wasKnown.current = isKnown;
  });
  const news = JSON.stringify(target);
  useEffect(() => follow(), [news]);
  return place;
}
