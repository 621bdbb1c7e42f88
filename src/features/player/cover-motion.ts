import { useRef } from 'react';
import { Easing, useSharedValue, withTiming } from 'react-native-reanimated';

/** The `motion` value of the collapsed cover. The expanded cover has 0. */
export const COLLAPSED_MOTION = 120;

const COVER_TIMING = { duration: 200, easing: Easing.out(Easing.cubic) };

interface CoverScroll {
  collapsed: boolean;
  /** The distance since the last event, positive when the user scrolls down. */
  dy: number;
  /** Points per millisecond. */
  velocity: number;
  currentY: number;
  prevY: number;
  /** `dy` must be larger than this to collapse the cover. */
  upScrollDelta: number;
  /** Up to this offset, the text counts as scrolled to the top. */
  atTopThreshold: number;
  velocityThreshold: number;
}

/**
 * Scrolling down collapses the cover, which gives the text more space. Only a quick flick to the
 * top, or a pull beyond it, expands the cover again.
 */
export function decideCoverTransition(scroll: CoverScroll): 'collapse' | 'expand' | 'none' {
  const { collapsed, dy, velocity, currentY, prevY } = scroll;
  if (!collapsed) return dy > scroll.upScrollDelta && prevY >= 0 ? 'collapse' : 'none';
  const isFlick = currentY <= scroll.atTopThreshold && velocity <= -scroll.velocityThreshold;
  return currentY < 0 || isFlick ? 'expand' : 'none';
}

const INITIAL_SCROLL = { y: 0, time: 0, collapsed: false, animatesUntil: 0 };
/** A scroll event may arrive this long after the scrolling, in milliseconds. */
const MAX_EVENT_DELAY = 100;

/** Animates `motion` from 0 to `COLLAPSED_MOTION` and back while the user scrolls the text. */
export function useCoverMotion() {
  const motion = useSharedValue(0);
  const lastScroll = useRef(INITIAL_SCROLL);

  return {
    motion,
    onTextScroll: (y: number) => {
      const { y: prevY, time, collapsed, animatesUntil } = lastScroll.current;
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
      // The cover's animation moves the text. If the user is touching the text, Android scrolls it
      // back by the same distance, and that must not count as scrolling.
      const transition = now < animatesUntil ? 'none' : decided;
      if (transition !== 'none') {
        motion.set(withTiming(transition === 'collapse' ? COLLAPSED_MOTION : 0, COVER_TIMING));
      }
      lastScroll.current = {
        y,
        time: now,
        collapsed: transition === 'none' ? collapsed : transition === 'collapse',
        animatesUntil:
          transition === 'none' ? animatesUntil : now + COVER_TIMING.duration + MAX_EVENT_DELAY,
      };
    },
    expandAtOnce: () => {
      motion.set(0);
      lastScroll.current = INITIAL_SCROLL;
    },
  };
}
