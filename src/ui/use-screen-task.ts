import { useEffect, useRef, useState } from 'react';

/** Work of a screen; it asks `isGone` before it changes anything after a wait. */
export type ScreenTask = (isGone: () => boolean) => Promise<void>;

/** Runs one task at a time: whatever is asked for while one runs is ignored. */
export function useScreenTask() {
  const [busy, setBusy] = useState(false);
  const running = useRef(false);
  const gone = useRef(false);

  useEffect(() => {
    gone.current = false;
    return () => {
      gone.current = true;
    };
  }, []);

  const run = (task: ScreenTask) => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    void task(() => gone.current).finally(() => {
      running.current = false;
      setBusy(false);
    });
  };

  return { busy, run };
}
