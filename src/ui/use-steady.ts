import { useLayoutEffect, useRef, useState } from 'react';

/** A stable function that calls the newest `handler`, so that memoized rows don't re-render. */
export function useSteady<Facts extends unknown[]>(handler: (...facts: Facts) => void) {
  const newest = useRef(handler);
  useLayoutEffect(() => {
    newest.current = handler;
  });
  const [steady] = useState(
    () =>
      (...facts: Facts) =>
        newest.current(...facts),
  );
  return steady;
}
