import { QueryObserver, useQueryClient } from '@tanstack/react-query';
import { act, waitFor } from '@testing-library/react-native';

import { ApiError } from '@/services/http/errors';

import { patchCached } from './cache-patches';
import { withoutItems } from './history-pages';
import { queryKeys } from './keys';
import { queryClient } from './query-client';
import {
  reportOpened,
  useClearReadingHistory,
  useDeleteReadingHistoryItem,
  useReadingHistoryList,
} from './reading-history';
import {
  mockResponse,
  pending,
  renderWithCache,
  resetTransport,
  requestsTo,
  settle,
} from './test-transport';
import {
  moveToTopOfVoiceHistory,
  useBatchDeleteVoiceHistoryMutation,
  useVoicePlayHistory,
} from './voice';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));
afterEach(resetTransport);

const PAGES = [
  ['1', '2', '3'],
  ['4', '5'],
];

function createPage(cursor: unknown) {
  const index = Number(cursor ?? 0);
  const ids = PAGES[index] ?? [];
  const has_more = index + 1 < PAGES.length;
  return { ids, cursor: has_more ? String(index + 1) : '', has_more, total: 5 };
}

interface Pages {
  pages: { items: { entry_id: string }[]; total: number }[];
}

const getIdsAndTotals = (data?: Pages) =>
  data?.pages.map(({ items, total }) => [items.map((item) => item.entry_id).join(''), total]);

async function renderReadingHistory() {
  mockResponse('/reading/history/list', ({ cursor, query }) => {
    const { ids, ...rest } = createPage(cursor);
    const list = ids.map((id) => ({ id, entry_id: id }));
    return query ? { list: list.slice(0, 1), total: 1, has_more: false } : { list, ...rest };
  });
  const rendered = renderWithCache(() => ({
    list: useReadingHistoryList(),
    found: useReadingHistoryList({ query: ' x ' }),
    first: useDeleteReadingHistoryItem(),
    second: useDeleteReadingHistoryItem(),
    clear: useClearReadingHistory(),
  }));
  await waitFor(() => expect(rendered.result.current.list.hasNextPage).toBe(true));
  return rendered;
}

test('two deletions on different pages update every total, and a failed one restores its row in place', async () => {
  const { result } = await renderReadingHistory();
  await act(() => result.current.list.fetchNextPage());
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([
    ['123', 5],
    ['45', 5],
  ]);

  const [refusal, success] = [pending(), pending()];
  mockResponse('/reading/history/delete', ({ id }) =>
    id === '2' ? refusal.promise : success.promise,
  );
  act(() => result.current.first.mutate({ id: '2' }));
  act(() => result.current.second.mutate({ id: '4' }));
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([
    ['13', 3],
    ['5', 3],
  ]);

  // Another device may have replaced the record, so the list is refetched.
  const refetched = pending();
  mockResponse('/reading/history/list', () => refetched.promise);
  refusal.reject(new ApiError(500, ''));
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([
    ['123', 4],
    ['5', 4],
  ]);
  expect(getIdsAndTotals(result.current.found.data)).toEqual([['1', 1]]);

  // The response still contains the other record, whose deletion is pending.
  const list = ['6', '1', '3', '4', '5'].map((id) => ({ id, entry_id: id }));
  refetched.resolve({ list, total: 5 });
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([['6135', 4]]);
  success.resolve({});
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([['6135', 4]]);

  const before = requestsTo('/reading/history/list').length;
  await act(() => result.current.first.mutateAsync({ id: '1' }));
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([['635', 3]]);
  expect(requestsTo('/reading/history/list')).toHaveLength(before);
});

test('a page that loads during a deletion has the new total, and a failure restores the old one', async () => {
  const { result } = await renderReadingHistory();
  const refusal = pending();
  mockResponse('/reading/history/delete', () => refusal.promise);
  act(() => result.current.first.mutate({ id: '2' }));
  await settle();
  await act(() => result.current.list.fetchNextPage());
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([
    ['13', 4],
    ['45', 4],
  ]);

  refusal.reject(new ApiError(500, ''));
  await waitFor(() =>
    expect(getIdsAndTotals(result.current.list.data)).toEqual([
      ['123', 5],
      ['45', 5],
    ]),
  );
});

test('a response requested before a deletion doesn’t bring the record back', async () => {
  const { result } = await renderReadingHistory();
  const [deletion, response] = [pending(), pending()];
  mockResponse('/reading/history/delete', () => deletion.promise);
  mockResponse('/reading/history/list', () => response.promise);
  act(() => result.current.first.mutate({ id: '2' }));
  await settle();
  act(() => void result.current.list.refetch());
  deletion.resolve({});
  await settle();
  response.resolve({ list: ['1', '2'].map((id) => ({ id, entry_id: id })), total: 2 });
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([['1', 1]]);
});

test('clearing the reading history also clears its search results', async () => {
  const { result } = await renderReadingHistory();
  await act(() => result.current.clear.mutateAsync());
  await settle();
  expect(getIdsAndTotals(result.current.list.data)).toEqual([['', 0]]);
  expect(getIdsAndTotals(result.current.found.data)).toEqual([['', 0]]);
});

test('deleting entries of the listening history also compares their type, and the total is never negative', async () => {
  mockResponse('/voice/history', ({ cursor }) => {
    const { ids, ...rest } = createPage(cursor);
    return { entry_list: ids.map((entry_id) => ({ entry_id, entry_type: 7 })), ...rest, total: 1 };
  });
  const { result } = renderWithCache(() => ({
    history: useVoicePlayHistory(),
    remove: useBatchDeleteVoiceHistoryMutation(),
  }));
  await waitFor(() => expect(result.current.history.hasNextPage).toBe(true));
  await act(() => result.current.history.fetchNextPage());
  await settle();
  const entry_list = [
    { entry_id: '1', entry_type: 7 },
    { entry_id: '2', entry_type: 12 },
    { entry_id: '5', entry_type: 7 },
  ];
  await act(() => result.current.remove.mutateAsync({ entry_list }));
  await settle();
  expect(getIdsAndTotals(result.current.history.data)).toEqual([
    ['23', 0],
    ['4', 0],
  ]);
  expect(requestsTo('/voice/history')).toEqual([{ limit: 20 }, { cursor: '1', limit: 20 }]);
});

test('an entry that is played again moves to the top of the history without a duplicate', async () => {
  const lists = [
    ['1', '2', '3'],
    ['3', '4'],
  ];
  mockResponse('/voice/history', ({ cursor }) => ({
    ...createPage(cursor),
    entry_list: lists[Number(cursor ?? 0)]!.map((entry_id) => ({ entry_id })),
  }));
  const { result } = renderWithCache(() => ({
    history: useVoicePlayHistory(),
    client: useQueryClient(),
  }));
  await waitFor(() => expect(getIdsAndTotals(result.current.history.data)).toEqual([['123', 5]]));
  await act(() => result.current.history.fetchNextPage());
  await settle();
  act(() => moveToTopOfVoiceHistory(result.current.client, '3'));
  await settle();
  const expected = [
    ['312', 5],
    ['4', 5],
  ];
  expect(getIdsAndTotals(result.current.history.data)).toEqual(expected);
  act(() => moveToTopOfVoiceHistory(result.current.client, 'unknown'));
  await settle();
  expect(getIdsAndTotals(result.current.history.data)).toEqual(expected);
});

test('opening an article from a long reading history requests only the first page again', async () => {
  mockResponse('/report_read', () => ({}));
  const mountList = () => {
    const observer = new QueryObserver(queryClient, {
      queryKey: queryKeys.readingHistory.list(),
      staleTime: Infinity,
    });
    return observer.subscribe(() => {});
  };
  const createItems = (...ids: string[]) => ids.map((id) => ({ id, entry_id: id[0]! }));
  const pages = [createItems('a1', 'b1', 'c1'), createItems('d1', 'e1')];
  queryClient.setQueryData(queryKeys.readingHistory.list(), {
    pages: pages.map((items) => ({ items, cursor: 'x', hasMore: true, total: 5 })),
    pageParams: [undefined, 'x'],
  });
  const getIds = () => {
    const list = queryClient.getQueryData<{ pages: { items: { id: string }[] }[] }>(
      queryKeys.readingHistory.list(),
    );
    return list?.pages.map(({ items }) => items.map(({ id }) => id).join(' '));
  };
  const unmountList = mountList();

  const responses = [pending(), pending()];
  mockResponse('/history/list', () => responses[requestsTo('/history/list').length - 1]!.promise);
  void reportOpened({ entry_id: 'd', entry_type: 7 });
  await settle();
  void reportOpened({ entry_id: 'e', entry_type: 7 });
  await settle();
  // While the second response is on its way, the user deletes a record that it contains.
  patchCached(
    queryClient,
    queryKeys.readingHistory.list(),
    withoutItems<{ id: string }>(({ id }) => id === 'a1'),
  );
  responses[1]!.resolve({ list: createItems('e2', 'd2', 'a1'), total: 5, has_more: true });
  await settle();
  responses[0]!.resolve({ list: createItems('d2', 'a1', 'b1'), total: 5, has_more: true });
  await settle();
  expect(getIds()).toEqual(['e2 d2 b1 c1', '']);
  expect(requestsTo('/history/list')).toEqual([{ limit: 20 }, { limit: 20 }]);

  // Another device has cleared the history.
  mockResponse('/history/list', () => ({ list: createItems('c2'), total: 1 }));
  void reportOpened({ entry_id: 'c', entry_type: 7 });
  await settle();
  expect(getIds()).toEqual(['c2']);

  unmountList();
  queryClient.clear();
});
