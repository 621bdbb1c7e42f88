import { useEffect, useEffectEvent, useRef } from 'react';

interface PagedQuery {
  data?: { pages: readonly unknown[] };
  hasNextPage: boolean;
  isFetching: boolean;
  isFetchNextPageError: boolean;
  fetchNextPage: () => unknown;
}

/** Loads more pages while the list is empty: the user can't scroll to the end of an empty list. */
export function useLoadUntilNotEmpty(query: PagedQuery, isEmpty: boolean): void {
  const { hasNextPage, isFetching, isFetchNextPageError } = query;
  const wantsMore = isEmpty && hasNextPage && !isFetching && !isFetchNextPageError;
  const fetchMore = useEffectEvent(() => void query.fetchNextPage());
  useEffect(() => {
    if (wantsMore) fetchMore();
  }, [wantsMore]);
}

/**
 * Handler for `onEndReached` that loads the next page. Lists call `onEndReached` only once per end.
 * If a refetch is running then, or cancels the request for the next page, that page is loaded
 * afterwards.
 */
export function useNextPage(query: PagedQuery): () => void {
  const { data, hasNextPage, isFetching, isFetchNextPageError, fetchNextPage } = query;
  const pageCount = data?.pages.length ?? 0;
  /** Number of loaded pages when the user reached the end. */
  const pagesAtEnd = useRef(0);
  const loadMore = () => {
    // Lists also call `onEndReached` while they are still empty, before the first page has loaded.
    if (!hasNextPage) return;
    pagesAtEnd.current = pageCount;
    if (!isFetching) void fetchNextPage();
  };
  const loadMissedPage = useEffectEvent(() => {
    if (pageCount > 0 && pagesAtEnd.current === pageCount && !isFetchNextPageError) loadMore();
  });
  useEffect(() => {
    if (!isFetching) loadMissedPage();
  }, [isFetching]);
  return loadMore;
}
