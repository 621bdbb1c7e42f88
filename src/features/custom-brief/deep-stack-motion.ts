/** A finger that has gone further than this at its release flips a card; in points, downwards. */
const FLIP_NEXT_DY = -48;
const FLIP_PREV_DY = 56;
const DRAG_UP = 1;
const DRAG_DOWN = 0.5;
/** How far above its place a card goes that leaves, or comes back. */
const EXIT_OFFSET = -170;
const FIRST_OVERLAP = 10;
const OVERLAP = 12;

/** Of a finger's way over the list, or its speed at the release, either of which changes the group. */
const GROUP_SWIPE_DX = 50;
const GROUP_SWIPE_VELOCITY = 500;

/** How far the top card goes with a finger. */
export function dragOf(dy: number): number {
  'worklet';
  return dy * (dy > 0 ? DRAG_DOWN : DRAG_UP);
}

/**
 * What a finger does to a top card of which `hidden` points don't fit into the stack: it brings them
 * to light first, and only what it goes further pulls at the card.
 */
export function splitDrag(dy: number, scrolled: number, hidden: number) {
  'worklet';
  const wanted = scrolled - dy;
  const scroll = Math.min(Math.max(wanted, 0), hidden);
  return { scroll, pull: scroll - wanted };
}

/** The card that a release leads to. */
export function cardAfter(dy: number, current: number, last: number): number {
  'worklet';
  const step = dy < FLIP_NEXT_DY ? 1 : dy > FLIP_PREV_DY ? -1 : 0;
  return Math.min(Math.max(current + step, 0), last);
}

/** 1 for the next group, -1 for the one before, 0 to stay. */
export function groupStepOf(dx: number, speed: number): number {
  'worklet';
  if (dx < -GROUP_SWIPE_DX || speed < -GROUP_SWIPE_VELOCITY) return 1;
  if (dx > GROUP_SWIPE_DX || speed > GROUP_SWIPE_VELOCITY) return -1;
  return 0;
}

/** How a card lies. */
export interface CardPlace {
  top: number;
  height: number;
  opacity: number;
  scale: number;
  /** In degrees. */
  tilt: number;
  /** How much of the drag it goes along with. */
  follows: number;
}

/** Where a card begins, below a top card of some height. */
const topOf = (order: number, topHeight: number, lowHeight: number): number =>
  topHeight - FIRST_OVERLAP + (order - 1) * (lowHeight - OVERLAP);

/** Where the last of the cards ends. */
export const bottomOf = (order: number, topHeight: number, lowHeight: number): number =>
  order === 0 ? topHeight : topOf(order, topHeight, lowHeight) + lowHeight;

/** `order` counts from the top card, the one to read; those before it have left. */
export function placeOf(
  index: number,
  order: number,
  heights: { top: number; low: number; own?: number },
): CardPlace {
  if (order > 0) {
    return {
      top: topOf(order, heights.top, heights.low),
      height: heights.low,
      opacity: 1,
      scale: 0.99,
      tilt: index % 2 === 1 ? -0.9 : 0.8,
      follows: 0.35,
    };
  }
  const isGone = order < 0;
  return {
    top: isGone ? EXIT_OFFSET : 0,
    height: heights.own ?? heights.top,
    opacity: isGone ? 0 : 1,
    scale: 1,
    tilt: 0,
    follows: 1,
  };
}
