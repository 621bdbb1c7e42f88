import {
  INITIAL_TAP_STATE,
  isUnlockReached,
  registerTap,
  REQUIRED_TAPS,
  TAP_TIMEOUT_MS,
} from './unlock-taps';

test('only several quick taps unlock the developer mode', () => {
  const isUnlockedAfter = (pauses: number[]) => {
    let [state, now] = [INITIAL_TAP_STATE, 1_700_000_000_000];
    for (const pause of pauses) state = registerTap(state, (now += pause));
    return isUnlockReached(state);
  };
  const quickTaps = Array<number>(REQUIRED_TAPS).fill(TAP_TIMEOUT_MS);
  expect(isUnlockedAfter(quickTaps)).toBe(true);
  expect(isUnlockedAfter(quickTaps.slice(1))).toBe(false);
  expect(isUnlockedAfter([...quickTaps.slice(1), TAP_TIMEOUT_MS + 1])).toBe(false);
});
