import { QueryClient, QueryClientProvider, useInfiniteQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { useNextPage } from './use-next-page';

const KEY = ['list'];

test('loads the next page once, even after a refetch or a cancelled request', async () => {
  const client = new QueryClient({ defaultOptions: { queries: { retry: false, gcTime: 0 } } });
  const fetchPage = jest.fn(async (page: number) => page);
  const { result, unmount } = renderHook(
    () => {
      const query = useInfiniteQuery({
        queryKey: KEY,
        queryFn: ({ pageParam }) => fetchPage(pageParam),
        initialPageParam: 1,
        getNextPageParam: (page) => page + 1,
      });
      return { query, loadMore: useNextPage(query) };
    },
    {
      wrapper: ({ children }: { children: ReactNode }) => (
        <QueryClientProvider client={client}>{children}</QueryClientProvider>
      ),
    },
  );
  const shows = (...pages: number[]) =>
    waitFor(() => {
      expect(result.current.query.data?.pages).toEqual(pages);
      expect(result.current.query.isFetching).toBe(false);
    });
  const endReached = () => act(async () => result.current.loadMore());
  const endWithSlowPage = async () => {
    fetchPage.mockReturnValueOnce(new Promise(() => {}));
    await endReached();
    await waitFor(() => expect(result.current.query.isFetchingNextPage).toBe(true));
  };
  await shows(1);

  await endWithSlowPage();
  await act(async () => void client.invalidateQueries({ queryKey: KEY }));
  await shows(1, 2);

  await endWithSlowPage();
  await act(async () => client.cancelQueries({ queryKey: KEY }));
  await shows(1, 2, 3);

  // Neither a refresh nor a failed request loads the next page automatically.
  fetchPage.mockRejectedValueOnce(new Error());
  await endReached();
  await waitFor(() => expect(result.current.query.isFetchNextPageError).toBe(true));
  fetchPage.mockClear();
  await act(async () => client.invalidateQueries({ queryKey: KEY }));
  expect(fetchPage.mock.calls).toEqual([[1], [2], [3]]);
  unmount();
});
