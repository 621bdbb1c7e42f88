import { LoadState } from '@/components/loading/LoadState';
import { STAND_IN_SERVER } from '@/settings';
import { usePlayerStore } from '@/shell/player/player-store';

import { listFiles } from '../e2e/list-files';
import { storedBy } from '../e2e/stored-by';
import { TestClient } from '../server/test-client';

import { backToTabs, isLoading, open, shownRoute, shownText, start } from './app-driver';
import { takeFaults } from './faults';
import { server } from './network';
import { ranWorklets } from './ui-thread';

const ROUTES = listFiles('src/app')
  .filter((file) => /(?<!_layout|\+native-intent)\.tsx?$/.test(file))
  .map((file) => file.replace(/(\/index)?\.tsx?$/, ''))
  .sort();

interface Visit {
  /** The parameters that a link or a row would pass to the route. */
  params?: Record<string, string | number>;
  /** A text that must be visible when the route has loaded. */
  shows?: string;
  /** The route that this one redirects to. */
  redirectsTo?: string;
}

/** Routes without an entry are opened without parameters, and must not redirect. */
let visits: Record<string, Visit>;

beforeAll(async () => {
  const client = new TestClient(server);
  const { uid } = await client.login();
  const { articles, topics, channels } = server.world;
  const { briefs, dailies } = server.world.reader(uid);
  const article = articles[0]!;
  const topic = [...topics.values()][0]!;
  const channel = [...channels.values()][0]!;
  const ownChannel = [...channels.values()].at(-1)!;
  const entry = { entryId: article.id, entryType: article.type };
  const link = await client.call('share/link/create', {
    entry_id: article.id,
    entry_type: article.type,
  });
  const shared = {
    params: { shareId: link.data.share_id },
    redirectsTo: '(article)/article-detail',
    shows: article.title,
  };
  const toTabs = { redirectsTo: '(tabs)' };

  visits = {
    '(article)/article-detail': { params: entry, shows: article.title },
    '(article)/article-summary': {
      params: { entryId: topic.summary.id, entryType: topic.summary.type },
      shows: topic.summary.title,
    },
    '(article)/original-web': { params: { url: `${STAND_IN_SERVER}/articles/${article.id}` } },
    '(channel)/card': {
      params: { card_id: '聪明的工具', card_name: '聪明的工具' },
      shows: '人已订阅',
    },
    '(channel)/channel-detail': { params: { channel_id: channel.channel_id }, shows: channel.name },
    '(channel)/channel-info': { params: { channel_id: channel.channel_id }, shows: channel.name },
    '(channel)/create-preview': {
      params: { channel_id: ownChannel.channel_id },
      shows: ownChannel.name,
    },
    '(channel)/edit-channel': { params: { channelId: ownChannel.channel_id }, shows: '万物实验室' },
    '(collection)/tag-detail': { params: { tagId: 1, tagName: '稍后细读' }, shows: '写作素材' },
    '(common)/webview': { params: { url: `${STAND_IN_SERVER}/service`, title: '协议' } },
    '(custom-brief)/custom-brief-detail': {
      params: { brief_id: briefs[0]!.record.brief_id },
      shows: '重新生成',
    },
    '(daily)/daily-detail': {
      params: { daily_id: [...dailies.values()][0]!.record.daily_id },
      shows: '你订阅的',
    },
    // This user is logged in and has finished the first run, so these three redirect.
    // first-run.test.ts opens them.
    '(modals)/login': toTabs,
    '(onboarding)/channels': toTabs,
    '(onboarding)/interests': toTabs,
    '(player)/player': { shows: article.title },
    '(settings)/search': { redirectsTo: '(settings)/library-search' },
    '(share)/image': { params: { ...entry, shareScene: 1 } },
    '(topic)/topic-detail': { params: { topic_id: topic.id }, shows: '精华速览' },
    '+not-found': toTabs,
    'app/[appId]': toTabs,
    'app/[appId]/oauth': toTabs,
    'channel-list': { params: { share_user_id: uid }, shows: '已订阅' },
    's/[shareId]': shared,
    'share-resolve': shared,
  };
  const { setCurrentTrack } = usePlayerStore.getState();
  setCurrentTrack({ id: `tts_${article.id}`, sourceType: 'tts', title: article.title });
  await start({ ...(await storedBy('member', server)), tidewick_debug_unlocked: '1' });
});

afterEach(() => expect(takeFaults()).toEqual([]));

function urlOf(route: string, params: Visit['params'] = {}): string {
  const path = route.replace(/\[(\w+)\]/g, (_, name: string) => String(params[name] ?? name));
  const query = Object.entries(params)
    .filter(([name]) => !route.includes(`[${name}]`))
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`);
  return `/${path}?${query.join('&')}`;
}

test.each(ROUTES)('%s opens with its data', async (route) => {
  const { params, shows = '', redirectsTo } = visits[route] ?? {};
  await backToTabs();
  await open(urlOf(route, params));

  if (redirectsTo) expect(shownRoute()).toContain(redirectsTo);
  else expect(shownRoute()).toBe(route);
  expect(shownText()).toContain(shows);
  expect(shownText()).not.toMatch(/加载失败|重试/);
  expect(isLoading()).toBe(false);
});

test('the tests ran the app as it is compiled for phones', () => {
  expect(String(LoadState)).toContain('compilerRuntime');
  expect(ranWorklets.size).toBeGreaterThan(0);
});
