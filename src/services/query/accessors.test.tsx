import { QueryClient } from '@tanstack/react-query';
import { act, waitFor } from '@testing-library/react-native';

import type { CustomBriefConfig } from '@/services/api/types/custom-brief';
import { QueryType } from '@/services/api/types/search';
import { ApiError } from '@/services/http/errors';
import { clearTokens, saveTokens } from '@/services/http/token-store';

import { useArticleDetail, useArticlePrefetch } from './articles';
import { useChannelDiagnosis } from './channels';
import {
  useCustomBriefEntry,
  useCustomBriefList,
  useCustomBriefPolling,
  useEstimateCustomBrief,
  useGenerateCustomBrief,
} from './custom-brief';
import { useDailyDetail, useDailyPolling } from './daily';
import { useAddTags, useSavedArticles, useToggleFavorite } from './favorites';
import { useFeedHelpers, useSubscriptionFeed } from './feed';
import { useHomeRecommend } from './home-recommend';
import { useHotList, useHotTopics } from './hot-list';
import { queryKeys } from './keys';
import { useSearch, useSearchInfinite } from './search';
import { useTagList } from './tags';
import {
  mockResponse,
  pending,
  renderWithCache,
  resetTransport,
  requestsTo,
  settle,
} from './test-transport';
import {
  getPersistedTopics,
  restoreTodayTopics,
  useSubscribeTopic,
  useTopicList,
  useTodayTopicsInfinite,
  useTopicDetail,
  useTopicFeed,
} from './topics';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));

const logIn = () => saveTokens({ accessToken: 'access', authToken: 'auth', userId: 'me', bId: '' });
const advanceTime = (time: number) => act(() => jest.advanceTimersByTimeAsync(time));

beforeEach(logIn);
afterEach(() => {
  resetTransport();
  jest.useRealTimers();
});

test('marks an article as read in every cached feed that contains it, and leaves other feeds unchanged', async () => {
  mockResponse('/feed/subscription', ({ channel_ids }) => ({
    feed_list:
      String(channel_ids) === 'b' ? [{ entry_id: '9' }] : [{ entry_id: '1' }, { entry_id: '2' }],
    has_more: true,
    cursor: '',
  }));
  const { result, cache } = renderWithCache(() => ({
    all: useSubscriptionFeed('all'),
    group: useSubscriptionFeed('news', 'unread', true, ['x', 'y']),
    other: useSubscriptionFeed('b'),
    none: useSubscriptionFeed(undefined),
    helpers: useFeedHelpers(),
  }));
  await waitFor(() => expect(result.current.other.isSuccess).toBe(true));
  await settle();
  const other = cache.getQueryData(queryKeys.feed.subscription('b', 'all'));
  const { helpers, all } = result.current;
  const entries = all.data?.pages[0]?.feed_list ?? [];
  const getReadIds = () =>
    [result.current.all, result.current.group].map((feed) =>
      feed.data?.pages[0]?.feed_list
        .filter((entry) => entry.has_read)
        .map((entry) => entry.entry_id),
    );

  act(() => {
    helpers.markAboveAsRead(entries, 0);
    helpers.markBelowAsRead(entries, 1);
  });
  expect(getReadIds()).toEqual([[], []]);
  act(() => helpers.markBelowAsRead(entries, 0));
  await settle();
  expect(getReadIds()).toEqual([['2'], ['2']]);
  act(() => helpers.markAllAsRead('all', 'all'));
  await settle();
  expect(getReadIds()).toEqual([
    ['1', '2'],
    ['1', '2'],
  ]);
  expect(cache.getQueryData(queryKeys.feed.subscription('b', 'all'))).toBe(other);
  // An empty cursor would request the first page again.
  expect(all.hasNextPage).toBe(false);

  helpers.reportRead(entries, 2, 'all');
  helpers.reportRead(entries, 3, 'news', ['x', 'y']);
  const createEntryRef = (entry_id: string, channel_id: string) => ({
    entry_id,
    entry_type: 7,
    channel_id,
  });
  expect(requestsTo('/report_read')).toEqual([
    { entry_list: [createEntryRef('1', ''), createEntryRef('2', '')], read_mode: 2 },
    { entry_list: [createEntryRef('1', 'x'), createEntryRef('1', 'y')], read_mode: 3 },
  ]);
});

test('a read mark is kept when an older response arrives', async () => {
  mockResponse('/feed/subscription', () => ({
    feed_list: [{ entry_id: '1' }],
    has_more: true,
    cursor: 'next',
  }));
  const { result } = renderWithCache(() => ({
    feed: useSubscriptionFeed('all'),
    helpers: useFeedHelpers(),
  }));
  await waitFor(() => expect(result.current.feed.hasNextPage).toBe(true));
  const nextPage = pending();
  mockResponse('/feed/subscription', () => nextPage.promise);
  act(() => void result.current.feed.fetchNextPage());
  act(() => result.current.helpers.markAsRead('', '', '1'));
  nextPage.resolve({ feed_list: [{ entry_id: '2' }], has_more: false, cursor: '' });
  await settle();
  expect(result.current.feed.data?.pages.flatMap((page) => page.feed_list)).toEqual([
    { entry_id: '1', has_read: true },
    { entry_id: '2' },
  ]);
});

test('a newer refetch of a long feed stops the previous one', async () => {
  mockResponse('/feed/subscription', ({ cursor }) => ({
    feed_list: [{ entry_id: `after ${String(cursor)}` }],
    has_more: cursor !== 'cc',
    cursor: `${String(cursor)}c`,
  }));
  const { result, cache } = renderWithCache(() => useSubscriptionFeed('all'));
  await waitFor(() => expect(result.current.hasNextPage).toBe(true));
  await act(() => result.current.fetchNextPage());
  await act(() => result.current.fetchNextPage());
  const before = requestsTo('/feed/subscription').length;
  void cache.invalidateQueries();
  await act(() => cache.invalidateQueries());
  await settle();
  expect(result.current.data?.pages).toHaveLength(3);
  expect(requestsTo('/feed/subscription')).toHaveLength(before + 1 + 3);
});

test('hot topics and the whole rankings have separate cache entries', async () => {
  const rankings = { topic: [{ topic_id: 't' }], channel: [], article: [] };
  mockResponse('/hot/list?query_type=0', () => rankings);
  const { result } = renderWithCache(() => ({ topics: useHotTopics(), all: useHotList() }));
  await waitFor(() => expect(result.current.topics.data).toEqual(rankings.topic));
  expect(result.current.all.data).toEqual(rankings);
});

test('requests the diagnosis of a channel again at each visit', async () => {
  const visits = ['c', 'd', 'c'];
  let shown = visits[0]!;
  const { rerender } = renderWithCache(() => useChannelDiagnosis(shown, true));
  for (shown of visits) {
    rerender({});
    await settle();
  }
  expect(requestsTo('/diagnosis')).toEqual(visits.map((channel_id) => ({ channel_id })));
});

test('subscribing to a topic updates the cache at once, and its feed requests articles of any length by default', async () => {
  mockResponse('/topic/get', () => ({ topic: { topic_id: 't', has_subscribe: false } }));
  const { result } = renderWithCache(() => ({
    topic: useTopicDetail('t'),
    feed: useTopicFeed('t', { sortType: 1 }),
    subscribe: useSubscribeTopic(),
  }));
  await waitFor(() => expect(result.current.topic.data).toBeTruthy());
  expect(requestsTo('/feed/topic')).toEqual([
    { topic_id: 't', feed_type: 1, cursor: '', content_type: [1], length_type: [], sort_type: 1 },
  ]);
  mockResponse('/topic/get', () => pending().promise);
  await act(() => result.current.subscribe.mutateAsync({ topicId: 't', isSubscribed: false }));
  expect(result.current.topic.data).toMatchObject({ has_subscribe: true });
});

test('a prefetched article is shown at once and then refetched', async () => {
  const { result, rerender } = renderWithCache(() => {
    const { prefetch } = useArticlePrefetch();
    return {
      prefetch,
      article: useArticleDetail(requestsTo('/novel_form/get').length ? 'a' : '', ''),
    };
  });
  mockResponse('/novel_form/get', () => ({ has_collected: false, novel_form: {} }));
  act(() => {
    result.current.prefetch('a', '');
    result.current.prefetch('a', '');
  });
  await settle();
  expect(requestsTo('/novel_form/get')).toHaveLength(1);

  mockResponse('/novel_form/get', () => ({ has_collected: true, novel_form: {} }));
  rerender({});
  expect(result.current.article.data).toEqual({ has_collected: false, novel_form: {} });
  await waitFor(() =>
    expect(result.current.article.data).toEqual({ has_collected: true, novel_form: {} }),
  );
});

test('home recommendations use the number of loaded pages as the cursor', async () => {
  jest.spyOn(console, 'log').mockImplementation(() => {});
  mockResponse('/recommend?recommend_mode=1', () => ({ has_more: true, cursor: 'for the player' }));
  mockResponse('/recommend?recommend_mode=1&cursor=1', () => ({ has_more: false }));
  const { result } = renderWithCache(() => useHomeRecommend());
  await waitFor(() => expect(result.current.hasNextPage).toBe(true));
  await act(() => result.current.fetchNextPage());
  await waitFor(() => expect(result.current.hasNextPage).toBe(false));
  expect(requestsTo('cursor=1')).toHaveLength(1);
});

test("today's topics are stored on the device for a day", async () => {
  mockResponse('/topic/list', () => ({ topics: [{ topic_id: 't' }], cursor: '', has_more: false }));
  const { result } = renderWithCache(() => useTodayTopicsInfinite());
  await waitFor(() => expect(result.current.isSuccess).toBe(true));
  const topics = [{ topic_id: 't' }];
  expect(await getPersistedTopics()).toEqual({ topics, totalCount: 1 });

  const nextStart = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  await restoreTodayTopics(nextStart);
  const [query] = nextStart.getQueryCache().getAll();
  expect(query?.state.data).toMatchObject({ pages: [{ topics }] });
  expect(query?.isStaleByTime(180_000)).toBe(true);

  const later = jest.spyOn(Date, 'now').mockReturnValue(Date.now() + 86_400_000);
  expect(await getPersistedTopics()).toBeNull();
  later.mockRestore();
});

test('a search trims its text and retries after a network error, but not after an error of the server', async () => {
  jest.useFakeTimers();
  mockResponse('/search', ({ query_type }) =>
    Promise.reject(query_type ? new ApiError(500, '') : new Error('offline')),
  );
  renderWithCache(() => [
    useSearch('茶 ', true, true),
    useSearchInfinite('茶', QueryType.Topic),
    useSearchInfinite('茶', QueryType.All),
    useSearch('  '),
  ]);
  await advanceTime(5000);
  const combined = { query: '茶', page: 1, page_size: 10, query_type: 0, sort_type: 2 };
  const typed = { query: '茶', page: 1, page_size: 10, query_type: 2 };
  expect(requestsTo('/search')).toEqual([combined, typed, combined]);
});

describe('briefings', () => {
  beforeEach(() => jest.useFakeTimers());

  test('a new polling ignores earlier results, and after a login error polling waits for a login', async () => {
    mockResponse('/polling', () => ({
      daily_list: [{ daily_id: 'd', upper_time: 5, generate_status: 0 }],
    }));
    let times = [5];
    const { result, rerender } = renderWithCache(() =>
      useDailyPolling(times, { refetchInterval: 5000 }),
    );
    await advanceTime(0);
    const { data } = result.current;
    expect(data).toMatchObject([{ id: 'd', title: '潮芯日报', generateStatus: 0 }]);
    await advanceTime(5000);
    expect(requestsTo('/polling')).toHaveLength(2);
    // The response is the same, so nothing re-renders.
    expect(result.current.data).toBe(data);

    times = [];
    rerender({});
    mockResponse('/polling', () => pending().promise);
    times = [5];
    rerender({});
    await advanceTime(0);
    expect(result.current.data).toBeUndefined();
    expect(requestsTo('/polling')).toHaveLength(3);

    mockResponse('/polling', () => ({}));
    await act(clearTokens);
    await advanceTime(5000);
    expect(requestsTo('/polling')).toHaveLength(5);
    mockResponse('/polling', () => Promise.reject(new ApiError(998, '')));
    await advanceTime(60_000);
    expect(requestsTo('/polling')).toHaveLength(6);
    mockResponse('/polling', () => ({}));
    await act(logIn);
    await advanceTime(0);
    expect(requestsTo('/polling')).toHaveLength(7);
  });

  test('a briefing by a chosen model is polled until it is complete', async () => {
    const states = [1, 1, 0, 1];
    mockResponse('/tidewick_daily/get', () => ({
      tidewick_daily: { generate_status: states.shift() },
    }));
    renderWithCache(() => useDailyDetail('d', false, 'model'));
    await advanceTime(30_000);
    expect(states).toEqual([1]);
  });
});

describe('custom briefs', () => {
  const config: CustomBriefConfig = { scope: 1, time_range: 1, depth: 2, name: '早报' };

  test('an accepted brief is shown as being generated, and is polled while the user is logged in', async () => {
    jest.useFakeTimers();
    const states = [2, 3, 3, 4];
    mockResponse('/custom_brief/entry', () => ({
      entry_state: states.length > 1 ? states.shift() : states[0],
      current_brief_id: 'old',
    }));
    const { result } = renderWithCache(() => ({
      entry: useCustomBriefEntry(),
      generate: useGenerateCustomBrief(),
    }));
    await advanceTime(10_000);
    expect(states).toEqual([3, 3, 4]);

    const stalled = pending();
    mockResponse('/custom_brief/entry', () => stalled.promise);
    mockResponse('/generate', () => ({ result: 4 }));
    act(() => result.current.generate.mutate({ config, save_config: true, source: 'home' }));
    await advanceTime(0);
    expect(result.current.entry.data).toEqual({
      entry_state: 3,
      current_brief_id: 'old',
      brief_name: '早报',
      prefill_config: config,
      progress: 0,
    });

    mockResponse('/custom_brief/entry', () => ({ entry_state: 3 }));
    await act(clearTokens);
    stalled.resolve({ entry_state: 3 });
    const before = requestsTo('/custom_brief/entry').length;
    await advanceTime(30_000);
    expect(requestsTo('/custom_brief/entry')).toHaveLength(before);
  });

  test('a brief is polled until it is complete or has failed', async () => {
    jest.useFakeTimers();
    const states = [0, 0, 2, 0];
    mockResponse('/custom_brief/polling', () => ({ generate_status: states.shift() }));
    renderWithCache(() => useCustomBriefPolling('b'));
    await advanceTime(30_000);
    expect(states).toEqual([0]);
  });

  test('renaming a brief requests no new estimate, and an empty cursor ends the list of briefs', async () => {
    mockResponse('/custom_brief/list', () => ({ brief_list: [], has_more: true, cursor: '' }));
    let name = 'a';
    const { result, rerender } = renderWithCache(() => ({
      estimate: useEstimateCustomBrief({ ...config, name }),
      list: useCustomBriefList(),
    }));
    await settle();
    name = 'b';
    rerender({});
    await settle();
    expect(requestsTo('/estimate')).toEqual([{ config: { scope: 1, time_range: 1, depth: 2 } }]);
    expect(result.current.list.hasNextPage).toBe(false);
  });
});

test('a new favourite refetches the unfiltered list, but not those filtered by tag or text', async () => {
  mockResponse('/collections/list', () => ({ items: [], total: 0 }));
  mockResponse('/feed/subscription', () => ({ feed_list: [{ entry_id: 'a' }, { entry_id: 'b' }] }));
  const { result } = renderWithCache(() => ({
    all: useSavedArticles({ query: '  ' }),
    tagged: useSavedArticles({ tagId: 3, pageNum: 3 }),
    feed: useSubscriptionFeed('news'),
    toggle: useToggleFavorite(),
    tags: useTagList(),
  }));
  await settle();
  const all = { offset: 0, limit: 30 };
  const tagged = { offset: 60, limit: 30, tag_ids: [3] };
  expect(requestsTo('/collections/list')).toEqual([all, tagged]);

  const entry = { entryId: 'a', entryType: 7, isFavorited: false };
  const change = await act(() => result.current.toggle.mutateAsync(entry));
  expect(change).toMatchObject({ favorited: true });
  await settle();
  expect(requestsTo('/collections/list')).toEqual([all, tagged, all]);
});

test('the tags are requested again if one of them could not be added', async () => {
  mockResponse('/collections/add', () => Promise.reject(new ApiError(500, '')));
  const { result } = renderWithCache(() => ({ tags: useTagList(), add: useAddTags() }));
  await settle();
  const entry = { entryId: 'a', entryType: 7, tagIds: [3] };
  await act(() => result.current.add.mutateAsync(entry).catch(() => {}));
  await settle();
  expect(requestsTo('/collection_tags/list')).toHaveLength(2);
});

test('a paged list is empty, not loading, when the server responds with null', async () => {
  mockResponse('/topic/list', () => null);
  const { result } = renderWithCache(() => useTopicList());
  await waitFor(() => expect(result.current.data?.pages).toEqual([{}]));
  expect(result.current).toMatchObject({ isFetching: false, hasNextPage: false });
});
