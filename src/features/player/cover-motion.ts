import { useRef } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

/** Where the cover's motion ends; it starts at 0. */
export const COLLAPSED = 120;

const MOVE = { duration: 200, easing: Easing.out(Easing.cubic) };

interface CoverScroll {
  collapsed: boolean;
  /** The way since the last event, downwards in the text. */
  dy: number;
  /** Points per millisecond. */
  velocity: number;
  currentY: number;
  prevY: number;
  /** A shorter way down the text doesn't count. */
  upScrollDelta: number;
  /** Up to here the text counts as at its top. */
  atTopThreshold: number;
  velocityThreshold: number;
}

/** Reading on makes room for the text; only a quick flick back to its top gives the cover its size. */
export function decideCoverTransition(scroll: CoverScroll): 'collapse' | 'expand' | 'none' {
  const { collapsed, dy, velocity, currentY, prevY } = scroll;
  if (!collapsed) return dy > scroll.upScrollDelta && prevY >= 0 ? 'collapse' : 'none';
  const isFlick = currentY <= scroll.atTopThreshold && velocity <= -scroll.velocityThreshold;
  return currentY < 0 || isFlick ? 'expand' : 'none';
}

const START = { y: 0, time: 0, collapsed: false, movesUntil: 0 };
/** An event may come so long after what it tells of, in milliseconds. */
const LATE = 100;

/** Moves the cover by the scrolling of the text below it. */
export function useCoverMotion() {
  const motion = useSharedValue(0);
  const last = useRef(START);

  return {
    motion,
    scrollTo: (y: number) => {
      const { y: prevY, time, collapsed, movesUntil } = last.current;
      const now = Date.now();
      const dy = y - prevY;
      const decided = decideCoverTransition({
        collapsed,
        dy,
        velocity: now > time ? dy / (now - time) : 0,
        currentY: y,
        prevY,
        upScrollDelta: 1,
        atTopThreshold: 8,
        velocityThreshold: 1,
      });
      // The cover moves the text, and on a phone a text that moves under a finger scrolls back by as
      // much: that is no wish of the reader's.
      const transition = now < movesUntil ? 'none' : decided;
      if (transition !== 'none') {
        motion.set(withTiming(transition === 'collapse' ? COLLAPSED : 0, MOVE));
      }
      last.current = {
        y,
        time: now,
        collapsed: transition === 'none' ? collapsed : transition === 'collapse',
        movesUntil: transition === 'none' ? movesUntil : now + MOVE.duration + LATE,
      };
    },
    expandAtOnce: () => {
      motion.set(0);
      last.current = START;
    },
  };
}
