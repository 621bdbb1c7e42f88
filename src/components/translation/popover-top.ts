const GAP = 4;
const MARGIN = 20;

/**
 * Places the popover below the title if there is room, otherwise above the title, otherwise in the
 * middle of the window.
 */
export function popoverTop(
  windowHeight: number,
  height: number,
  anchorTop = windowHeight / 2,
  anchorBottom = windowHeight / 2,
): number {
  let top = (windowHeight - height) / 2;
  if (anchorBottom + height + MARGIN < windowHeight) top = anchorBottom + GAP;
  else if (anchorTop - height - GAP >= MARGIN) top = anchorTop - height - GAP;
  return Math.min(Math.max(top, MARGIN), windowHeight - height - MARGIN);
}
