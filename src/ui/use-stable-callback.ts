import { useLayoutEffect, useRef, useState } from 'react';

/** A stable function that calls the newest `handler`, so that memoized rows don't re-render. */
export function useStableCallback<Args extends unknown[]>(handler: (...facts: Args) => void) {
  const newest = useRef(handler);
  useLayoutEffect(() => {
    newest.current = handler;
  });
  const [steady] = useState(
    () =>
      (...facts: Args) =>
        newest.current(...facts),
  );
  return steady;
}
