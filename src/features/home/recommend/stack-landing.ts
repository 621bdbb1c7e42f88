import type { StackRelease } from '@/components/cards/stack-motion';

/** So much of the next card shows below the current one. */
export const PEEK = 20;

/** A faster release turns one card, however far the finger went, in points per second. */
const FLICK = 300;
/** A slower one counts as if the stack had moved on for so long, in seconds. */
const CARRY = 0.25;
/** So much of a card has to be turned for the rest to follow. */
const TURN = 0.2;

/** The card on which a release leaves the recommendations. */
export function landOnCard({ from, position, speed, step, last }: StackRelease): number {
  'worklet';
  const way = (position - speed * CARRY) / step;
  let target = way > from ? Math.ceil(way - TURN) : Math.floor(way + TURN);
  if (Math.abs(speed) > FLICK) target = speed < 0 ? from + 1 : from - 1;
  return Math.min(Math.max(target, 0), last);
}
