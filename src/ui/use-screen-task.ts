import { useRef, useState } from 'react';

import { useIsMounted } from '@/platform/use-is-mounted';

/**
 * An async task of a screen. After each `await` it must check `isUnmounted()`: the user may have
 * left the screen.
 */
export type ScreenTask = (isUnmounted: () => boolean) => Promise<void>;

/**
 * Runs one task at a time and ignores further calls of `run` meanwhile. If the same buttons act on
 * changing items, pass the item's id as `subject`: every subject has its own task.
 */
export function useScreenTask(subject = '') {
  const [busy, setBusy] = useState<readonly string[]>([]);
  const running = useRef(new Set<string>());
  const isMounted = useIsMounted();

  const run = (task: ScreenTask) => {
    const tasks = running.current;
    if (tasks.has(subject)) return;
    tasks.add(subject);
    setBusy([...tasks]);
    void task(() => !isMounted()).finally(() => {
      tasks.delete(subject);
      setBusy([...tasks]);
    });
  };

  return { busy: busy.includes(subject), run };
}
