import { notifyManager, QueryClient, type QueryKey } from '@tanstack/react-query';

import { isAuthFailure } from '@/services/http/errors';

import { CACHE_TIMES } from './cache-strategies';
import { queryKeys } from './keys';

/** Retries once, except after a login error, which a retry can't fix. */
function shouldRetry(failureCount: number, error: Error): boolean {
  if (isAuthFailure(error)) return false;
  return failureCount < 1;
}

export const queryClient = new QueryClient({
  defaultOptions: {
    queries: {
      staleTime: CACHE_TIMES.MEDIUM,
      gcTime: CACHE_TIMES.LONG,
      refetchOnWindowFocus: false,
      retry: shouldRetry,
    },
    // The user waits for the result of a change, so mutations fail at once, even offline.
    mutations: { retry: false, networkMode: 'always' },
  },
});

/**
 * Removes all cached responses. `clear` alone would leave the data on mounted screens; the reset
 * makes them refetch.
 */
export function clearServerState(): void {
  notifyManager.batch(() => {
    for (const query of queryClient.getQueryCache().getAll()) query.reset();
    queryClient.clear();
  });
}

/** Queries whose responses depend on the account's subscriptions, briefs or favourites. */
const ACCOUNT_QUERY_KEYS: readonly QueryKey[] = [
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

/** Refetches the data of open screens after a guest has logged in: the responses may differ now. */
export function refetchAfterLogin(): void {
  for (const queryKey of ACCOUNT_QUERY_KEYS) {
    void queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false });
  }
}

/**
 * After login the server merges the guest's data into the account. Responses requested before that
 * may lack it, so pending queries are cancelled and refetched.
 */
export async function refetchAfterGuestMerge(): Promise<void> {
  const { feed, user, readingHistory } = queryKeys;
  const feeds = [...feed.all, 'subscription'];
  for (const queryKey of [...ACCOUNT_QUERY_KEYS, feeds, user.extra(), readingHistory.all]) {
    // `invalidateQueries` alone doesn't restart the first request of a query.
    await queryClient.cancelQueries({ queryKey, type: 'active' });
    void queryClient.invalidateQueries({ queryKey });
  }
}
