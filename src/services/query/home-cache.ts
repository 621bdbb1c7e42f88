import type { Query, QueryClient } from '@tanstack/react-query';

import { persistedBriefEntry, withoutCurrentBrief } from './custom-brief';
import { persistedDailyList, toDailyList } from './daily';
import { queryKeys } from './keys';
import { clearStoredTopics, restoreTodayTopics } from './topics';

/**
 * Fills the cache with the home tab's topics, briefings and custom brief of the last start, before
 * the first render. `dailyWindow` is the current time window of the list of briefings; the stored
 * list may be from an earlier one.
 */
export const restoreHomeCache = (
  client: QueryClient,
  dailyWindow: { lower: number; upper: number },
) =>
  Promise.all([
    restoreTodayTopics(client),
    persistedDailyList.restore(
      client,
      queryKeys.daily.list(dailyWindow.lower, dailyWindow.upper),
      toDailyList,
    ),
    persistedBriefEntry.restore(client, queryKeys.customBrief.entry(), (entry, isOfToday) =>
      isOfToday ? entry : withoutCurrentBrief(entry),
    ),
  ]);

/** Removes the stored data from the device. The cache in memory stays unchanged. */
export function clearStoredHome(): void {
  void clearStoredTopics();
  void persistedDailyList.remove();
  void persistedBriefEntry.remove();
}

/**
 * Removes the restored data from the cache and the device. Call this if a screen fails to render,
 * because that data may be the cause. Returns false if there was none.
 */
export function discardRestoredHome(client: QueryClient): boolean {
  // Only restored data has the update time 0.
  const isRestored = ({ state }: Query) => state.data !== undefined && state.dataUpdatedAt === 0;
  if (!client.getQueryCache().getAll().some(isRestored)) return false;
  clearStoredHome();
  void client.resetQueries({ predicate: isRestored });
  return true;
}
