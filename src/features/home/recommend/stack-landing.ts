import type { StackRelease } from '@/components/cards/stack-motion';

/** How much of the next card is visible below the current one, in points. */
export const PEEK = 20;

/** In points per second. A faster release moves by one card, whatever the distance. */
const FLICK_SPEED = 300;
/**
 * In seconds. To choose the card on which a slower drag ends, the drag is assumed to continue at
 * its release speed for this time.
 */
const PROJECTION_TIME = 0.25;
/** A partly dragged card counts as passed if more than this part of it has been dragged. */
const TURN_THRESHOLD = 0.2;

/** Index of the card on which the stack settles after a drag. */
export function cardAfterRelease({ from, position, speed, step, last }: StackRelease): number {
  'worklet';
  const projected = (position - speed * PROJECTION_TIME) / step;
  let target =
    projected > from
      ? Math.ceil(projected - TURN_THRESHOLD)
      : Math.floor(projected + TURN_THRESHOLD);
  if (Math.abs(speed) > FLICK_SPEED) target = speed < 0 ? from + 1 : from - 1;
  return Math.min(Math.max(target, 0), last);
}
