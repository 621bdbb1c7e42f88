import { REFRESH_THRESHOLD } from '@/components/loading/RefreshSpinner';

/** A slow release turns the page if more than this part of its height has been dragged. */
const TURN_THRESHOLD = 0.2;
/** In points per second. For a faster release only its direction counts, not the distance. */
const FLICK_SPEED = 300;
/** A pull moves the page by this part of the drag distance. */
const PULL_RATIO = 0.5;

/** The page on which the pager settles. `position` is in pages; `speed` is positive downwards. */
export function landingPage(from: number, position: number, speed: number): 0 | 1 {
  'worklet';
  if (Math.abs(speed) > FLICK_SPEED) return speed < 0 ? 1 : 0;
  return (from === 0 ? position > TURN_THRESHOLD : position >= 1 - TURN_THRESHOLD) ? 1 : 0;
}

/** A drag moves the pages (`offset`), or pulls the first page down for a refresh (`pull`). */
export function applyDrag(startOffset: number, distance: number, height: number) {
  'worklet';
  const to = startOffset - distance;
  return {
    offset: Math.min(Math.max(to, 0), height),
    pull: startOffset === 0 ? Math.max(-to, 0) * PULL_RATIO : 0,
  };
}

export function isRefreshPull(pull: number): boolean {
  'worklet';
  return pull > REFRESH_THRESHOLD;
}
