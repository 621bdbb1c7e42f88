import { useSyncExternalStore } from 'react';

import { onReturnToForeground } from '@/platform/foreground';

const MINUTE = 60_000;

/**
 * Calls `onTimeChange` every minute, and when the app returns to the foreground, because timers may
 * stop in the background.
 */
function subscribeToTime(onTimeChange: () => void): () => void {
  const timer = setInterval(onTimeChange, MINUTE);
  const unsubscribe = onReturnToForeground(onTimeChange);
  return () => {
    clearInterval(timer);
    unsubscribe();
  };
}

/** Keeps a text that depends on the current time, such as "5 分钟前" or "今天", up to date. */
export const useTimeText = (getText: () => string): string =>
  useSyncExternalStore(subscribeToTime, getText);
