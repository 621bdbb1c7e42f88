import { useEffect, useEffectEvent } from 'react';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** Distance that a banner slides up when it appears, and down when it leaves, in points. */
const SUNK = 40;

/** Animates a banner in and out. Calls `onGone` after the exit animation. */
export function useBannerMotion(visible: boolean, onGone: () => void) {
  const opacity = useSharedValue(0);
  const offset = useSharedValue(SUNK);
  const tellGone = useEffectEvent(onGone);

  useEffect(() => {
    const gone = () => tellGone();
    if (visible) {
      opacity.set(0);
      offset.set(SUNK);
      opacity.set(withTiming(1, { duration: 180 }));
      offset.set(withTiming(0, { duration: 220 }));
    } else {
      opacity.set(withTiming(0, { duration: 120 }));
      offset.set(
        withTiming(SUNK, { duration: 160 }, (finished) => {
          if (finished) scheduleOnRN(gone);
        }),
      );
    }
  }, [visible, opacity, offset]);

  return useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }],
  }));
}
