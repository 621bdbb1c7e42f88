import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { onReturnToForeground } from '@/platform/foreground';
import { whileFocused } from '@/platform/navigation/while-focused';

/** Refetches a missing list when the user returns to its screen or to the app. */
export function useRefetchIfMissing(isMissing: boolean, refetch: () => unknown): void {
  const navigation = useNavigation();
  const recover = useEffectEvent(() => {
    if (isMissing) refetch();
  });
  useEffect(
    () =>
      whileFocused(navigation, () => {
        recover();
        return onReturnToForeground(() => recover());
      }),
    [navigation],
  );
}
