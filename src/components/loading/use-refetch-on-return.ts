import { useFocusEffect } from 'expo-router';
import { useCallback, useRef } from 'react';

import { onReturnToForeground } from '@/platform/foreground';
import { useStableCallback } from '@/ui/use-stable-callback';

interface RefetchOnReturnOptions {
  /** Also refetches when the screen first appears, even if the data is fresh. */
  atFirst?: boolean;
  /** Also refetches when the user returns to the app while the screen is focused. */
  fromBackground?: boolean;
}

/**
 * Refetches a screen's data whenever the user returns to the screen. A request that is still
 * running is cancelled, because its response may lack changes made on other screens.
 */
export function useRefetchOnReturn(
  refetch: (options: { cancelRefetch: boolean }) => unknown,
  { atFirst = false, fromBackground = false }: RefetchOnReturnOptions = {},
): void {
  const wasFocused = useRef(false);
  const stableRefetch = useStableCallback(refetch);
  useFocusEffect(
    useCallback(() => {
      if (wasFocused.current || atFirst) stableRefetch({ cancelRefetch: wasFocused.current });
      wasFocused.current = true;
      return fromBackground
        ? onReturnToForeground(() => stableRefetch({ cancelRefetch: true }))
        : undefined;
    }, [stableRefetch, atFirst, fromBackground]),
  );
}
