import { useLayoutEffect, useRef, useState } from 'react';

/** A stable function that calls the newest `handler`, so that memoized rows don't re-render. */
export function useStableCallback<Args extends unknown[]>(handler: (...args: Args) => void) {
  const newest = useRef(handler);
  useLayoutEffect(() => {
    newest.current = handler;
  });
  const [stableCallback] = useState(
    () =>
      (...args: Args) =>
        newest.current(...args),
  );
  return stableCallback;
}
