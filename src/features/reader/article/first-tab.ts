import { useEffect, useState } from 'react';

import { type BodyTab, KEY_POINTS_TAB, OUTLINE_TAB } from '../body/tabs';
import { useArticleSummaryStore } from './article-summary-store';

/** How long an article waits for the stored choice before it opens without it. */
const RESTORE_WAIT_MS = 1000;

export const resolveInitialTab = (preferOutline: boolean): BodyTab =>
  preferOutline ? OUTLINE_TAB : KEY_POINTS_TAB;

/** The tab to open an article on, which counts once `seeded` is set. */
export function useInitialTabSeed(): { seeded: boolean; initialTab: BodyTab } {
  const initialTab = resolveInitialTab(useArticleSummaryStore((state) => state.preferOutlineTab));
  const [seeded, setSeeded] = useState(useArticleSummaryStore.persist.hasHydrated);

  useEffect(() => {
    if (seeded) return;
    const seed = () => setSeeded(true);
    const unsubscribe = useArticleSummaryStore.persist.onFinishHydration(seed);
    // The choice may have been read between the drawing and now.
    const wait = useArticleSummaryStore.persist.hasHydrated() ? 0 : RESTORE_WAIT_MS;
    const timer = setTimeout(seed, wait);
    return () => {
      unsubscribe();
      clearTimeout(timer);
    };
  }, [seeded]);

  return { seeded, initialTab };
}
