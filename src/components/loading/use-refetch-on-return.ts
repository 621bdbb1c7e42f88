import { useFocusEffect } from 'expo-router';
import { useRef } from 'react';

interface RefetchOnReturnOptions {
  /** Also when the screen first appears, however fresh the data is. */
  atFirst?: boolean;
}

/** Asks for a list again each time the reader comes back to its screen. */
export function useRefetchOnReturn(
  refetch: (options: { cancelRefetch: boolean }) => unknown,
  { atFirst = false }: RefetchOnReturnOptions = {},
): void {
  const isDue = useRef(atFirst);
  useFocusEffect(() => {
    if (isDue.current) void refetch({ cancelRefetch: false });
    isDue.current = true;
  });
}
