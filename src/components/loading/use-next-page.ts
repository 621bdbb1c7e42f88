import { useEffect, useEffectEvent, useRef } from 'react';

interface PagedQuery {
  hasNextPage: boolean;
  isFetching: boolean;
  isFetchingNextPage: boolean;
  fetchNextPage: () => unknown;
}

/**
 * For `onEndReached`: loads the next page. A list tells only once that its end has come near,
 * perhaps while its pages are refreshed; the next one then follows.
 */
export function useNextPage(query: PagedQuery): () => void {
  const { hasNextPage, isFetching, isFetchingNextPage, fetchNextPage } = query;
  const isDue = useRef(false);
  const loadMore = () => {
    // A list whose first page is on its way is at its end too, but nobody has come there.
    isDue.current = hasNextPage && isFetching && !isFetchingNextPage;
    if (hasNextPage && !isFetching) void fetchNextPage();
  };
  const catchUp = useEffectEvent(() => {
    if (isDue.current) loadMore();
  });
  useEffect(() => {
    if (!isFetching) catchUp();
  }, [isFetching]);
  return loadMore;
}
