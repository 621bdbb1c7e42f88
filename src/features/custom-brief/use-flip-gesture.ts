import { useEffect, useEffectEvent } from 'react';
import { Gesture } from 'react-native-gesture-handler';
import { type SharedValue, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { cardAfterDrag, dragOffset, splitDrag } from './deep-stack-motion';
import { FLIP } from './use-animated-target';

export interface StackMotion {
  /** How far the cards are dragged, in points; 0 when idle. */
  drag: SharedValue<number>;
  /** How far a top card that is higher than the stack has been scrolled, in points. */
  scroll: SharedValue<number>;
}

interface FlipOptions {
  /** Index of the top card. */
  index: number;
  last: number;
  /** By how many points the top card is too high for the stack. */
  hidden: number;
  onFlip: (index: number) => void;
}

/** Pan gesture that moves through the cards vertically. */
export function useFlipGesture({ index, last, hidden, onFlip }: FlipOptions) {
  const drag = useSharedValue(0);
  const scroll = useSharedValue(0);
  const scrolled = useSharedValue(0);
  const startY = useSharedValue(0);

  const begin = useEffectEvent(() => scroll.set(withTiming(0, FLIP)));
  useEffect(() => begin(), [index]);
  const fit = useEffectEvent(() => {
    if (scroll.get() > hidden) scroll.set(withTiming(hidden, FLIP));
  });
  useEffect(() => fit(), [hidden]);

  const flip = Gesture.Pan()
    .activeOffsetY([-8, 8])
    .failOffsetX([-16, 16])
    .onBegin(({ absoluteY }) => {
      startY.set(absoluteY);
    })
    .onStart(() => {
      scrolled.set(scroll.get());
    })
    .onUpdate(({ translationY }) => {
      const to = splitDrag(translationY, scrolled.get(), hidden);
      scroll.set(to.scroll);
      drag.set(dragOffset(to.pull));
    })
    .onEnd(({ absoluteY }, isReleased) => {
      if (!isReleased) return;
      const { pull } = splitDrag(absoluteY - startY.get(), scrolled.get(), hidden);
      const target = cardAfterDrag(pull, index, last);
      if (target !== index) scheduleOnRN(onFlip, target);
    })
    .onFinalize(() => {
      drag.set(withTiming(0, FLIP));
    });

  return { flip, motion: { drag, scroll } };
}
