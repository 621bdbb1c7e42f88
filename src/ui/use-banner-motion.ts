import { useEffect, useEffectEvent } from 'react';
import { useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

/** Distance that a banner slides up when it appears, and down when it leaves, in points. */
const SLIDE_DISTANCE = 40;

/** Animates a banner in and out. Calls `onHidden` after the exit animation. */
export function useBannerMotion(visible: boolean, onHidden: () => void) {
  const opacity = useSharedValue(0);
  const offset = useSharedValue(SLIDE_DISTANCE);
  const notifyHidden = useEffectEvent(onHidden);

  useEffect(() => {
    const handleExit = () => notifyHidden();
    if (visible) {
      opacity.set(0);
      offset.set(SLIDE_DISTANCE);
      opacity.set(withTiming(1, { duration: 180 }));
      offset.set(withTiming(0, { duration: 220 }));
    } else {
      opacity.set(withTiming(0, { duration: 120 }));
      offset.set(
        withTiming(SLIDE_DISTANCE, { duration: 160 }, (finished) => {
          if (finished) scheduleOnRN(handleExit);
        }),
      );
    }
  }, [visible, opacity, offset]);

  return useAnimatedStyle(() => ({
    opacity: opacity.get(),
    transform: [{ translateY: offset.get() }],
  }));
}
