import { QueryClient } from '@tanstack/react-query';

import { markArticles } from './article-marks';
import { queryKeys } from './keys';
import { queryClient } from './query-client';
import { reportOpened } from './reading-history';
import { mockResponse, pending, resetTransport, settle } from './test-transport';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));
afterEach(() => {
  queryClient.clear();
  resetTransport();
});

const createFeed = (feed_list: object[]) => ({ pages: [{ feed_list }], pageParams: [''] });
const article = { entry_id: 'a' };
const topic = { topic_id: 't', related_article: [article] };

test.each([
  ['a feed', queryKeys.feed.subscription('all', 'unread'), createFeed([article]), [1, 1]],
  ["a channel's page", queryKeys.feed.channelPage('c'), createFeed([article]), [1, 1]],
  ['a recommendation', queryKeys.homeRecommend.list(1), createFeed([{ article }]), [1, 1]],
  ['a recommended topic', queryKeys.homeRecommend.list(1), createFeed([{ topic }]), [0, 1]],
  ['the article', queryKeys.articles.detail('a', 'c'), { novel_form: {} }, [0, 1]],
  ["the article's source", [...queryKeys.articles.detail('a'), 'raw'], { resource: {} }, [0, 0]],
  ['another article', queryKeys.articles.detail('b'), { novel_form: {} }, [0, 0]],
])('read and favourite marks: %s', (_, queryKey, data, counts) => {
  const cache = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const marks = (['has_read', 'has_collected'] as const).map((mark) => {
    cache.setQueryData(queryKey, data);
    markArticles(cache, new Set(['a']), mark, true);
    return JSON.stringify(cache.getQueryData(queryKey)).split(`"${mark}":true`).length - 1;
  });
  expect(marks).toEqual(counts);
});

test('an opened article is marked as read at once, even when an older feed response arrives', async () => {
  const report = pending();
  mockResponse('/report_read', () => report.promise);
  const queryKey = queryKeys.feed.subscription('all', 'all');
  const isRead = () => JSON.stringify(queryClient.getQueryData(queryKey)).includes('has_read');
  queryClient.setQueryData(queryKey, createFeed([article]));
  void reportOpened({ entry_id: 'a', entry_type: 7 });
  expect(isRead()).toBe(true);

  const feed = pending<object>();
  const request = queryClient.fetchQuery({ queryKey, queryFn: () => feed.promise });
  report.resolve({});
  await settle();
  feed.resolve(createFeed([article]));
  await request;
  await settle();
  expect(isRead()).toBe(true);
});
