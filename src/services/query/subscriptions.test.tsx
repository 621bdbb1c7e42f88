import { act, waitFor } from '@testing-library/react-native';

import { ApiError } from '@/services/http/errors';

import { queryKeys } from './keys';
import {
  useBatchSubscribe,
  useSubscriptionList,
  useToggleSubscription,
  useUpdateSubscription,
  useWatchedSubscriptionList,
} from './subscriptions';
import { answer, pending, renderWithCache, resetTransport, sentTo, settle } from './test-transport';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));
afterEach(resetTransport);

const channel = (channel_id: string) => ({ subscription_channel: { channel_id } });
const group = (group_id: string, ...ids: string[]) => ({
  subscription_group: { group_id, channels: ids.map((channel_id) => ({ channel_id })) },
});
const rows = [channel('a'), group('news', 'b'), group('tech', 'c', 'd'), channel('e')];

const unsubscribe = (channelId: string) => ({ channelId, hasSubscribed: true });

function renderLists() {
  answer('/user_subscribe/list', () => ({ user_subscribes: rows }));
  return renderWithCache(() => ({
    all: useSubscriptionList().data,
    grouped: useSubscriptionList({ grouped: true }).data,
    watched: useWatchedSubscriptionList({ watched_user_id: 'friend' }).data?.subscriptions,
    first: useToggleSubscription(),
    second: useToggleSubscription(),
    update: useUpdateSubscription(),
  }));
}

test('the only channel of a group takes the group out of every list, and both come back when refused', async () => {
  const { result } = renderLists();
  await waitFor(() => expect(result.current.watched).toEqual(rows));
  const refusal = pending();
  answer('/user_subscribe/delete', () => refusal.promise);

  act(() => result.current.first.mutate(unsubscribe('b')));
  await settle();
  const without = [rows[0], rows[2], rows[3]];
  expect(result.current).toMatchObject({ all: without, grouped: without, watched: without });

  answer('/user_subscribe/list', () => pending().promise);
  refusal.reject(new ApiError(500, ''));
  await settle();
  expect(result.current).toMatchObject({ all: rows, grouped: rows, watched: rows });
});

test('of two removals under way, the one that fails brings back its own channel alone', async () => {
  const { result } = renderLists();
  await waitFor(() => expect(result.current.all).toEqual(rows));
  const [refusal, success] = [pending(), pending()];
  answer('/user_subscribe/delete', ({ channel_ids }) =>
    String(channel_ids) === 'c' ? refusal.promise : success.promise,
  );
  act(() => result.current.first.mutate(unsubscribe('c')));
  act(() => result.current.second.mutate(unsubscribe('d')));
  await settle();
  expect(result.current.all).toEqual([rows[0], rows[1], rows[3]]);

  answer('/user_subscribe/list', () => pending().promise);
  // What the server has confirmed meanwhile stays too.
  await act(() => result.current.update.mutateAsync({ channelId: 'a', isAttention: true }));
  refusal.reject(new ApiError(500, ''));
  await settle();
  const attended = { subscription_channel: { channel_id: 'a', is_attention: true } };
  const expected = [attended, rows[1], group('tech', 'c'), rows[3]];
  expect(result.current.all).toEqual(expected);

  success.resolve({});
  await settle();
  expect(result.current.all).toEqual(expected);
});

test('the lists are fetched again once the last of several removals has its answer', async () => {
  const { result } = renderLists();
  await waitFor(() => expect(result.current.watched).toEqual(rows));
  const slow = pending();
  answer('/user_subscribe/delete', ({ channel_ids }) =>
    String(channel_ids) === 'a' ? {} : slow.promise,
  );
  act(() => result.current.first.mutate(unsubscribe('a')));
  act(() => result.current.second.mutate(unsubscribe('e')));
  await settle();
  expect(result.current.all).toEqual([rows[1], rows[2]]);

  answer('/user_subscribe/list', () => ({ user_subscribes: [rows[1]] }));
  slow.resolve({});
  await waitFor(() => expect(result.current.all).toEqual([rows[1]]));
});

test('a failed removal leaves alone what was fetched after it', async () => {
  const { result, cache } = renderLists();
  await waitFor(() => expect(result.current.all).toEqual(rows));
  const refusal = pending();
  answer('/user_subscribe/delete', () => refusal.promise);
  act(() => result.current.first.mutate(unsubscribe('a')));
  await settle();

  answer('/user_subscribe/list', () => ({ user_subscribes: [channel('z')] }));
  await act(() => cache.invalidateQueries({ queryKey: queryKeys.subscriptions.all }));
  answer('/user_subscribe/list', () => pending().promise);
  refusal.reject(new ApiError(500, ''));
  await settle();
  expect(result.current.all).toEqual([channel('z')]);
});

test('a new subscription shows in every cached copy of the channel that the server confirmed', async () => {
  const { result, cache } = renderWithCache(useBatchSubscribe);
  const copies = (subscribed: boolean) => {
    const one = { channel_id: 'x', has_subscribed: subscribed };
    const other = { channel_id: 'y', has_subscribed: false };
    const page = { channels: [other, one], has_more: false };
    const paged = { pages: [{ channels: [other] }, {}, page], pageParams: ['', '1', '2'] };
    const { channels, search, homeRecommend } = queryKeys;
    return [
      [channels.detail('x'), one],
      [channels.detail('y'), other],
      [channels.featured(5), [{ card_infos: [{ channels: [one] }] }, { container_name: 'none' }]],
      [channels.byCategory(5), paged],
      [channels.search({ keyword: 'x' }), paged],
      [homeRecommend.list(1), { pages: [{ feed_list: [{ channel: one }, {}] }], pageParams: [0] }],
      [
        ['recommend', 'channels'],
        [{ channel: other }, { channel: one }],
      ],
      [search.results('typed'), page],
      [search.typed('x', 1), paged],
      // These have no such flag to show, or are fetched by the screen that shows them.
      [channels.categories(), [{ category: 5, name: 'x' }]],
      [channels.created(), [{ channel_id: 'x', has_subscribed: false }]],
      [channels.updateInfo('x'), 3],
    ] as const;
  };
  for (const [key, data] of copies(false)) cache.setQueryData(key, data);

  answer('/batch_upsert', () => ({ channel_2_subscribe_id: { x: '1' } }));
  const confirmed = await act(() => result.current.mutateAsync({ channelIds: ['x', 'y'] }));
  expect(confirmed).toEqual({ succeededIds: ['x'] });
  for (const [key, data] of copies(true))
    expect([key, cache.getQueryData(key)]).toEqual([key, data]);
});

test('the list is asked by its filter, newest updates first', async () => {
  renderLists();
  await settle();
  expect(sentTo('/user_subscribe/list')).toEqual([
    { sort_type: 2 },
    { grouped: true, sort_type: 2 },
    { watched_user_id: 'friend', sort_type: 3 },
  ]);
});
