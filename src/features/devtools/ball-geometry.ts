/** Where the developers' button stands. Everything here runs on the animation thread as well. */

export type BallSide = 'left' | 'right';

export interface BallPosition {
  /** From the top (0) to the bottom (1) of where it may stand. */
  yRatio: number;
  side: BallSide;
}

export const BALL_SIZE = 52;
export const DEFAULT_BALL_POSITION: BallPosition = { yRatio: 0.35, side: 'right' };

function clamp(value: number, min: number, max: number): number {
  'worklet';
  return Math.min(Math.max(value, min), max);
}

/** Makes a position of whatever was stored. */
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

/** The highest and the lowest place; there is none in between when the window is too low. */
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
