import { useState } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { impact } from '@/platform/haptics';
import type { EdgeDrag } from '@/platform/scrolling/edge-drag';
import { blockSecondTap } from '@/ui/DoubleTapGuard';

import { applyDrag, isRefreshPull, landingPage } from './pager-rules';

const TURN_ANIMATION = { duration: 300, easing: Easing.out(Easing.cubic) };
const RELEASE_ANIMATION = { duration: 200 };

interface HomePagerEvents {
  /** Called when a drag or a page change starts. */
  onLeave: () => void;
  onSettle: (page: number) => void;
  onRefresh: () => void;
}

/**
 * A pager with two pages, one below the other. Pass `drag` to an `EdgeScrollView`, so that only
 * drags past its edge turn the page.
 */
export function useHomePager({ onLeave, onSettle, onRefresh }: HomePagerEvents) {
  /** The page on which the pager has settled. */
  const [page, setPage] = useState(0);
  const height = useSharedValue(0);
  /** The page on which the pager has settled, or to which it is moving. */
  const targetPage = useSharedValue(0);
  const offset = useSharedValue(0);
  const startOffset = useSharedValue(0);
  /** How far the first page is pulled down, as a scroll offset: negative during a pull. */
  const pullScrollY = useSharedValue(0);

  const settle = (next: number, withoutHaptics: boolean) => {
    if (next !== page && !withoutHaptics) impact('light');
    setPage(next);
    onSettle(next);
  };

  const moveTo = (next: number, withoutHaptics: boolean) => {
    'worklet';
    targetPage.set(next);
    offset.set(
      withTiming(next * height.get(), TURN_ANIMATION, (isFinished) => {
        if (isFinished) scheduleOnRN(settle, next, withoutHaptics);
      }),
    );
  };

  const drag: EdgeDrag = {
    onStart: () => {
      'worklet';
      startOffset.set(offset.get());
      scheduleOnRN(onLeave);
    },
    onMove: (distance) => {
      'worklet';
      const next = applyDrag(startOffset.get(), distance, height.get());
      offset.set(next.offset);
      pullScrollY.set(-next.pull);
    },
    onEnd: (_distance, speed) => {
      'worklet';
      if (pullScrollY.get() < 0) {
        if (isRefreshPull(-pullScrollY.get())) scheduleOnRN(onRefresh);
        pullScrollY.set(withTiming(0, RELEASE_ANIMATION));
      }
      if (height.get() === 0) return;
      const position = offset.get() / height.get();
      moveTo(offset.get() === 0 ? 0 : landingPage(targetPage.get(), position, speed), false);
    },
  };

  return {
    page,
    drag,
    pullScrollY,
    /** Turns the page without haptic feedback: buttons trigger their own when they are pressed. */
    goToPage: (next: number) => {
      onLeave();
      blockSecondTap();
      moveTo(next, true);
    },
    onHeight: (newHeight: number) => {
      height.set(newHeight);
      // Setting the offset cancels a running animation, whose callback then doesn't call `settle`.
      offset.set(targetPage.get() * newHeight);
      settle(targetPage.get(), true);
    },
    pagesStyle: useAnimatedStyle(() => ({ transform: [{ translateY: -offset.get() }] })),
  };
}
