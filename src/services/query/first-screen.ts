import type { QueryClient } from '@tanstack/react-query';

import { keptBriefEntry } from './custom-brief';
import { keptDailyList, toDailyList } from './daily';
import { forgetTodayTopics, restoreTodayTopics } from './topics';

/** Fills the cache with what the home tab showed last, before its first drawing. */
export const restoreFirstScreen = (client: QueryClient) =>
  Promise.all([
    restoreTodayTopics(client),
    keptDailyList.restore(client, toDailyList),
    keptBriefEntry.restore(client, (entry) => entry),
  ]);

export function forgetFirstScreen(): void {
  void forgetTodayTopics();
  void keptDailyList.forget();
  void keptBriefEntry.forget();
}
