import { ShareEntryType, ShareScene, type ShareSnapshot } from '@/services/api/types/share';

import {
  buildQuery,
  getAppDeepLinkByTarget,
  getAppRouteBySnapshot,
  getWebPathBySnapshot,
  resolveShareTarget,
} from './share-target';

const { Article, Subscription, Topic, Daily, Multi } = ShareEntryType;
const list = { entry_id: '', entry_type: Subscription, share_scene: ShareScene.ChannelList };

test.each<[string, ShareSnapshot, string | undefined, object, string]>([
  [
    'an article',
    { entry_id: 'a', entry_type: Article, channel_id: 'c', share_scene: ShareScene.ChannelDaily },
    '/article-detail',
    { entryId: 'a', channelId: 'c' },
    '/article/a?shareId=s&channelId=c',
  ],
  [
    'an article by the id in its details, without a channel',
    { entry_id: 'a', entry_type: Multi, share_scene: ShareScene.Article, meta: { entry_id: 'm' } },
    '/article-detail',
    { entryId: 'm' },
    '/article/m?shareId=s',
  ],
  [
    'a topic, whatever its scene',
    { entry_id: 't', entry_type: Topic, share_scene: ShareScene.Article, meta: { topic_id: '' } },
    '/topic-detail',
    { topic_id: 't' },
    '/topic/t?shareId=s',
  ],
  [
    'a briefing',
    { entry_id: 'd', entry_type: Daily, share_scene: ShareScene.ChannelDaily },
    '/daily-detail',
    { dailyId: 'd' },
    '/daily/d?shareId=s',
  ],
  [
    'a channel, never by the channel of an article',
    { entry_id: 'c', entry_type: Subscription, channel_id: 'x', share_scene: 10 },
    '/channel-detail',
    { channel_id: 'c' },
    '/channel/c?shareId=s',
  ],
  ['something unknown', { entry_id: 'x' }, undefined, {}, '/unsupported?shareId=s'],
])('%s', (_name, snapshot, pathname, params, webPath) => {
  const route = getAppRouteBySnapshot(snapshot, 's');
  expect(route).toEqual(pathname ? { pathname, params: { ...params, fromShare: 'true' } } : null);
  expect(getWebPathBySnapshot(snapshot, 's')).toBe(webPath);
  const link = getAppDeepLinkByTarget(resolveShareTarget(snapshot), 's');
  expect(link?.directPath).toBe(pathname?.slice(1));
  if (link) expect(link.query).toMatchObject({ ...params, fromShare: 'true', shareId: 's' });
});

test('a shared subscription list opens the list of the user who shared it', () => {
  expect(getAppRouteBySnapshot(list, 's')).toEqual({
    pathname: '/channel-list',
    params: { share_id: 's', fromShare: 'true' },
  });
  expect(getAppDeepLinkByTarget(resolveShareTarget(list), 's')).toEqual({
    directPath: 'my-subscriptions',
    query: { fromShare: 'true', shareId: 's' },
  });
  expect(getWebPathBySnapshot(list, 's')).toBe('/subscription?shareId=s');
});

test('a query leaves out undefined values and encodes the others', () => {
  expect(buildQuery({ a: '1&2', b: undefined, c: '', 潮: '芯' })).toBe(
    'a=1%262&c=&%E6%BD%AE=%E8%8A%AF',
  );
  expect(getWebPathBySnapshot(list)).toBe('/subscription?');
});
