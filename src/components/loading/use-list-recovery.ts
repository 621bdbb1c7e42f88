import { useIsFocused } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { onReturnToForeground } from '@/platform/foreground';

/** Asks again for a list that is missing when the reader comes back to it. */
export function useListRecovery(isMissing: boolean, refetch: () => unknown): void {
  const isFocused = useIsFocused();
  const recover = useEffectEvent(() => {
    if (isMissing) refetch();
  });
  useEffect(() => {
    if (!isFocused) return;
    recover();
    return onReturnToForeground(() => recover());
  }, [isFocused]);
}
