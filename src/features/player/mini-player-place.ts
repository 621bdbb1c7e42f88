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

export interface Place {
  side: 'left' | 'right';
  top: number;
}

/** Where the mini player snaps to when its top left corner is dropped at `x` and `y`. */
export const placeAt = (x: number, y: number, { width }: SafeWindow): Place => ({
  side: x < width / 2 ? 'left' : 'right',
  top: y,
});

/**
 * The place at the start of the app. `stored` is negative until the user has moved the mini player.
 */
export const startPlace = (stored: { x: number; y: number }, room: SafeWindow): Place => ({
  side: stored.x >= 0 ? placeAt(stored.x, 0, room).side : 'right',
  top: stored.y >= 0 ? stored.y : room.height - 200,
});

/** The top left corner for a place, kept inside the window's current size. */
export function cornerOf({ side, top }: Place, room: SafeWindow): { x: number; y: number } {
  const lowest = room.height - room.bottom - HEIGHT - MARGIN;
  return {
    x: side === 'left' ? MARGIN : room.width - WIDTH - MARGIN,
    y: Math.max(room.top + MARGIN, Math.min(top, lowest)),
  };
}
