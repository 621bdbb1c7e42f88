import { onNetworkChange } from './network';

/** A connection that stays open without a byte for so long has broken off, in milliseconds. */
const SILENCE_LIMIT = 30_000;
/** An app that has slept through the limit hears only now what came meanwhile. */
const SLEPT = 1000;

/** Calls `onLost` once nothing has been heard for too long, or when the network has gone. */
export function watchConnection(onLost: () => void) {
  let timer: ReturnType<typeof setTimeout> | undefined;
  const hear = () => {
    clearTimeout(timer);
    const due = Date.now() + SILENCE_LIMIT;
    timer = setTimeout(() => (Date.now() > due + SLEPT ? hear() : onLost()), SILENCE_LIMIT);
  };
  hear();
  // A connection whose network is gone may stay silent for ever.
  const unwatch = onNetworkChange((connected) => {
    if (!connected) onLost();
  });
  return {
    hear,
    stop: () => {
      unwatch();
      clearTimeout(timer);
    },
  };
}
