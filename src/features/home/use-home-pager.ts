import { useState } from 'react';
import { Easing, useAnimatedStyle, useSharedValue, withTiming } from 'react-native-reanimated';
import { scheduleOnRN } from 'react-native-worklets';

import { impact } from '@/platform/haptics';
import type { EdgeDrag } from '@/platform/scrolling/edge-drag';
import { shieldPage } from '@/ui/TapShield';

import { followFinger, isRefreshPull, landingPage } from './pager-rules';

const TURN = { duration: 300, easing: Easing.out(Easing.cubic) };
const LET_GO = { duration: 200 };

interface HomePagerEvents {
  /** The pager has begun to leave a page. */
  onLeave: () => void;
  onRest: (page: number) => void;
  onRefresh: () => void;
}

/** Two pages, one below the other. Only a drag past the edge of a page's own list turns them. */
export function useHomePager({ onLeave, onRest, onRefresh }: HomePagerEvents) {
  /** The page at rest. */
  const [page, setPage] = useState(0);
  const height = useSharedValue(0);
  /** The page that it rests on or is on its way to. */
  const target = useSharedValue(0);
  const offset = useSharedValue(0);
  const start = useSharedValue(0);
  const pull = useSharedValue(0);
  /** As a list's own offset: negative while the first page is pulled down. */
  const pullScrollY = useSharedValue(0);

  const rest = (next: number, isPressed: boolean) => {
    if (next !== page && !isPressed) impact('light');
    setPage(next);
    onRest(next);
  };

  const moveTo = (next: number, isPressed: boolean) => {
    'worklet';
    target.set(next);
    offset.set(
      withTiming(next * height.get(), TURN, (isFinished) => {
        if (isFinished) scheduleOnRN(rest, next, isPressed);
      }),
    );
  };

  const drag: EdgeDrag = {
    onStart: () => {
      'worklet';
      start.set(offset.get());
      scheduleOnRN(onLeave);
    },
    onMove: (distance) => {
      'worklet';
      const next = followFinger(start.get(), distance, height.get());
      offset.set(next.offset);
      pull.set(next.pull);
      pullScrollY.set(-next.pull);
    },
    onEnd: (_distance, speed) => {
      'worklet';
      if (pull.get() > 0) {
        if (isRefreshPull(pull.get())) scheduleOnRN(onRefresh);
        pull.set(withTiming(0, LET_GO));
        pullScrollY.set(withTiming(0, LET_GO));
      }
      if (height.get() === 0) return;
      const position = offset.get() / height.get();
      moveTo(offset.get() === 0 ? 0 : landingPage(target.get(), position, speed), false);
    },
  };

  return {
    page,
    drag,
    pull,
    pullScrollY,
    /** Turns to a page for a press, which has its haptic already. */
    turnTo: (next: number) => {
      onLeave();
      shieldPage();
      moveTo(next, true);
    },
    onHeight: (next: number) => {
      height.set(next);
      // This ends a move half-way, and what it was to end with.
      offset.set(target.get() * next);
      rest(target.get(), true);
    },
    pagesStyle: useAnimatedStyle(() => ({ transform: [{ translateY: -offset.get() }] })),
  };
}
