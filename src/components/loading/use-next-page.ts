import { useEffect, useEffectEvent, useRef } from 'react';

interface PagedQuery {
  data?: { pages: readonly unknown[] };
  hasNextPage: boolean;
  isFetching: boolean;
  isFetchNextPageError: boolean;
  fetchNextPage: () => unknown;
}

/** Loads on while no row has come: an empty list has no end that the reader could scroll to. */
export function useFirstRows(query: PagedQuery, isEmpty: boolean): void {
  const { hasNextPage, isFetching, isFetchNextPageError } = query;
  const wantsMore = isEmpty && hasNextPage && !isFetching && !isFetchNextPageError;
  const lookFurther = useEffectEvent(() => void query.fetchNextPage());
  useEffect(() => {
    if (wantsMore) lookFurther();
  }, [wantsMore]);
}

/**
 * For `onEndReached`: loads the next page. A list tells only once that its end has come near. If its
 * pages are refreshed then, or are refreshed before the next one has come, that one still follows.
 */
export function useNextPage(query: PagedQuery): () => void {
  const { data, hasNextPage, isFetching, isFetchNextPageError, fetchNextPage } = query;
  const loaded = data?.pages.length ?? 0;
  /** How many pages there were when the reader came to the end of them. */
  const ended = useRef(0);
  const loadMore = () => {
    // A list whose first page is on its way is at its end too, but nobody has come there.
    if (!hasNextPage) return;
    ended.current = loaded;
    if (!isFetching) void fetchNextPage();
  };
  const catchUp = useEffectEvent(() => {
    if (loaded > 0 && ended.current === loaded && !isFetchNextPageError) loadMore();
  });
  useEffect(() => {
    if (!isFetching) catchUp();
  }, [isFetching]);
  return loadMore;
}
