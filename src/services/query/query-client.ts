import { notifyManager, QueryClient, type QueryKey } from '@tanstack/react-query';

import { isAuthFailure } from '@/services/http/errors';

import { CACHE_TIMES } from './cache-strategies';
import { queryKeys } from './keys';

/** One retry, but none for a failed login: the request pipeline has already done what can be done. */
function shouldRetry(failureCount: number, error: Error): boolean {
  if (isAuthFailure(error)) return false;
  return failureCount < 1;
}

/** The app's one query cache. */
export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: CACHE_TIMES.MEDIUM,
      gcTime: CACHE_TIMES.LONG,
      refetchOnWindowFocus: false,
      retry: shouldRetry,
    },
    // A reader who waits for a change hears at once that it failed, also without a network.
    mutations: { retry: false, networkMode: 'always' },
  },
});

/**
 * Drops all that was read or sent for one account. Clearing alone would leave its data on the
 * screens that are open; the reset tells them to ask anew.
 */
export function clearServerState(): void {
  notifyManager.batch(() => {
    for (const query of queryClient.getQueryCache().getAll()) query.reset();
    queryClient.clear();
  });
}

/** What depends on whom the reader follows and what they have asked for. */
const OF_THE_READER: readonly QueryKey[] = [
  queryKeys.articles.all,
  queryKeys.channels.all,
  queryKeys.subscriptions.all,
  queryKeys.subscriptionGroups.all,
  queryKeys.watchedSubscriptions.all,
  queryKeys.recommend.all,
  queryKeys.topics.all,
  queryKeys.customBrief.all,
  queryKeys.daily.all,
  queryKeys.homeRecommend.all,
  queryKeys.search.all,
  queryKeys.feed.topics(),
  queryKeys.favorites.all,
  queryKeys.tags.all,
];

/** What a guest has open doesn't know what the account that enters follows and has asked for. */
export function refreshGuestState(): void {
  for (const queryKey of OF_THE_READER) {
    void queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false });
  }
}

/**
 * The account has been given what the reader did as a guest. Any answer asked for before may lack
 * it, so what screens still wait for is asked for anew, too.
 */
export async function refreshBoundState(): Promise<void> {
  const { feed, user, readingHistory } = queryKeys;
  const feeds = [...feed.all, 'subscription'];
  for (const queryKey of [...OF_THE_READER, feeds, user.extra(), readingHistory.all]) {
    // An invalidation alone leaves a first request on its way.
    await queryClient.cancelQueries({ queryKey, type: 'active' });
    void queryClient.invalidateQueries({ queryKey });
  }
}
