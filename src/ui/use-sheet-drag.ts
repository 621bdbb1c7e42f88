import {
  ANIMATION_SOURCE,
  ANIMATION_STATUS,
  KEYBOARD_STATUS,
  useBottomSheetInternal,
  useGestureEventsHandlersDefault,
  type GestureEventsHandlersHookType,
} from '@gorhom/bottom-sheet';
import { useSharedValue } from 'react-native-reanimated';

/**
 * The library's drag handlers, with additions for a sheet that also moves by itself. Without them it
 * could stay where the finger leaves it, or never close again.
 */
export const useSheetDrag: GestureEventsHandlersHookType = () => {
  const { handleOnStart, handleOnChange, handleOnEnd, handleOnFinalize } =
    useGestureEventsHandlersDefault();
  const {
    animatedAnimationState,
    animatedKeyboardState: keyboard,
    animatedPosition,
    animateToPosition,
    isInTemporaryPosition,
    stopAnimation,
  } = useBottomSheetInternal();
  const hasStoppedAnimation = useSharedValue(false);
  const isIgnored = useSharedValue(false);
  const isAnimating = () => {
    'worklet';
    return animatedAnimationState.get().status === ANIMATION_STATUS.RUNNING;
  };
  /**
   * A closing sheet ignores drags. They would replace its animation, and nothing restarts it. The
   * rest of the drag has no effect either: it would bring the closed sheet back until it unmounts.
   */
  const ignoresDrag = () => {
    'worklet';
    if (isAnimating() && animatedAnimationState.get().nextIndex === -1) isIgnored.set(true);
    return isIgnored.get();
  };
  return {
    handleOnStart: (source, event) => {
      'worklet';
      isIgnored.set(false);
      if (ignoresDrag()) return;
      hasStoppedAnimation.set(isAnimating());
      handleOnStart(source, event);
    },
    handleOnChange: (source, event) => {
      'worklet';
      if (!ignoresDrag()) handleOnChange(source, event);
    },
    handleOnEnd: (source, event) => {
      'worklet';
      if (ignoresDrag()) return;
      // The drag has also replaced an animation that began meanwhile, because the content has
      // changed its height. The library takes it for running, and wouldn't start it again.
      if (isAnimating()) {
        hasStoppedAnimation.set(true);
        stopAnimation();
      }
      // The keyboard may have closed during the drag. The library would keep the sheet above it, and
      // the animation below would close the sheet.
      if (keyboard.get().status !== KEYBOARD_STATUS.SHOWN) isInTemporaryPosition.set(false);
      handleOnEnd(source, event);
      // The sheet returns to its place above the keyboard. The library ignores a keyboard that closes
      // during an animation of a drag, and the sheet would stay there.
      if (isInTemporaryPosition.get() && isAnimating()) {
        animatedAnimationState.set((state) => {
          'worklet';
          return { ...state, source: ANIMATION_SOURCE.KEYBOARD };
        });
      }
      if (!hasStoppedAnimation.get() || isAnimating()) return;
      // The finger has moved the sheet exactly to its place. The library only notices that a sheet
      // has opened when an animation ends, so animate the last bit. Without a duration, because a
      // list can't scroll while its sheet moves, and would jump back to its start.
      const place = animatedPosition.get();
      animatedPosition.set(place + 0.1);
      animateToPosition(place, ANIMATION_SOURCE.GESTURE, 0, { duration: 0 });
    },
    handleOnFinalize,
  };
};
