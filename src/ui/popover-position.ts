const GAP = 8;

interface Size {
  width: number;
  height: number;
}

/**
 * Places a panel below an anchor in the window's upper half, above one in the lower half, and
 * always inside the window.
 */
export function popoverPosition(anchor: { x: number; y: number }, panel: Size, window: Size) {
  const clamp = (position: number, space: number) => Math.max(GAP, Math.min(position, space - GAP));
  const isUpper = anchor.y < window.height / 2;
  return {
    ...panel,
    left: clamp(anchor.x - panel.width / 2, window.width - panel.width),
    top: clamp(
      isUpper ? anchor.y + GAP : anchor.y - panel.height - GAP,
      window.height - panel.height,
    ),
  };
}
