import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { ApiError } from '@/services/http/errors';
import { queryKeys } from '@/services/query/keys';
import {
  mockResponse,
  pending,
  renderWithCache,
  resetTransport,
  requestsTo,
  settle,
} from '@/services/query/test-transport';
import { ThemeContextProvider } from '@/ui/theme';
import { useToastStore } from '@/ui/toast';

import { FavoriteBannerProvider } from './FavoriteBannerProvider';
import { FavoriteButtonWithBanner } from './FavoriteButtonWithBanner';
import { useTagSearch } from './use-tag-search';

jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));
const mockRequireLogin = jest.fn((action: () => void) => action());
jest.mock('@/shell/auth/use-require-login', () => ({ useRequireLogin: () => mockRequireLogin }));
afterEach(resetTransport);

const metrics = {
  frame: { x: 0, y: 0, width: 400, height: 860 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};
const cache = new QueryClient({
  defaultOptions: { queries: { gcTime: Infinity }, mutations: { gcTime: Infinity } },
});
const star = (entryId: string, initialFavorited = false) => (
  <QueryClientProvider client={cache}>
    <SafeAreaProvider initialMetrics={metrics}>
      <ThemeContextProvider>
        <FavoriteBannerProvider autoHideMs={60_000}>
          <FavoriteButtonWithBanner entryId={entryId} initialFavorited={initialFavorited} />
        </FavoriteBannerProvider>
      </ThemeContextProvider>
    </SafeAreaProvider>
  </QueryClientProvider>
);
const tap = (label: string) => fireEvent.press(screen.getByLabelText(label));

test('rolls back the star and hides the banner if adding fails', async () => {
  const refusal = pending();
  mockResponse('/collections/add', () => refusal.promise);
  render(star('a'));
  tap('收藏');
  expect(screen.getByLabelText('取消收藏')).toBeTruthy();
  expect(screen.getByText('文章收藏成功')).toBeTruthy();
  refusal.reject(new ApiError(500, ''));
  // The banner's exit animation can take long on a busy machine.
  await waitFor(() => expect(screen.queryByText('文章收藏成功')).toBeNull(), { timeout: 20_000 });
  expect(screen.getByLabelText('收藏')).toBeTruthy();
  expect(useToastStore.getState().text).toBe('操作失败，请重试');
}, 25_000);

test('fills the star again without a banner if removing fails', async () => {
  mockResponse('/collections/del', () => Promise.reject(new ApiError(500, '')));
  render(star('a', true));
  tap('取消收藏');
  expect(screen.getByLabelText('收藏')).toBeTruthy();
  await settle();
  expect(screen.getByLabelText('取消收藏')).toBeTruthy();
  expect(screen.queryByText('文章收藏成功')).toBeNull();
});

test('resets when it gets another entry, whatever happens to the first one’s request', async () => {
  const refusal = pending();
  mockResponse('/collections/add', () => refusal.promise);
  const { rerender } = render(star('a'));
  tap('收藏');
  rerender(star('a', true));
  rerender(star('b', true));
  refusal.reject(new ApiError(500, ''));
  await settle();
  tap('取消收藏');
  await settle();
  expect(requestsTo('/collections/del')).toEqual([{ entry_id: 'b', channel_id: '' }]);
});

test('follows its prop, except while its own change is pending', async () => {
  const saved = pending();
  mockResponse('/collections/add', () => saved.promise);
  const { rerender } = render(star('f', true));
  rerender(star('f', false));
  tap('收藏');
  // A response from before the tap.
  rerender(star('f', true));
  rerender(star('f', false));
  expect(screen.getByLabelText('取消收藏')).toBeTruthy();
  saved.resolve({});
  await settle();
  expect(screen.getByLabelText('取消收藏')).toBeTruthy();
  rerender(star('f', true));
  rerender(star('f', false));
  expect(screen.getByLabelText('收藏')).toBeTruthy();
});

test('adds the favourite after a login, even if the star has been filled meanwhile', async () => {
  let logIn = () => {};
  mockRequireLogin.mockImplementationOnce((action) => (logIn = action));
  const { rerender } = render(star('l'));
  tap('收藏');
  rerender(star('l', true));
  act(() => logIn());
  await settle();
  expect(screen.getByLabelText('取消收藏')).toBeTruthy();
  expect([requestsTo('/collections/add').length, requestsTo('/collections/del').length]).toEqual([
    1, 0,
  ]);
});

test('uses only the response for the current text, which also ends the loading state', async () => {
  const [early, late] = [pending(), pending()];
  mockResponse('/search', ({ name }) => (name === '海' ? early.promise : late.promise));
  const { result } = renderWithCache(useTagSearch);
  act(() => void result.current.search('海'));
  act(() => void result.current.search(' 海边 '));
  early.resolve({ tags: [{ tag_id: 1, tag_name: '海' }] });
  await settle();
  expect(result.current).toMatchObject({ results: [], isSearching: true });
  late.resolve({ tags: [{ tag_id: 2, tag_name: '海边' }] });
  await settle();
  const found = { results: [{ id: 2, name: '海边' }], isSearching: false };
  expect(result.current).toMatchObject(found);

  mockResponse('/search', () => Promise.reject(new ApiError(500, '')));
  act(() => void result.current.search('海边的'));
  await settle();
  expect(result.current).toMatchObject(found);
});

test('restores the server’s state in the feeds if two quick taps both fail', async () => {
  const key = queryKeys.feed.subscription('all', 'all');
  cache.setQueryData(key, { pages: [{ feed_list: [{ entry_id: 'c' }] }], pageParams: [''] });
  for (const path of ['add', 'del'])
    mockResponse(`/collections/${path}`, () => Promise.reject(new ApiError(500, '')));
  render(star('c'));
  tap('收藏');
  tap('取消收藏');
  await settle();
  expect(cache.getQueryData(key)).toMatchObject({
    pages: [{ feed_list: [{ entry_id: 'c', has_collected: false }] }],
  });
});
