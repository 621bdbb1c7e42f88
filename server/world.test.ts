/** @jest-environment node */
import type { SubscriptionChannel } from '@/services/api/types/channels';
import { ReadMode } from '@/services/api/types/enums';
import type { FeedEntry } from '@/services/api/types/feed';
import type { RecommendFeedItem } from '@/services/api/types/recommend';

import { createServer } from './create-server';
import { TestClient } from './test-client';
import { chaptersOf, isShort } from './world/article-text';
import { sentencesOf, sizeOf } from './world/document';
import { SUBJECTS } from './world/subjects';
import { stripHighlights } from './world/text';

/**
 * Date.UTC counts months from zero, so 2 is March. Four o'clock UTC is noon in China.
 */
const START = Date.UTC(2026, 2, 20, 4);
/**
 * The server reads this variable through a closure, so a test moves the server's clock by
 * assigning to it. It is set back before each test.
 */
let now = START;
const server = createServer({ now: () => now });
let client: TestClient;

beforeEach(async () => {
  now = START;
  server.control.reset();
  client = new TestClient(server);
  await client.login();
});

/**
 * Describes a list endpoint for readPages: which field of the data holds the items, and how to get
 * the id of an item.
 */
interface PagedList {
  path: string;
  body: Record<string, unknown>;
  list: string;
  id: (item: Record<string, never>) => string;
}

/**
 * An item without an id gives an empty text, so two such items would count as duplicates below.
 */
const entryIdOf = ({ entry_id }: Record<string, string>) => entry_id ?? '';

/** Reads all pages of a list. Calls `onPage` with the ids of each page. */
async function readPages(
  { path, body, list, id }: PagedList,
  onPage?: (ids: string[]) => Promise<unknown>,
) {
  const found: string[] = [];
  // The first request has an empty cursor, and each later one sends the cursor of the page before.
  // A missing has_more ends the loop just like false.
  for (let cursor = '', more = true; more;) {
    const { data } = await client.call(path, { ...body, cursor });
    const ids = data[list].map(id);
    found.push(...ids);
    // Awaited before the next page is requested, so whatever the callback marks or removes is
    // already changed when the server builds that page.
    await onPage?.(ids);
    cursor = data.cursor;
    more = data.has_more;
  }
  return found;
}

test.each<PagedList>([
  { path: 'feed/subscription', body: { limit: 50 }, list: 'feed_list', id: entryIdOf },
  { path: 'feed/topic', body: { topic_id: '530001', limit: 3 }, list: 'feed_list', id: entryIdOf },
  { path: 'reading/history/list', body: { limit: 9 }, list: 'list', id: entryIdOf },
  {
    path: 'subscription_channel/search',
    body: { limit: 7 },
    list: 'channels',
    id: ({ channel_id }) => channel_id ?? '',
  },
])('paging $path returns every item once', async (listed) => {
  const found = await readPages(listed);
  // The later limit replaces the one in the body, so the same list is read in much larger pages
  // for comparison.
  const expected = await readPages({ ...listed, body: { ...listed.body, limit: 2000 } });
  // Two empty lists would be equal too, so the list must have some items for the comparison to
  // mean anything.
  expect(found.length).toBeGreaterThan(5);
  expect(found).toEqual(expected);
  // A set drops duplicates, so the sizes differ if an id came twice.
  expect(new Set(found).size).toBe(found.length);
});

test('marking articles as read while paging the unread ones skips none', async () => {
  const listed: PagedList = {
    path: 'feed/subscription',
    body: { limit: 60, filter_unread: true },
    list: 'feed_list',
    id: entryIdOf,
  };
  const unread = await readPages(listed);
  // Marking a page shortens the unread list. If the cursor were a plain offset, then after 60
  // marked articles the next 60 would move to the front, and reading on from position 60 would
  // skip them.
  const marked = await readPages(listed, (ids) =>
    client.call('reading/report_read', {
      entry_list: ids.map((entry_id) => ({ entry_id })),
      read_mode: 1,
    }),
  );
  expect(marked).toEqual(unread);
  // The callback has marked each page, including the last, so nothing is left to read.
  expect(await readPages(listed)).toEqual([]);
});

test.each([
  {
    path: 'voice/history',
    list: 'entry_list',
    id: entryIdOf,
    remove: (ids: string[]) =>
      client.call('voice/history/batch_del', {
        entry_list: ids.map((entry_id) => ({ entry_id })),
      }),
  },
  {
    path: 'topic/list',
    list: 'topics',
    id: ({ topic_id }: Record<string, string>) => topic_id ?? '',
    remove: (ids: string[]) =>
      Promise.all(ids.map((topic_id) => client.call('topic/unsubscribe', { topic_id }))),
  },
])(
  'removing the items that $path has returned skips none on its next page',
  async ({ remove, ...rest }) => {
    const listed = { ...rest, body: { limit: 4 } };
    // Read without removing anything, as the order to expect. The second reading below empties the
    // list.
    const all = await readPages(listed);
    // At four items per page, more than eight items need at least three pages, so items are
    // removed before more than one page change.
    expect(all.length).toBeGreaterThan(8);
    expect(await readPages(listed, remove)).toEqual(all);
    expect(await readPages(listed)).toEqual([]);
  },
);

test('a new group comes first, although it has no channel yet', async () => {
  await client.call('subscription_group/upsert', { name: '新分组' });
  const { data } = await client.call('user_subscribe/list', { grouped: true });
  // The group must be listed by itself, as no subscribed channel could bring it into the list.
  expect(data.user_subscribes[0].subscription_group.name).toBe('新分组');
});

test('recommendations begin with unread articles, and stay the same all day', async () => {
  const articles = async (): Promise<FeedEntry[]> => {
    const { data } = await client.get('/api/tidewick/v1/recommend');
    // Recommendations that aren't articles give an empty array, which flatMap drops.
    return data.feed_list.flatMap(({ article }: RecommendFeedItem) => article ?? []);
  };
  const idsOf = (entries: FeedEntry[]) => entries.map(({ entry_id }) => entry_id);
  const isRead = ({ has_read }: FeedEntry) => has_read;
  const first = await articles();
  // Comparing the read entries with an empty list, instead of counting them, makes a failure show
  // which ones were read.
  expect(first.filter(isRead)).toEqual([]);

  // Marks up to 300 articles as read, to see whether the recommendations of the same day change in
  // response.
  const entry_list = server.world.articles.slice(0, 300).map(({ id }) => ({ entry_id: id }));
  await client.call('reading/report_read', { read_mode: ReadMode.Exposure, entry_list });
  expect(idsOf(await articles())).toEqual(idsOf(first));
  // A day later a new selection is due, and it must leave out the articles marked above.
  now += 24 * 3_600_000;
  expect((await articles()).filter(isRead)).toEqual([]);
});

test('a guest can browse, and gets the login error for what needs an account', async () => {
  const guest = new TestClient(server);
  const responses = await Promise.all([
    guest.get('/api/tidewick/v1/recommend?recommend_mode=1'),
    guest.get('/api/tidewick/v1/recommend?recommend_mode=4'),
    guest.get('/api/tidewick/v1/hot/list?query_type=0'),
    guest.call('topic/list', { today_topic: true }),
    guest.call('tidewick_daily/list'),
    guest.call('custom_brief/entry'),
    guest.call('subscription_channel/category'),
    guest.call('user_subscribe/list'),
  ]);
  // Comparing all codes at once shows in a failure which of the calls was refused.
  expect(responses.map(({ code }) => code)).toEqual(responses.map(() => 0));
  expect((await guest.call('collections/add', { entry_id: '9100001' })).code).toBe(998);
});

test('a new channel waits for its confirmation, and contains what its filter matches', async () => {
  const { data: found } = await client.call('info_source/search', { limit: 100 });
  const conditions = [{ field: 'title', operator: 'include', value: '模型' }];
  // The empty channel_id asks for a new channel, and the filter is sent as JSON text inside the
  // JSON body. Status 5 saves the channel unconfirmed, and the second upsert confirms it with
  // status 2.
  const subscription_channel = {
    channel_id: '',
    name: '模型观察',
    info_sources: found.info_sources,
    is_resource_filter: true,
    condition_groups: JSON.stringify([{ id: 'a', conditions }]),
    status: 5,
  };
  const { data: saved } = await client.call('subscription_channel/upsert', {
    subscription_channel,
  });
  const get = (status?: number) =>
    client.call('subscription_channel/get', { channel_id: saved.channel_id, status });
  // An unconfirmed channel is found only when its status is asked for, so the same call without
  // one fails until the confirmation.
  expect((await get()).code).not.toBe(0);
  expect((await get(5)).data.subscription_channel.name).toBe('模型观察');

  const confirmed = { ...subscription_channel, channel_id: saved.channel_id, status: 2 };
  await client.call('subscription_channel/upsert', { subscription_channel: confirmed });
  const { data } = await client.call('feed/subscription', { channel_ids: [saved.channel_id] });
  // Joins both titles, because the filter may have matched either the original or the translated
  // one.
  const titles = data.feed_list.map(
    ({ title, translated_title = '' }: Record<string, string>) => `${title}${translated_title}`,
  );
  // An empty feed would pass the next check without testing the filter.
  expect(titles.length).toBeGreaterThan(0);
  expect(titles.filter((title: string) => !title.includes('模型'))).toEqual([]);
  expect((await get()).data.subscription_channel).toMatchObject({
    has_subscribed: true,
    can_edit: true,
  });
});

test('an article is assigned only to a channel that contains it', async () => {
  // This is the uid of the ready account, the first that Accounts creates, so these are the
  // channels of the logged-in user.
  const ownChannels = [...server.world.channels.values()].filter(
    ({ creator_id: id }) => id === '60210001',
  );
  const idsByChannel = new Map<string, string[]>();
  for (const { id } of server.world.articles) {
    // Articles are saved one at a time, so that the first entry of the voice list is the one just
    // saved and its channel can be noted.
    const { data } = await client.call('voice/save_list', { entry_list: [{ entry_id: id }] });
    expect(data).toBeNull();
    const [entry] = (await client.call('voice/list')).data.entry_list;
    const channelId = entry.channel.channel_id;
    idsByChannel.set(channelId, [...(idsByChannel.get(channelId) ?? []), id]);
  }
  for (const { channel_id } of ownChannels) {
    const feed = { path: 'feed/subscription', list: 'feed_list', id: entryIdOf };
    const articles = await readPages({ ...feed, body: { channel_ids: [channel_id] } });
    // The feed may hold more than the articles assigned to the channel, but none of those may be
    // missing. A channel without assigned articles passes.
    expect(articles).toEqual(expect.arrayContaining(idsByChannel.get(channel_id) ?? []));
  }
});

test('a deleted channel disappears for its creator, and stays without articles for others', async () => {
  const { data } = await client.call('subscription_channel/search', { query_self_created: true });
  const [{ channel_id, name, info_sources }] = data.channels;
  // This client never logs in, so the other subscriber is a guest.
  const other = new TestClient(server);
  await other.call('user_subscribe/upsert', { channel_id });
  const feed = async () => (await other.call('feed/subscription')).data.feed_list.length;
  expect(await feed()).toBeGreaterThan(0);

  // Status 6 deletes the channel through the same upsert call that creates and confirms one.
  const subscription_channel = { channel_id, name, info_sources, status: 6 };
  await client.call('subscription_channel/upsert', { subscription_channel });
  // The rows are searched as text, so the id is found at any depth of the answer.
  const rows = async (reader: TestClient) =>
    JSON.stringify((await reader.call('user_subscribe/list')).data);
  expect(await rows(client)).not.toContain(channel_id);
  expect(await rows(other)).toContain(channel_id);
  // The same feed had articles before the deletion, so the row that remains for the guest is now
  // empty.
  expect(await feed()).toBe(0);
});

test('each selected interest has several of the first channels', async () => {
  const chosen = SUBJECTS.filter(({ id }) => ['food', 'travel', 'ai'].includes(id));
  const categories = chosen.map(({ category }) => category);
  const { data } = await client.call('subscription_channel/search', { categories, limit: 8 });
  // Takes the category of a channel's first source as that of the channel. A channel without
  // sources gives undefined, which matches no category.
  const found = data.channels.map(
    ({ info_sources: [source] = [] }: SubscriptionChannel) => source?.info_source_category,
  );
  // Eight places for three interests: each must get at least two, so one interest can't fill the
  // list.
  for (const category of categories) {
    expect(
      found.filter((foundCategory: number) => foundCategory === category).length,
    ).toBeGreaterThan(1);
  }
});

test('the official channels of some sources contain only these sources', async () => {
  const source_ids = [...server.world.sources.keys()].slice(0, 2);
  const { data } = await client.call('subscription_channel/list_official', { source_ids });
  const sources = data.channels.flatMap(({ info_sources = [] }: SubscriptionChannel) =>
    info_sources.map(({ info_source_id }) => info_source_id),
  );
  // The order counts as well: the sources must come back as they were asked for, without extra or
  // repeated ones.
  expect(sources).toEqual(source_ids);
});

test('a briefing is pending at first, and then has its blocks', async () => {
  const { data } = await client.call('tidewick_daily/cal', { force_cal: true });
  // The briefing's upper_time identifies it in the polling call.
  const daily_list = [data.tidewick_daily.upper_time];
  const poll = async () =>
    (await client.call('tidewick_daily/polling', { daily_list })).data.daily_list[0];
  expect(await poll()).toMatchObject({ generate_status: 1, blocks: [] });
  // Moving the clock is enough to finish the briefing, so the test needs no real waiting.
  now += server.world.generationTime;
  const done = await poll();
  // A finished briefing has no generate_status, just as toJson leaves out a zero.
  expect(done.generate_status).toBeUndefined();
  expect(done.blocks.length).toBeGreaterThan(2);
});

test('the content is complete, and the same for the same seed', () => {
  const { articles, sources } = server.world;
  const kinds = [...sources.values()].map((source) => source.info_source_type);
  expect(new Set(kinds)).toEqual(new Set([1, 2, 3, 4]));
  // Short articles are left out, as the minimum length below doesn't apply to them.
  const sizes = articles
    .filter((article) => !isShort(article))
    .map((article) => sizeOf(chaptersOf(article)));
  expect(Math.min(...sizes)).toBeGreaterThan(500);
  // A second server with the same start time and default options must produce the same titles in
  // the same order.
  const twin = createServer({ now: () => START }).world;
  expect(twin.articles.map(({ title }) => title)).toEqual(articles.map(({ title }) => title));
});

test('no text is repeated, neither in a list nor below a summary', async () => {
  const { articles, topics } = server.world;
  // Articles and topic summaries both have an abstract and viewpoints, so their sentences can be
  // checked together, also against each other.
  const sentences = [...articles, ...[...topics.values()].map(({ summary }) => summary)].flatMap(
    ({ abstract, viewpoints }) => [abstract, ...viewpoints].flatMap(sentencesOf),
  );
  // Without their highlights, two sentences that differ only in the marked words count as the
  // same.
  const texts = sentences.map((sentence) => stripHighlights(sentence).trim());
  // indexOf finds the first occurrence, so only later copies remain: of a, b, a the last a is
  // kept. A failure therefore shows the repeated sentences.
  expect(texts.filter((sentence, index) => texts.indexOf(sentence) !== index)).toEqual([]);
  // Braces, equals signs and the word undefined would show that markup or a missing value got into
  // a text.
  expect(texts.filter((sentence) => /[{}=]|undefined/.test(sentence))).toEqual([]);

  const described: string[] = [];
  for (const { id } of articles) {
    const { novel_form: form } = (await client.call('novel_form/get', { entry_id: id })).data;
    // The points are shown below the description, so none may appear in it word for word.
    for (const point of form.viewpoints) expect(form.description).not.toContain(point);
    described.push(...sentencesOf(form.description));
  }
  // Collected over all articles, so a sentence may not return in the description of another
  // article either.
  expect(new Set(described).size).toBe(described.length);
});

test('every day has the articles that its briefing counts', async () => {
  const { data } = await client.call('tidewick_daily/list');
  // Briefings that still have a generate_status aren't finished, and their blocks can't be counted
  // yet.
  const finished = data.daily_list.filter(
    (daily: { generate_status?: number }) => daily.generate_status === undefined,
  );
  expect(finished.length).toBeGreaterThan(10);
  for (const { sub_channel_update_cnt, blocks } of finished) {
    expect(sub_channel_update_cnt).toBeGreaterThan(2);
    expect(blocks.length).toBeGreaterThan(2);
  }
});

test('a server that runs for days has news on each of them, in the same order', async () => {
  const order = () => server.world.articles.map(({ id }) => id);
  const first = order();
  // Steps of nine hours, from 0 to 117, visit different times of day: 4, 13, 22 and then 7 o'clock
  // UTC.
  for (let hours = 0; hours < 24 * 5; hours += 9) {
    now = START + hours * 3_600_000;
    await client.login();
    const topics = await client.call('topic/list', { today_topic: true });
    expect(topics.data.topics.length).toBeGreaterThan(1);
    const { data } = await client.call('tidewick_daily/cal', { force_cal: true });
    expect(data.tidewick_daily.sub_channel_update_cnt).toBeGreaterThan(5);
    const times = server.world.articles.map(({ time }) => time);
    // sort works in place, so it gets a copy. Otherwise the list would be compared with itself and
    // always match.
    expect(times).toEqual([...times].sort((a, b) => b - a));
    // Article times are in seconds and the clock is in milliseconds. Even the newest article must
    // lie in the past.
    expect(times[0]).toBeLessThan(now / 1000);
    // The times may move along with the clock, but the articles must keep their order from before
    // the first step.
    expect(order()).toEqual(first);
  }
});

test('a dormant channel can be activated, and an empty channel has a diagnosis', async () => {
  const { channels } = server.world;
  const dormantId = [...channels.values()].find(
    (channel) => channel.channel_level === 3,
  )?.channel_id;
  const emptyChannel = [...channels.values()].find(({ name }) => name === '极光预报');
  const conditions = [{ field: 'title', operator: 'include', value: '没有人写过的词' }];
  // Changes the channel in the server's world directly, giving it a filter for a phrase that no
  // title contains.
  Object.assign(emptyChannel ?? {}, { condition_groups: JSON.stringify([{ conditions }]) });
  const reason = async (channel_id = '') =>
    (await client.call('feedback/subscription_channel/diagnosis', { channel_id })).data.reason_code;
  // Both reasons are read before the activation, which changes the first: the dormant channel goes
  // from 1 to 8, while the empty one gives 5.
  const before = [await reason(dormantId), await reason(emptyChannel?.channel_id)];
  await client.call('subscription_channel/activate', { channel_id: dormantId });
  expect([...before, await reason(dormantId)]).toEqual([1, 5, 8]);
});

test('new tags are added to the existing tags of a favourite', async () => {
  const entry_id = server.world.articles[0]?.id;
  await client.call('collections/add', { entry_id, tag_ids: [1] });
  // Sends only the second tag. If it replaced the first one, the article would no longer have both
  // tags that the list is asked for.
  await client.call('collections/add', { entry_id, tag_ids: [2] });
  const { data } = await client.call('collections/list', { tag_ids: [1, 2], limit: 100 });
  expect(data.items.map((item: Record<string, string>) => item.entry_id)).toContain(entry_id);
});
