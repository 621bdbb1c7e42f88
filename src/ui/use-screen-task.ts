import { useEffect, useRef, useState } from 'react';

/** Work of a screen; it asks `isGone` before it changes anything after a wait. */
export type ScreenTask = (isGone: () => boolean) => Promise<void>;

/**
 * Runs one task at a time: whatever is asked for while one runs is ignored. Where the same buttons
 * are for one thing after another, `subject` names it, and each has a task of its own.
 */
export function useScreenTask(subject = '') {
  const [busy, setBusy] = useState<readonly string[]>([]);
  const running = useRef(new Set<string>());
  const gone = useRef(false);

  useEffect(() => {
    gone.current = false;
    return () => {
      gone.current = true;
    };
  }, []);

  const run = (task: ScreenTask) => {
    const tasks = running.current;
    if (tasks.has(subject)) return;
    tasks.add(subject);
    setBusy([...tasks]);
    void task(() => gone.current).finally(() => {
      tasks.delete(subject);
      setBusy([...tasks]);
    });
  };

  return { busy: busy.includes(subject), run };
}
