import { useSyncExternalStore } from 'react';

import { onReturnToForeground } from '@/platform/foreground';

const MINUTE = 60_000;

/** Also checks on return to the foreground, because timers may stop in the background. */
function subscribeToTime(look: () => void): () => void {
  const timer = setInterval(look, MINUTE);
  const stopWaiting = onReturnToForeground(look);
  return () => {
    clearInterval(timer);
    stopWaiting();
  };
}

/** Keeps a text that depends on the current time, such as "5 分钟前" or "今天", up to date. */
export const useTimeText = (tell: () => string): string =>
  useSyncExternalStore(subscribeToTime, tell);
