import { useNavigation } from 'expo-router';
import { useEffect, useEffectEvent } from 'react';

import { onReturnToForeground } from '@/platform/foreground';
import { whileFocused } from '@/platform/navigation/while-focused';

/** Refetches missing data when the user returns to the screen or to the app. */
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
