import { interpolate } from 'react-native-reanimated';

/** Default height of the next card's visible part below the current one. */
const PEEK = 30;
const GAP = 16;
/** Difference between the stack's height and a card's height. */
export const spaceBelowCard = (peek = PEEK) => peek + GAP;
/**
 * To choose the card on which a drag ends, the drag is assumed to continue at its release speed for
 * this time, in seconds.
 */
const MOMENTUM_TIME = 0.15;

/** How many cards after the current one are mounted. */
export const CARDS_AHEAD = 3;

/** Distance between the positions of two neighbouring cards. */
export const getCardStep = (height: number, peek = PEEK) => height - peek;

/** State of the stack when a drag ends. `speed` is positive downwards, in points per second. */
export interface StackRelease {
  /** Index of the card on which the drag started. */
  from: number;
  position: number;
  speed: number;
  step: number;
  last: number;
}

/** A card's style while the stack is at `position`. */
export function getCardStyle(index: number, position: number, step: number) {
  'worklet';
  const below = step;
  const distance = position / step - index;
  if (Math.abs(index - Math.round(position / step)) > 2) {
    return { opacity: 0, translateY: below, scale: 1 };
  }
  return {
    opacity: index === 0 ? 1 : interpolate(distance, [-1.2, -1], [0, 1], 'clamp'),
    translateY: index === 0 ? 0 : interpolate(distance, [-1, 0], [below, 0], 'clamp'),
    scale: interpolate(distance, [0, 1], [1, 0.95], 'clamp'),
  };
}

/** Index of the card on which a drag ends. */
export function getLandingIndex({ position, speed, step, last }: StackRelease): number {
  'worklet';
  const landing = Math.round((position - speed * MOMENTUM_TIME) / step);
  return Math.min(Math.max(landing, 0), last);
}

/**
 * Indexes of the mounted cards: those near the current one and, after a move to a later card, all
 * since the previous one, which are visible during the animation.
 */
export function mountedCards(
  current: number,
  previous: number,
  count: number,
  cardsAhead = CARDS_AHEAD,
): number[] {
  const first = Math.max(0, Math.min(current - 1, previous));
  const end = Math.min(count, current + cardsAhead + 1);
  return Array.from({ length: Math.max(0, end - first) }, (_, offset) => first + offset);
}
