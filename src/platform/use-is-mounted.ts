import { useCallback, useEffect, useRef } from 'react';

/** Returns a function for code after an `await` that tells whether the component is still mounted. */
export function useIsMounted(): () => boolean {
  const isMounted = useRef(true);
  useEffect(() => {
    isMounted.current = true;
    return () => {
      isMounted.current = false;
    };
  }, []);
  return useCallback(() => isMounted.current, []);
}
