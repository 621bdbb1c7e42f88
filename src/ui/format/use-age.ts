import { useSyncExternalStore } from 'react';

import { onReturnToForeground } from '@/platform/foreground';

const MINUTE = 60_000;

/** Also checks on return to the foreground, because timers may stop in the background. */
function whileTimePasses(look: () => void): () => void {
  const timer = setInterval(look, MINUTE);
  const stopWaiting = onReturnToForeground(look);
  return () => {
    clearInterval(timer);
    stopWaiting();
  };
}

/** Keeps a text that depends on the current time, such as "5 分钟前" or "今天", up to date. */
export const useAge = (tell: () => string): string => useSyncExternalStore(whileTimePasses, tell);
