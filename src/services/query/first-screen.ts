import type { Query, QueryClient } from '@tanstack/react-query';

import { keptBriefEntry, withoutBriefOfDay } from './custom-brief';
import { keptDailyList, toDailyList } from './daily';
import { queryKeys } from './keys';
import { forgetTodayTopics, restoreTodayTopics } from './topics';

/**
 * Fills the cache with the data that the home tab showed last, before the first render. `dailies`
 * is the current time window of the list of briefings; the stored list may be from an earlier one.
 */
export const restoreFirstScreen = (
  client: QueryClient,
  dailies: { lower: number; upper: number },
) =>
  Promise.all([
    restoreTodayTopics(client),
    keptDailyList.restore(client, queryKeys.daily.list(dailies.lower, dailies.upper), toDailyList),
    keptBriefEntry.restore(client, queryKeys.customBrief.entry(), (entry, isOfToday) =>
      isOfToday ? entry : withoutBriefOfDay(entry),
    ),
  ]);

export function forgetFirstScreen(): void {
  void forgetTodayTopics();
  void keptDailyList.forget();
  void keptBriefEntry.forget();
}

/**
 * Removes the restored data from the cache and the device, because it can't be rendered. Returns
 * false if there was none.
 */
export function giveUpFirstScreen(client: QueryClient): boolean {
  // Only restored data has the update time 0.
  const isKept = ({ state }: Query) => state.data !== undefined && state.dataUpdatedAt === 0;
  if (!client.getQueryCache().getAll().some(isKept)) return false;
  forgetFirstScreen();
  void client.resetQueries({ predicate: isKept });
  return true;
}
