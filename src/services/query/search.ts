import { queryOptions, useInfiniteQuery, useQuery, useQueryClient } from '@tanstack/react-query';

import { search, searchInfoSource } from '@/services/api/search';
import { QueryType, type SearchRequest } from '@/services/api/types/search';
import { ApiError } from '@/services/http/errors';

import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';
import { cursorPaging, toPartialPage } from './paging';

const NEWEST_FIRST = 2;

async function fetchResults({ query, ...request }: SearchRequest, latestFirst: boolean) {
  const sort_type = latestFirst ? NEWEST_FIRST : undefined;
  const response = query ? await search({ query, ...request, sort_type }) : undefined;
  return {
    channels: response?.channels ?? [],
    topics: response?.topics ?? [],
    articles: response?.articles ?? [],
    has_more: response?.has_more ?? false,
  };
}

/** Retries once, but not after an `ApiError`: the server would reject the request again. */
const retry = (failureCount: number, error: Error) =>
  !(error instanceof ApiError) && failureCount < 1;

/** Returns a function that restarts the open searches from their first page. */
export function useRestartSearches() {
  const client = useQueryClient();
  return () => void client.resetQueries({ queryKey: queryKeys.search.all, type: 'active' });
}

/** The best results of every kind. */
export function useSearch(text: string, enabled = true, latestFirst = false) {
  const query = text.trim();
  return useQuery({
    queryKey: queryKeys.search.results(text, latestFirst),
    queryFn: () => fetchResults({ query, page_size: 10 }, latestFirst),
    enabled: enabled && query !== '',
    retry,
    ...cacheStrategies.search,
  });
}

/** All results of one kind, page by page. */
export function useSearchInfinite(
  text: string,
  type: QueryType,
  { pageSize = 10, sortByLatest = false, enabled = true } = {},
) {
  const query = text.trim();
  return useInfiniteQuery({
    queryKey: queryKeys.search.typed(text, type, sortByLatest),
    queryFn: async ({ pageParam: page }) => {
      const request = { query, page, page_size: pageSize, query_type: type };
      return { ...(await fetchResults(request, sortByLatest)), nextPage: page + 1 };
    },
    initialPageParam: 1,
    getNextPageParam: (page) => (page.has_more ? page.nextPage : undefined),
    enabled: enabled && query !== '' && type !== QueryType.All,
    retry,
    ...cacheStrategies.search,
  });
}

const linkedChannelOptions = (link: string) =>
  queryOptions({
    queryKey: queryKeys.search.link(link),
    queryFn: async () => {
      const request = { query: link, query_type: QueryType.Channel, page: 1, page_size: 1 };
      return (await search(request))?.channels?.[0] ?? null;
    },
    retry: false,
    networkMode: 'always',
  });

/** Returns a function that finds the channel behind a link. `useLinkedChannel` then returns it. */
export function useLinkSearch() {
  const client = useQueryClient();
  return (link: string) => client.fetchQuery({ ...linkedChannelOptions(link), staleTime: 0 });
}

/** The channel that `useLinkSearch` has found, with its current subscription state. */
export const useLinkedChannel = (link: string) =>
  useQuery({ ...linkedChannelOptions(link), enabled: false }).data;

/** The sources of a category. With a `query`, the matching sources of all categories. */
export function useInfoSourceSearch(category: number, query = '') {
  return useInfiniteQuery({
    queryKey: queryKeys.search.infoSource(category, query),
    queryFn: ({ pageParam }) =>
      toPartialPage(searchInfoSource({ category, query, cursor: pageParam, limit: 30 })),
    ...cursorPaging,
    retry,
    ...cacheStrategies.search,
  });
}
