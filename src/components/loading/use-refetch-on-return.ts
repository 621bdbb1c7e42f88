import { useFocusEffect } from 'expo-router';
import { useRef } from 'react';

interface RefetchOnReturnOptions {
  /** Also when the screen first appears, however fresh the data is. */
  atFirst?: boolean;
}

/**
 * Asks for a list again each time the reader comes back to its screen. An answer still on its way
 * then may be older than what was changed elsewhere, and is dropped.
 */
export function useRefetchOnReturn(
  refetch: (options: { cancelRefetch: boolean }) => unknown,
  { atFirst = false }: RefetchOnReturnOptions = {},
): void {
  const isBack = useRef(false);
  useFocusEffect(() => {
    if (isBack.current || atFirst) void refetch({ cancelRefetch: isBack.current });
    isBack.current = true;
  });
}
