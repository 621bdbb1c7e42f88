import { useLayoutEffect, useRef, useState } from 'react';

/** A handler that stays the same and does what the newest does, so that `memo` can skip a row. */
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
