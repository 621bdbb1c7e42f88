import { REFRESH_THRESHOLD } from '@/components/loading/RefreshSpinner';

/** So much of a page has to be turned for the rest to follow. */
const TURN = 0.2;
/** A release that is faster turns the page however short the way was, in points per second. */
const FLICK = 300;
/** The page gives way to a pull by this part of the finger's way. */
const GIVE = 0.5;

/** The page on which a release leaves the pager. Its position counts in pages, the speed downwards. */
export function landingPage(from: number, position: number, speed: number): 0 | 1 {
  'worklet';
  if (Math.abs(speed) > FLICK) return speed < 0 ? 1 : 0;
  return (from === 0 ? position > TURN : position >= 1 - TURN) ? 1 : 0;
}

/** What a finger's way over the page at rest moves: the pages, or the first one aside for a refresh. */
export function followFinger(start: number, distance: number, height: number) {
  'worklet';
  const to = start - distance;
  return {
    offset: Math.min(Math.max(to, 0), height),
    pull: start === 0 ? Math.max(-to, 0) * GIVE : 0,
  };
}

export function isRefreshPull(pull: number): boolean {
  'worklet';
  return pull > REFRESH_THRESHOLD;
}
