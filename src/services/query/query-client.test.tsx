import { onlineManager, QueryClientProvider, useQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import type { ReactNode } from 'react';

import { ApiError, HttpError } from '@/services/http/errors';

import { setupOnlineManager } from './online-manager';
import { clearServerState, queryClient } from './query-client';

let setConnected: (connected: boolean) => void = () => {};
jest.mock('@/platform/network', () => ({
  onNetworkChange: (listener: (connected: boolean) => void) => {
    setConnected = listener;
    return () => {};
  },
}));

const wrapper = ({ children }: { children: ReactNode }) => (
  <QueryClientProvider client={queryClient}>{children}</QueryClientProvider>
);

afterEach(() => queryClient.clear());

test.each([
  ['an expired token', new ApiError(10010, ''), 1],
  ['an ended login', new ApiError(998, ''), 1],
  ['a business error', new ApiError(500, ''), 2],
  ['a failed status', new HttpError(500, ''), 2],
  ['a lost connection', new TypeError('Network request failed'), 2],
])('after %s, a query is retried only if that can help', async (_, error, attempts) => {
  const fetch = jest.fn().mockRejectedValue(error);
  await expect(
    queryClient.fetchQuery({
      queryKey: ['failing'],
      queryFn: fetch,
      retry: queryClient.getDefaultOptions().queries?.retry,
      retryDelay: 0,
    }),
  ).rejects.toBe(error);
  expect(fetch).toHaveBeenCalledTimes(attempts);
});

test('a query that starts offline waits for the connection', async () => {
  setupOnlineManager();
  setConnected(false);
  const fetch = jest.fn().mockResolvedValue('read');
  const { result } = renderHook(() => useQuery({ queryKey: ['waiting'], queryFn: fetch }), {
    wrapper,
  });
  expect(result.current.fetchStatus).toBe('paused');
  expect(fetch).not.toHaveBeenCalled();

  act(() => setConnected(true));
  await waitFor(() => expect(result.current.data).toBe('read'));
  expect(onlineManager.isOnline()).toBe(true);
});

test('a mutation fails at once when offline', async () => {
  setupOnlineManager();
  setConnected(false);
  const mutation = queryClient.getMutationCache().build(queryClient, {
    mutationFn: () => Promise.reject(new TypeError('Network request failed')),
  });
  await expect(mutation.execute(undefined)).rejects.toThrow('Network request failed');
  setConnected(true);
});

test('clearing the cache removes the data from a mounted screen and refetches it', async () => {
  let account = 'first';
  const { result } = renderHook(
    () => useQuery({ queryKey: ['mine'], queryFn: async () => account }),
    { wrapper },
  );
  await waitFor(() => expect(result.current.data).toBe('first'));

  account = 'second';
  act(clearServerState);
  await waitFor(() => expect(result.current.data).not.toBe('first'));
  await waitFor(() => expect(result.current.data).toBe('second'));
});
