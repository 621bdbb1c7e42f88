import { act } from '@testing-library/react-native';

import { useSavedArticles, useToggleFavorite } from './favorites';
import { queryKeys } from './keys';
import {
  mockResponse,
  pending,
  renderWithCache,
  requestsTo,
  resetTransport,
  settle,
} from './test-transport';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));
afterEach(resetTransport);

const PATH = '/collections/list';

const respond = ({ offset }: Record<string, unknown>) => ({
  items: [{ id: String(offset), entry_id: String(offset) }],
  has_more: true,
});

test('during a refetch, a long list loads its next page and an article can be removed', async () => {
  mockResponse(PATH, respond);
  const { result } = renderWithCache(() => ({
    list: useSavedArticles({ tagId: 1 }),
    toggle: useToggleFavorite(),
  }));
  const getIds = () =>
    result.current.list.data?.pages.flatMap(({ items }) => items.map(({ id }) => id));
  await settle();
  await act(() => result.current.list.fetchNextPage());

  const firstPage = pending();
  mockResponse(PATH, (body) => (body.offset === 0 ? firstPage.promise : respond(body)));
  act(() => void result.current.list.refetch());
  await settle();
  await act(() => result.current.list.fetchNextPage());
  expect(getIds()).toEqual(['0', '30', '60']);
  const entry = { entryId: '30', entryType: 7, isFavorited: true };
  await act(() => result.current.toggle.mutateAsync(entry));
  expect(getIds()).toEqual(['0', '60']);

  firstPage.resolve({ items: [{ id: 'new', entry_id: 'new' }], has_more: true });
  await settle();
  expect(getIds()).toEqual(['new', '60']);
  const offsets = requestsTo(PATH).map((body) => (body as { offset: number }).offset);
  expect(offsets).toEqual([0, 30, 0, 60, 30]);

  mockResponse(PATH, () => Promise.reject(new Error()));
  await act(() => result.current.list.refetch());
  expect(getIds()).toEqual(['new', '60']);
  expect(result.current.list.isStale).toBe(true);
});

test('after a refetch, a failed next page can be retried, and later changes are fetched', async () => {
  mockResponse(PATH, respond);
  const { cache, result, unmount } = renderWithCache(() => useSavedArticles());
  await settle();
  await act(() => result.current.fetchNextPage());
  mockResponse(PATH, () => Promise.reject(new Error()));
  await act(() => result.current.fetchNextPage());
  await settle();

  const firstPage = pending();
  mockResponse(PATH, (body) => (body.offset === 0 ? firstPage.promise : respond(body)));
  act(() => void result.current.refetch());
  await settle();
  firstPage.resolve(respond({ offset: 0 }));
  await settle();
  expect(result.current.isFetchNextPageError).toBe(true);
  await act(() => result.current.fetchNextPage());
  expect(result.current.isFetchNextPageError).toBe(false);

  // The user leaves the list during a refetch, and then adds a favourite.
  const otherFirstPage = pending();
  mockResponse(PATH, (body) => (body.offset === 0 ? otherFirstPage.promise : respond(body)));
  act(() => void result.current.refetch());
  await settle();
  unmount();
  const queryKey = queryKeys.favorites.list();
  await act(() => cache.invalidateQueries({ queryKey }));
  otherFirstPage.resolve(respond({ offset: 0 }));
  await settle();
  expect(cache.getQueryState(queryKey)?.isInvalidated).toBe(true);
});

test('a next page that is still loading after a refetch keeps the new pages', async () => {
  mockResponse(PATH, respond);
  const { result } = renderWithCache(() => useSavedArticles());
  await settle();
  await act(() => result.current.fetchNextPage());

  const changed = { items: [{ id: 'new', entry_id: 'new' }], has_more: true };
  const firstPage = pending();
  const nextPage = pending();
  const responses = [firstPage.promise, changed, nextPage.promise];
  mockResponse(PATH, ({ offset }) => responses[Number(offset) / 30]);
  act(() => void result.current.refetch());
  await settle();
  act(() => void result.current.fetchNextPage());
  await settle();
  firstPage.resolve(changed);
  await settle();
  nextPage.resolve(respond({ offset: 60 }));
  await settle();
  const ids = result.current.data?.pages.flatMap(({ items }) => items.map(({ id }) => id));
  expect(ids).toEqual(['new', 'new', '60']);
});
