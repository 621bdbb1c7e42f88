import { useFocusEffect } from 'expo-router';
import { useRef } from 'react';

interface RefetchOnReturnOptions {
  /** Also refetches when the screen first appears, even if the data is fresh. */
  atFirst?: boolean;
}

/**
 * Refetches a screen's data whenever the user returns to the screen. A request that is still
 * running is cancelled, because its response may lack changes made on other screens.
 */
export function useRefetchOnReturn(
  refetch: (options: { cancelRefetch: boolean }) => unknown,
  { atFirst = false }: RefetchOnReturnOptions = {},
): void {
  const wasFocused = useRef(false);
  useFocusEffect(() => {
    if (wasFocused.current || atFirst) void refetch({ cancelRefetch: wasFocused.current });
    wasFocused.current = true;
  });
}
