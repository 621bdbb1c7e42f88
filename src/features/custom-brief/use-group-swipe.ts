import { Gesture } from 'react-native-gesture-handler';
import { useSharedValue } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { groupStepOf } from './deep-stack-motion';

/** Excludes the left edge: on phones, a swipe from there goes back to the previous screen. */
const HIT_SLOP = { left: -44 };

/** Horizontal swipe to the next group (1) or the previous one (-1). */
export function useGroupSwipeGesture(onSwipe?: (step: 1 | -1) => void) {
  const startX = useSharedValue(0);
  const swipe = (step: 1 | -1) => onSwipe?.(step);
  return Gesture.Pan()
    .hitSlop(HIT_SLOP)
    .activeOffsetX([-16, 16])
    .failOffsetY([-8, 8])
    .onBegin(({ absoluteX }) => {
      startX.set(absoluteX);
    })
    .onEnd(({ absoluteX, velocityX }, isReleased) => {
      // Not `translationX`: it excludes the distance before the gesture became active.
      const step = isReleased ? groupStepOf(absoluteX - startX.get(), velocityX) : 0;
      if (step !== 0) scheduleOnRN(swipe, step as 1 | -1);
    });
}
