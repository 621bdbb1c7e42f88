import { useSyncExternalStore } from 'react';

import { onReturnToForeground } from '@/platform/foreground';
import type { FeedEntry } from '@/services/api/types/feed';
import { formatRelativeTime } from '@/ui/format/time';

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

/** How long ago an article appeared, which stays true however long it is shown. */
export const useAge = ({ pub_time }: FeedEntry): string =>
  useSyncExternalStore(whileTimePasses, () =>
    pub_time ? formatRelativeTime(pub_time * 1000) : '',
  );
