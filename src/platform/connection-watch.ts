import { onNetworkChange } from './network';

/** A connection that is silent for this long normally counts as lost, in milliseconds. */
const SILENCE_LIMIT = 30_000;
/**
 * A timer that fires this late (in milliseconds) means that the app was suspended. Data that
 * arrived during that time is only delivered now, so the wait starts again.
 */
const SUSPENDED_DELAY = 1000;

/**
 * Calls `onLost` when the network is gone, or when no data has arrived for `SILENCE_LIMIT`. The
 * caller reports data by calling `restart`.
 */
export function watchConnection(onLost: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  let due: number;
  const restart = (limit = SILENCE_LIMIT) => {
    clearTimeout(timer);
    due = Date.now() + limit;
    timer = setTimeout(() => (Date.now() > due + SUSPENDED_DELAY ? restart() : onLost()), limit);
  };
  restart();
  // A connection can stay open without an error after the network is gone. Phones stop the timer in
  // the background, so a change of the network also checks for silence.
  const unwatch = onNetworkChange((connected) => {
    if (!connected || Date.now() > due) onLost();
  });
  return {
    restart,
    stop: () => {
      unwatch();
      clearTimeout(timer);
    },
  };
}
