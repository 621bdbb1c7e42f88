/** In points; negative is up. A drag beyond these limits moves to the next or previous card. */
const FLIP_NEXT_DY = -48;
const FLIP_PREV_DY = 56;
/** In points. A drag that scrolls the top card further doesn't move the stack. */
const MAX_SCROLL_OF_FLIP = 48;
/** The top card moves by this part of the drag distance. */
const DRAG_UP_RATIO = 1;
const DRAG_DOWN_RATIO = 0.5;
/** Vertical offset of a card that has left the stack, in points. */
const EXIT_OFFSET = -170;
const FIRST_OVERLAP = 10;
const OVERLAP = 12;

/** In points and points per second. A swipe that exceeds one of them changes the group. */
const GROUP_SWIPE_DX = 50;
const GROUP_SWIPE_VELOCITY = 500;

/** How far the top card moves for a drag of `dy` points. */
export function dragOffset(dy: number): number {
  'worklet';
  return dy * (dy > 0 ? DRAG_DOWN_RATIO : DRAG_UP_RATIO);
}

/**
 * Splits a drag on a top card that is `overflow` points taller than the stack. The drag first
 * scrolls the card (`scrollOffset`), and only the rest of the distance moves the stack (`pull`). If
 * the drag has shown new text, the stack stays, so that the text can be read.
 */
export function splitDrag(dy: number, startScroll: number, overflow: number) {
  'worklet';
  // After a taller card, the offset may still be animating to its new limit.
  const start = Math.min(startScroll, overflow);
  const target = start - dy;
  const scrollOffset = Math.min(Math.max(target, 0), overflow);
  const hasScrolled = Math.abs(scrollOffset - start) > MAX_SCROLL_OF_FLIP;
  return { scrollOffset, pull: hasScrolled ? 0 : scrollOffset - target };
}

/** Index of the top card after a drag of `dy` points. */
export function cardAfterDrag(dy: number, current: number, last: number): number {
  'worklet';
  const step = dy < FLIP_NEXT_DY ? 1 : dy > FLIP_PREV_DY ? -1 : 0;
  return Math.min(Math.max(current + step, 0), last);
}

/** 1 for the next group, -1 for the previous one, 0 for none. */
export function groupStepOf(dx: number, speed: number): number {
  'worklet';
  if (dx < -GROUP_SWIPE_DX || speed < -GROUP_SWIPE_VELOCITY) return 1;
  if (dx > GROUP_SWIPE_DX || speed > GROUP_SWIPE_VELOCITY) return -1;
  return 0;
}

/** Position and style of a card in the stack. */
export interface CardLayout {
  top: number;
  height: number;
  opacity: number;
  scale: number;
  /** In degrees. */
  tilt: number;
  /** How much of the drag the card follows, from 0 to 1. */
  dragRatio: number;
}

/** Top edge of a card below the top card. */
const topOf = (order: number, topHeight: number, collapsedHeight: number): number =>
  topHeight - FIRST_OVERLAP + (order - 1) * (collapsedHeight - OVERLAP);

/** Bottom edge of the top card (`order` 0) or of a card below it. */
export const bottomOf = (order: number, topHeight: number, collapsedHeight: number): number =>
  order === 0 ? topHeight : topOf(order, topHeight, collapsedHeight) + collapsedHeight;

/** `order` is relative to the top card. It is negative for cards that have left the stack. */
export function cardLayoutOf(
  index: number,
  order: number,
  heights: { top: number; collapsed: number; measured?: number },
): CardLayout {
  if (order > 0) {
    return {
      top: topOf(order, heights.top, heights.collapsed),
      height: heights.collapsed,
      opacity: 1,
      scale: 0.99,
      tilt: index % 2 === 1 ? -0.9 : 0.8,
      dragRatio: 0.35,
    };
  }
  const hasLeft = order < 0;
  return {
    top: hasLeft ? EXIT_OFFSET : 0,
    height: heights.measured ?? heights.top,
    opacity: hasLeft ? 0 : 1,
    scale: 1,
    tilt: 0,
    dragRatio: 1,
  };
}
