import { useSyncExternalStore } from 'react';

import { onReturnToForeground } from '@/platform/foreground';

const MINUTE = 60_000;

/** Timers may stand still while the app is away. */
function whileTimePasses(look: () => void): () => void {
  const timer = setInterval(look, MINUTE);
  const stopWaiting = onReturnToForeground(look);
  return () => {
    clearInterval(timer);
    stopWaiting();
  };
}

/** A text that goes by the present time, as "5 分钟前" or "今天": true however long it is shown. */
export const useAge = (tell: () => string): string => useSyncExternalStore(whileTimePasses, tell);
