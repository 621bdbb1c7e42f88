import { useEffect, useState } from 'react';

import { type BodyTab, KEY_POINTS_TAB, OUTLINE_TAB } from '@/features/reader/body/protocol';

import { useArticleSummaryStore } from './article-summary-store';

/** How long an article waits for the stored setting before it opens with the default tab. */
const RESTORE_WAIT_MS = 1000;

export const resolveInitialTab = (preferOutline: boolean): BodyTab =>
  preferOutline ? OUTLINE_TAB : KEY_POINTS_TAB;

/**
 * The tab that an article opens with. Use `initialTab` when `seeded` becomes true, and ignore later
 * changes: it follows the user's setting.
 */
export function useInitialTabSeed(): { seeded: boolean; initialTab: BodyTab } {
  const initialTab = resolveInitialTab(useArticleSummaryStore((state) => state.preferOutlineTab));
  const [seeded, setSeeded] = useState(useArticleSummaryStore.persist.hasHydrated);

  useEffect(() => {
    if (seeded) return;
    const seed = () => setSeeded(true);
    const unsubscribe = useArticleSummaryStore.persist.onFinishHydration(seed);
    // The store may have been hydrated between rendering and this effect.
    const wait = useArticleSummaryStore.persist.hasHydrated() ? 0 : RESTORE_WAIT_MS;
    const timer = setTimeout(seed, wait);
    return () => {
      unsubscribe();
      clearTimeout(timer);
    };
  }, [seeded]);

  return { seeded, initialTab };
}
