import { useFocusEffect } from 'expo-router';
import { useRef } from 'react';

import { onReturnToForeground } from '@/platform/foreground';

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
  useFocusEffect(() => {
    if (wasFocused.current || atFirst) void refetch({ cancelRefetch: wasFocused.current });
    wasFocused.current = true;
    return fromBackground
      ? onReturnToForeground(() => void refetch({ cancelRefetch: true }))
      : undefined;
  });
}
