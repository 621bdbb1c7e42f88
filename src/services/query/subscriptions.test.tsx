import { act, waitFor } from '@testing-library/react-native';

import type { NovelFormDetail } from '@/services/api/types/articles';
import type { ChannelCardContainer, SubscriptionChannel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import type { HotListResult } from '@/services/api/types/hot-list';
import type { RecommendPage } from '@/services/api/types/recommend';
import type { SubscriptionListResponse } from '@/services/api/types/subscriptions';
import { ApiError } from '@/services/http/errors';

import { useChannelDetail, useDeleteChannel } from './channels';
import { queryKeys } from './keys';
import {
  useBatchSubscribe,
  useMoveSubscriptionGroup,
  useSubscriptionGroups,
  useSubscriptionList,
  useToggleSubscription,
  useUpdateSubscription,
  useWatchedSubscriptionList,
} from './subscriptions';
import {
  mockResponse,
  pending,
  renderWithCache,
  resetTransport,
  requestsTo,
  settle,
} from './test-transport';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));
afterEach(resetTransport);

const createChannelRow = (channel_id: string) => ({ subscription_channel: { channel_id } });
const createGroupRow = (group_id: string, ...ids: string[]) => ({
  subscription_group: { group_id, channels: ids.map((channel_id) => ({ channel_id })) },
});
const rows = [
  createChannelRow('a'),
  createGroupRow('news', 'b'),
  createGroupRow('tech', 'c', 'd'),
  createChannelRow('e'),
];

type Refetch = ReturnType<typeof pending>;

const unsubscribe = (channelId: string) => ({ channelId, hasSubscribed: true });

function renderLists() {
  mockResponse('/user_subscribe/list', () => ({ user_subscribes: rows }));
  return renderWithCache(() => ({
    all: useSubscriptionList().data,
    grouped: useSubscriptionList({ grouped: true }).data,
    watched: useWatchedSubscriptionList({ watched_user_id: 'friend' }).data?.subscriptions,
    first: useToggleSubscription(),
    second: useToggleSubscription(),
    update: useUpdateSubscription(),
  }));
}

test("unsubscribing from a group's only channel removes the group from every own list, and an error restores both", async () => {
  const { result } = renderLists();
  await waitFor(() => expect(result.current).toMatchObject({ all: rows, watched: rows }));
  const refusal = pending();
  mockResponse('/user_subscribe/delete', () => refusal.promise);

  act(() => result.current.first.mutate(unsubscribe('b')));
  await settle();
  const without = [rows[0], rows[2], rows[3]];
  // The lists of other users stay unchanged.
  expect(result.current).toMatchObject({ all: without, grouped: without, watched: rows });

  mockResponse('/user_subscribe/list', () => pending().promise);
  refusal.reject(new ApiError(500, ''));
  await settle();
  expect(result.current).toMatchObject({ all: rows, grouped: rows, watched: rows });
});

test('if one of two pending removals fails, only its own channel is restored', async () => {
  const { result } = renderLists();
  await waitFor(() => expect(result.current.all).toEqual(rows));
  const [refusal, success] = [pending(), pending()];
  mockResponse('/user_subscribe/delete', ({ channel_ids }) =>
    String(channel_ids) === 'c' ? refusal.promise : success.promise,
  );
  act(() => result.current.first.mutate(unsubscribe('c')));
  act(() => result.current.second.mutate(unsubscribe('d')));
  await settle();
  expect(result.current.all).toEqual([rows[0], rows[1], rows[3]]);

  mockResponse('/user_subscribe/list', () => pending().promise);
  // A change that the server confirms in the meantime isn't rolled back.
  await act(() => result.current.update.mutateAsync({ channelId: 'a', isAttention: true }));
  refusal.reject(new ApiError(500, ''));
  await settle();
  const attended = { subscription_channel: { channel_id: 'a', is_attention: true } };
  const expected = [attended, rows[1], createGroupRow('tech', 'c'), rows[3]];
  expect(result.current.all).toEqual(expected);

  success.resolve({});
  await settle();
  expect(result.current.all).toEqual(expected);
});

test('a refetch after one removal keeps a channel hidden whose removal is pending', async () => {
  const { result } = renderLists();
  await waitFor(() => expect(result.current).toMatchObject({ all: rows, watched: rows }));
  const slow = pending();
  mockResponse('/user_subscribe/delete', ({ channel_ids }) =>
    String(channel_ids) === 'a' ? {} : slow.promise,
  );
  mockResponse('/user_subscribe/list', () => ({ user_subscribes: rows.slice(1) }));
  act(() => result.current.first.mutate(unsubscribe('a')));
  act(() => result.current.second.mutate(unsubscribe('e')));
  await settle();
  expect(result.current.all).toEqual([rows[1], rows[2]]);

  mockResponse('/user_subscribe/list', () => ({ user_subscribes: [rows[1]] }));
  slow.resolve({});
  await waitFor(() => expect(result.current.all).toEqual([rows[1]]));
});

test('a failed removal does not change data that was fetched after it', async () => {
  const { result, cache } = renderLists();
  await waitFor(() => expect(result.current.all).toEqual(rows));
  const refusal = pending();
  mockResponse('/user_subscribe/delete', () => refusal.promise);
  act(() => result.current.first.mutate(unsubscribe('a')));
  await settle();

  mockResponse('/user_subscribe/list', () => ({ user_subscribes: [createChannelRow('z')] }));
  await act(() => cache.invalidateQueries({ queryKey: queryKeys.subscriptions.all }));
  mockResponse('/user_subscribe/list', () => pending().promise);
  refusal.reject(new ApiError(500, ''));
  await settle();
  expect(result.current.all).toEqual([createChannelRow('z')]);
});

test('a new subscription updates every cached copy of the channel, if the server has confirmed it', async () => {
  const { result, cache } = renderWithCache(useBatchSubscribe);
  const createCachedCopies = (has_subscribed: boolean) => {
    const channelX = { channel_id: 'x', name: '潮汐', has_subscribed };
    const channelY = { channel_id: 'y', name: '海岸', has_subscribed: false };
    const list: SubscriptionChannel[] = [channelY, channelX];
    const entry: FeedEntry = {
      entry_id: '1',
      channel: channelX,
      related_article: [{ entry_id: '2' }],
    };
    const detail: NovelFormDetail = {
      novel_form: { entry_id: '1', channel_id: 'x', channel: channelX },
      channels: list,
    };
    const recommended: RecommendPage = {
      feed_list: [
        { article: entry },
        { sentence: { type: 'quotes', stunt: '潮起', entry_id: '1', channel: channelX } },
        { topic: { topic_id: 't', related_article: [entry] } },
      ],
      cursor: '',
      has_more: false,
    };
    const rankings: HotListResult = { channel: list, topic: [], article: [entry] };
    const containers: ChannelCardContainer[] = [
      { container_name: '编辑精选', card_infos: [{ channels: list }] },
      { container_name: '按兴趣找' },
    ];
    const shared: SubscriptionListResponse = {
      user_subscribes: [
        { subscription_channel: channelX },
        { subscription_group: { group_id: 'g', channels: list } },
      ],
    };
    const paged = (...pages: object[]) => ({ pages, pageParams: pages.map(() => '') });
    const { channels, search, homeRecommend, recommend, articles, feed } = queryKeys;
    return [
      [channels.detail('x'), channelX],
      [channels.detail('y'), channelY],
      [channels.featured(5), containers],
      [channels.byCategory(5), paged({ channels: [channelY] }, {}, { channels: list })],
      [channels.created(), list],
      [homeRecommend.list(1), paged(recommended)],
      [recommend.channels(), [{ channel: channelX }]],
      [recommend.rankings('here'), rankings],
      [articles.detail('1', 'x'), detail],
      [feed.subscription('x', 'all'), paged({ feed_list: [entry] })],
      [search.link('https://tide.example'), channelX],
      [search.typed('潮', 1), paged({ channels: list, articles: [entry] })],
      [queryKeys.watchedSubscriptions.list({ watched_user_id: 'friend' }), shared],
      [channels.updateInfo('x'), 3],
    ] as const;
  };
  for (const [key, data] of createCachedCopies(false)) cache.setQueryData(key, data);
  const untouched = cache.getQueryData(queryKeys.channels.detail('y'));

  mockResponse('/batch_upsert', () => ({ channel_2_subscribe_id: { x: '1' } }));
  const confirmed = await act(() => result.current.mutateAsync({ channelIds: ['x', 'y'] }));
  expect(confirmed).toEqual({ succeededIds: ['x'] });
  for (const [key, data] of createCachedCopies(true))
    expect([key, cache.getQueryData(key)]).toEqual([key, data]);
  expect(cache.getQueryData(queryKeys.channels.detail('y'))).toBe(untouched);
});

test('deleting a channel also removes its subscription and its cached feed', async () => {
  mockResponse('/user_subscribe/list', () => ({ user_subscribes: rows }));
  const { result, cache } = renderWithCache(() => ({
    list: useSubscriptionList().data,
    remove: useDeleteChannel(),
  }));
  await waitFor(() => expect(result.current.list).toEqual(rows));
  const feeds = ['a', 'b', 'all'].map((id) => queryKeys.feed.subscription(id, 'all'));
  for (const key of feeds) cache.setQueryData(key, { pages: [], pageParams: [] });

  mockResponse('/subscription_channel/upsert', () => Promise.reject(new ApiError(500, '')));
  await act(() => result.current.remove.mutateAsync({ channel_id: 'a' }).catch(() => {}));
  expect(cache.getQueryData(feeds[0]!)).toBeDefined();

  mockResponse('/subscription_channel/upsert', () => ({}));
  mockResponse('/user_subscribe/list', () => ({ user_subscribes: rows.slice(1) }));
  await act(() => result.current.remove.mutateAsync({ channel_id: 'a' }));
  expect(result.current.list).toEqual(rows.slice(1));
  expect(feeds.map((key) => cache.getQueryState(key)?.isInvalidated)).toEqual([
    undefined,
    false,
    true,
  ]);
});

test('a change repeats the other settings as another device has left them, or leaves them out', async () => {
  const respond = (subscribe_status: number) => ({
    subscription_channel: { channel_id: 'a', has_subscribed: true, subscribe_status },
  });
  mockResponse('/subscription_channel/get', () => respond(1));
  const { result } = renderWithCache(() => ({
    channel: useChannelDetail('a'),
    update: useUpdateSubscription(),
  }));
  await waitFor(() => expect(result.current.channel.isSuccess).toBe(true));

  const change = { channelId: 'a', pushType: 1, unchanged: ['subscribeStatus' as const] };
  const refetches = [
    { end: (refetch: Refetch) => refetch.resolve(respond(2)), sent: { subscribe_status: 2 } },
    { end: (refetch: Refetch) => refetch.reject(new ApiError(500, '')), sent: {} },
  ];
  for (const { end, sent } of refetches) {
    const refetch = pending();
    mockResponse('/subscription_channel/get', () => refetch.promise);
    act(() => void result.current.channel.refetch());
    act(() => result.current.update.mutate(change));
    await settle();
    const saved = requestsTo('/user_subscribe/upsert').length;
    end(refetch);
    await settle();
    expect(requestsTo('/user_subscribe/upsert').slice(saved)).toEqual([
      { channel_id: 'a', push_type: 1, ...sent },
    ]);
  }
});

test('a change waits for an earlier one of its channel only, and repeats what that one sets', async () => {
  mockResponse('/subscription_channel/get', () => ({
    subscription_channel: { channel_id: 'a', has_subscribed: true, subscribe_status: 1 },
  }));
  const { result } = renderWithCache(() => ({
    channel: useChannelDetail('a'),
    update: useUpdateSubscription(),
  }));
  await waitFor(() => expect(result.current.channel.isSuccess).toBe(true));
  const response = pending();
  mockResponse('/user_subscribe/upsert', () => response.promise);
  act(() => {
    result.current.update.mutate({ channelId: 'a', subscribeStatus: 2 });
    result.current.update.mutate({ channelId: 'a', pushType: 1, unchanged: ['subscribeStatus'] });
    result.current.update.mutate({ channelId: 'b', isAttention: true });
  });
  await settle();
  const sentAtOnce = [
    { channel_id: 'a', subscribe_status: 2 },
    { channel_id: 'b', is_attention: true },
  ];
  expect(requestsTo('/user_subscribe/upsert')).toEqual(sentAtOnce);
  response.resolve({});
  await settle();
  expect(requestsTo('/user_subscribe/upsert')).toEqual([
    ...sentAtOnce,
    { channel_id: 'a', push_type: 1, subscribe_status: 2 },
  ]);
});

test('the groups are refetched after an error, but not for a guest after the login has ended', async () => {
  const { result } = renderWithCache(() => ({
    groups: useSubscriptionGroups(),
    move: useMoveSubscriptionGroup(),
  }));
  await settle();
  for (const [code, count] of [
    [998, 1],
    [500, 2],
  ] as const) {
    mockResponse('/subscription_group/move', () => Promise.reject(new ApiError(code, '')));
    act(() => result.current.move.mutate({ channelIds: ['a'], dstGroupId: 'g' }));
    await settle();
    expect(requestsTo('/subscription_group/list')).toHaveLength(count);
  }
});

test('the list is requested with its filter, sorted by the latest update', async () => {
  renderLists();
  await settle();
  expect(requestsTo('/user_subscribe/list')).toEqual([
    { sort_type: 2 },
    { grouped: true, sort_type: 2 },
    { watched_user_id: 'friend', sort_type: 3 },
  ]);
});
