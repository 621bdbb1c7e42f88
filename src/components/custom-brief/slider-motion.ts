import { TIME_RANGE_ORDER } from './brief-config';

export const KNOB = 24;
export const STEPS = TIME_RANGE_ORDER.length - 1;

const DRAG_START = 4;
const SCROLL_START = 10;

/** Position of the knob for a touch at `x`, from 0 to 1. */
export function ratioOf(x: number, travel: number): number {
  'worklet';
  if (travel <= 0) return 0;
  return Math.min(1, Math.max(0, (x - KNOB / 2) / travel));
}

/** Index of the stop nearest to a touch at `x`. */
export function nearestStop(x: number, travel: number): number {
  'worklet';
  return Math.round(ratioOf(x, travel) * STEPS);
}

/** Whether a touch that has moved this far drags the slider or scrolls the page behind it. */
export function intentOf(dx: number, dy: number): 'drag' | 'scroll' | 'unclear' {
  'worklet';
  if (Math.abs(dy) > SCROLL_START && Math.abs(dy) > Math.abs(dx)) return 'scroll';
  return Math.abs(dx) < DRAG_START ? 'unclear' : 'drag';
}
