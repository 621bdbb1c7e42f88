import { TAB_BAR_HEIGHT } from '@/shell/root/tabs/TabBar';

export const WIDTH = 118;
export const HEIGHT = 40;
const MARGIN = 12;

interface SafeWindow {
  width: number;
  height: number;
  /** Insets of the safe area. */
  top: number;
  bottom: number;
}

export interface SnapPosition {
  side: 'left' | 'right';
  top: number;
}

/** Where the mini player snaps to when its top left corner is dropped at `x` and `y`. */
export const snapPositionAt = (x: number, y: number, { width }: SafeWindow): SnapPosition => ({
  side: x < width / 2 ? 'left' : 'right',
  top: y,
});

/**
 * The position until the user first moves the mini player after a start of the app. The coordinates
 * of `stored` are negative if no position is stored.
 */
export const initialSnapPosition = (
  stored: { x: number; y: number },
  safeWindow: SafeWindow,
): SnapPosition => ({
  side: stored.x >= 0 ? snapPositionAt(stored.x, 0, safeWindow).side : 'right',
  top: stored.y >= 0 ? stored.y : safeWindow.height - 200,
});

/**
 * The top left corner for a snap position, kept inside the window's current size and above the tab
 * bar, where a tap on a tab could hit the close button.
 */
export function topLeftOf(
  { side, top }: SnapPosition,
  safeWindow: SafeWindow,
): { x: number; y: number } {
  const lowest = safeWindow.height - safeWindow.bottom - TAB_BAR_HEIGHT - MARGIN - HEIGHT;
  return {
    x: side === 'left' ? MARGIN : safeWindow.width - WIDTH - MARGIN,
    y: Math.max(safeWindow.top + MARGIN, Math.min(top, lowest)),
  };
}
