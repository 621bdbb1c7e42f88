import { notifyManager, QueryClient } from '@tanstack/react-query';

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

/** What a guest has open doesn't know what the account that enters follows and has asked for. */
export function refreshGuestState(): void {
  const { feed, ...domains } = queryKeys;
  const known = [
    domains.articles,
    domains.channels,
    domains.subscriptions,
    domains.subscriptionGroups,
    domains.recommend,
    domains.topics,
    domains.customBrief,
    domains.daily,
    domains.homeRecommend,
    domains.search,
  ].map(({ all }) => all);
  for (const queryKey of [...known, feed.topics()]) {
    void queryClient.invalidateQueries({ queryKey }, { cancelRefetch: false });
  }
}
