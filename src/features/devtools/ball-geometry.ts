/**
 * Geometry of `DebugEntryBall`, the round floating button that opens the developer tools. The
 * worklets can also be called on the UI thread.
 */

export type BallSide = 'left' | 'right';

export interface BallPosition {
  /** From 0 at the top to 1 at the bottom of the allowed range. */
  yRatio: number;
  side: BallSide;
}

export const BALL_SIZE = 52;
export const DEFAULT_BALL_POSITION: BallPosition = { yRatio: 0.35, side: 'right' };

function clamp(value: number, min: number, max: number): number {
  'worklet';
  return Math.min(Math.max(value, min), max);
}

/** Validates a stored position, and falls back to the default. */
export function normalizePosition(value: unknown): BallPosition {
  const { yRatio, side } = (value ?? {}) as Partial<BallPosition>;
  if (typeof yRatio !== 'number' || Number.isNaN(yRatio)) return DEFAULT_BALL_POSITION;
  return { yRatio: clamp(yRatio, 0, 1), side: side === 'left' ? 'left' : 'right' };
}

export function resolveSide(x: number, width: number): BallSide {
  'worklet';
  return x + BALL_SIZE / 2 < width / 2 ? 'left' : 'right';
}

export function sideToX(side: BallSide, width: number): number {
  'worklet';
  return side === 'left' ? 0 : width - BALL_SIZE;
}

/** Range of the button's `y`. In a very small window, `max` can be less than `min`. */
export function verticalRange(top: number, bottom: number, height: number) {
  'worklet';
  return { min: top, max: height - bottom - BALL_SIZE };
}

export function clampYRatio(y: number, top: number, bottom: number, height: number): number {
  'worklet';
  const { min, max } = verticalRange(top, bottom, height);
  return max > min ? (clamp(y, min, max) - min) / (max - min) : 0;
}

export function yRatioToY(ratio: number, top: number, bottom: number, height: number): number {
  'worklet';
  const { min, max } = verticalRange(top, bottom, height);
  return max > min ? min + clamp(ratio, 0, 1) * (max - min) : min;
}
