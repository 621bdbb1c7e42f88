import type { Query, QueryClient } from '@tanstack/react-query';

import { keptBriefEntry, withoutBriefOfDay } from './custom-brief';
import { keptDailyList, toDailyList } from './daily';
import { queryKeys } from './keys';
import { forgetTodayTopics, restoreTodayTopics } from './topics';

/**
 * Fills the cache with what the home tab showed last, before its first drawing. Today it lists the
 * briefings of other days than when they were kept.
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

/** What the device has kept can't be drawn: drops it, and tells whether there was any of it. */
export function giveUpFirstScreen(client: QueryClient): boolean {
  // Nothing else is in the cache before the server has answered.
  const isKept = ({ state }: Query) => state.data !== undefined && state.dataUpdatedAt === 0;
  if (!client.getQueryCache().getAll().some(isKept)) return false;
  forgetFirstScreen();
  void client.resetQueries({ predicate: isKept });
  return true;
}
