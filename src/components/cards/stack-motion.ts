import { interpolate } from 'react-native-reanimated';

/** So much of the next card shows below the current one, unless a stack has a measure of its own. */
const PEEK = 30;
const GAP = 16;
/** How much lower a card of the stack is than the room for it. */
export const marginOf = (peek = PEEK) => peek + GAP;
/** A release with speed counts as if the stack had moved on for so long, in seconds. */
const CARRY = 0.15;

/** The way from one card to the next. */
export const stepOf = (height: number, peek = PEEK) => height - peek;

/** A release of the stack. Its speed is the finger's, downwards, in points per second. */
export interface StackRelease {
  /** The card on which the drag began. */
  from: number;
  position: number;
  speed: number;
  step: number;
  last: number;
}

/** Where a card is drawn while the stack stands at a position. */
export function placeOf(index: number, position: number, step: number) {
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

/** The card on which a release ends. */
export function landingOf({ position, speed, step, last }: StackRelease): number {
  'worklet';
  const landing = Math.round((position - speed * CARRY) / step);
  return Math.min(Math.max(landing, 0), last);
}

/** The cards that exist: those near the current one, and the way back to the one before it. */
export function mountedCards(
  current: number,
  previous: number,
  count: number,
  ahead = 3,
): number[] {
  const first = Math.max(0, Math.min(current - 1, previous));
  const end = Math.min(count, current + ahead + 1);
  return Array.from({ length: Math.max(0, end - first) }, (_, offset) => first + offset);
}
