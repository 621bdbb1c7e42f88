import { UNLOCK_TAP_TIMEOUT_MS, UNLOCK_TAPS } from '@/settings';

/** Counts the quick taps that switch on the developer mode. */
export interface TapState {
  count: number;
  /** Unix time in milliseconds. */
  lastTapAt: number;
}

export const INITIAL_TAP_STATE: TapState = { count: 0, lastTapAt: 0 };
export const REQUIRED_TAPS = UNLOCK_TAPS;
export const TAP_TIMEOUT_MS = UNLOCK_TAP_TIMEOUT_MS;

export function registerTap({ count, lastTapAt }: TapState, now: number): TapState {
  const isNewRun = count === 0 || now - lastTapAt > TAP_TIMEOUT_MS;
  return { count: isNewRun ? 1 : count + 1, lastTapAt: now };
}

export function isUnlockReached({ count }: TapState): boolean {
  return count >= REQUIRED_TAPS;
}
