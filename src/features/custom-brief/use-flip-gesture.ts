import { useEffect, useEffectEvent } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { cardAfterDrag, dragOffset, splitDrag } from './deep-stack-motion';
import { FLIP } from './use-animated-target';

export interface StackMotion {
  /** How far the cards are dragged, in points; 0 when idle. */
  drag: SharedValue<number>;
  /** How far a top card that is taller than the stack has been scrolled, in points. */
  scrollOffset: SharedValue<number>;
}

interface FlipOptions {
  topIndex: number;
  lastIndex: number;
  /** By how many points the top card is taller than the stack. */
  overflow: number;
  onFlip: (index: number) => void;
}

/** Vertical pan gesture that scrolls a tall top card and flips through the cards. */
export function useFlipGesture({ topIndex, lastIndex, overflow, onFlip }: FlipOptions) {
  const drag = useSharedValue(0);
  const scrollOffset = useSharedValue(0);
  const startScroll = useSharedValue(0);
  const startY = useSharedValue(0);
  /** Index of the card that was dragged last. */
  const draggedIndex = useSharedValue(0);

  const scrollToTop = useEffectEvent(() => scrollOffset.set(withTiming(0, FLIP)));
  useEffect(() => scrollToTop(), [topIndex]);
  const limitScroll = useEffectEvent(() => {
    if (scrollOffset.get() <= overflow) return;
    // Until the user drags the new top card, it may still be scrolling to its top.
    const target = draggedIndex.get() === topIndex ? overflow : 0;
    scrollOffset.set(withTiming(target, FLIP));
  });
  useEffect(() => limitScroll(), [overflow]);

  const flip = Gesture.Pan()
    .activeOffsetY([-8, 8])
    .failOffsetX([-16, 16])
    .onBegin(({ absoluteY }) => {
      startY.set(absoluteY);
    })
    .onStart(() => {
      startScroll.set(scrollOffset.get());
      draggedIndex.set(topIndex);
    })
    .onUpdate(({ translationY }) => {
      const to = splitDrag(translationY, startScroll.get(), overflow);
      scrollOffset.set(to.scrollOffset);
      drag.set(dragOffset(to.pull));
    })
    .onEnd(({ absoluteY }, isReleased) => {
      if (!isReleased) return;
      // Not `translationY`: it excludes the distance before the gesture became active.
      const { pull } = splitDrag(absoluteY - startY.get(), startScroll.get(), overflow);
      const target = cardAfterDrag(pull, topIndex, lastIndex);
      if (target !== topIndex) scheduleOnRN(onFlip, target);
    })
    .onFinalize(() => {
      drag.set(withTiming(0, FLIP));
    });

  return { flip, motion: { drag, scrollOffset } };
}
