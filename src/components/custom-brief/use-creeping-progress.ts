import { useEffect, useSyncExternalStore } from 'react';

import { CreepingProgress, progressPct } from './progress';

const creeping = new CreepingProgress();

/** The percentage to display for a brief that is being generated. */
export function useCreepingProgress(progress?: number, briefId = ''): number {
  const shown = useSyncExternalStore(creeping.subscribe, () =>
    creeping.shownFor({ briefId, progress }),
  );
  useEffect(() => creeping.start(), []);
  useEffect(() => creeping.report({ briefId, progress }), [progress, briefId]);
  return progressPct(shown);
}
