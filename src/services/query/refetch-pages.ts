import {
  type InfiniteData,
  type QueryClient,
  type QueryKey,
  type UseInfiniteQueryOptions,
} from '@tanstack/react-query';

type List = InfiniteData<unknown>;

/**
 * Refetches a mounted list without keeping its next page waiting. While a query refetches its
 * pages, it can't load another one, so this refetches them in a cache entry of their own.
 */
export async function refetchPages(
  client: QueryClient,
  queryKey: QueryKey,
  options?: { cancelRefetch: boolean },
): Promise<void> {
  const query = client.getQueryCache().find<unknown, Error, List>({ queryKey, exact: true });
  const pageCount = query?.state.data?.pages.length ?? 0;
  if (!query || pageCount < 2) return client.refetchQueries({ queryKey, exact: true }, options);

  // The key includes earlier copies. Their pages may lack the latest change.
  await client.cancelQueries({ queryKey });
  const before = query.state;
  const { queryFn, initialPageParam, getNextPageParam } =
    query.options as unknown as UseInfiniteQueryOptions;
  const copyKey = [...queryKey, 'copy'];
  try {
    await client.fetchInfiniteQuery({
      queryKey: copyKey,
      queryFn,
      initialPageParam,
      getNextPageParam,
      pages: pageCount,
      staleTime: 0,
      gcTime: 0,
    });
  } catch {
    // The list is refetched when it is used next.
    void client.invalidateQueries({ queryKey, exact: true, refetchType: 'none' });
    return;
  }
  // Read from the cache, where changes made during the requests have been applied.
  const copy = client.getQueryData<List>(copyKey);
  const { status, error, fetchMeta, fetchStatus, isInvalidated, dataUpdatedAt } = query.state;
  // A change has refetched the whole list in the meantime, so the copy is older.
  if (dataUpdatedAt > before.dataUpdatedAt && !fetchMeta?.fetchMore) return;
  const update = () =>
    client.setQueryData<List>(queryKey, (list) => {
      if (!copy || !list || list.pages.length < pageCount) return undefined;
      if (copy.pages.length < pageCount) return copy;
      return {
        pages: [...copy.pages, ...list.pages.slice(pageCount)],
        pageParams: [...copy.pageParams, ...list.pageParams.slice(pageCount)],
      };
    });
  update();
  if (fetchMeta?.fetchMore) {
    // The running request adds its page to the old ones.
    if (fetchStatus !== 'idle') query.promise?.then(update, () => {});
    // `setQueryData` has reset the error. Without it, the next page couldn't be retried.
    else if (status === 'error') query.setState({ status, error });
  }
  // The copy may lack a change made during its requests.
  if (isInvalidated && !before.isInvalidated) query.invalidate();
}
