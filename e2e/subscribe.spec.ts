import type { Page } from '@playwright/test';

import type { TestClient } from '../server/test-client';
import type { FeedEntry, FeedListPage } from '../src/services/api/types/feed';
import type { UserSubscribe } from '../src/services/api/types/subscriptions';

import { leaveApp, returnToApp } from './app-state';
import { expect, test } from './fixtures';
import { logInByPassword, logOut } from './log-in';
import { verticalSwipe, horizontalSwipe, largestScrollOffset, touch } from './touch';

test.use({ reader: 'member' });

const FEED_PATH = '/api/tidewick/v1/feed/subscription';
const REPORT_PATH = '/api/tidewick/v1/reading/report_read';

const heading = (page: Page) => page.getByRole('link').filter({ visible: true });
/** A translated title follows a tag with its original language, so it can't be matched exactly. */
const article = (page: Page, { title = '', translated_title }: FeedEntry) =>
  translated_title ? page.getByText(translated_title) : page.getByText(title, { exact: true });
const isGrey = (page: Page, entry: FeedEntry) =>
  article(page, entry)
    .first()
    .evaluate((text) => getComputedStyle(text).color === 'rgba(0, 0, 0, 0.4)');

async function membersOf(client: TestClient, name: string) {
  const { data } = await client.call('user_subscribe/list');
  const group = (data.user_subscribes as UserSubscribe[]).find(
    ({ subscription_group }) => subscription_group?.name === name,
  )?.subscription_group;
  return group?.channels ?? [];
}

async function open(page: Page) {
  await page.goto('/subscribe');
  await expect(page.getByRole('button', { name: '全部已读' })).toBeVisible();
}

test('taps and swipes switch between channels, and inside a group', async ({
  page,
  client,
  server,
}) => {
  const members = await membersOf(client, '每天必看');
  const updated = members.filter(({ has_updated }) => has_updated);
  const [first = '?', second = '?'] = [...new Set([...updated, ...members])].map(
    ({ name }) => name,
  );
  await open(page);
  await page.getByRole('tab', { name: '每天必看' }).click();
  await expect(page.getByText('分组', { exact: true })).toBeInViewport();
  await page.getByRole('tab', { name: '点击展开' }).click();

  const selected = page.getByRole('tab', { selected: true }).first();
  await expect(selected).toContainText(first);
  await expect(heading(page).getByText(first)).toBeInViewport();
  if (updated.length < members.length) await page.getByRole('tab', { name: '展开全部' }).click();
  await touch(page, horizontalSwipe(350, 50, 500));
  await expect(selected).toContainText(second);
  await expect(heading(page).getByText(second)).toBeInViewport();

  const visited = server.control
    .received('/api/tidewick/v1/behavior/report')
    .map(({ body }) => (body as { item_list: { entry_id: string }[] }).item_list[0]?.entry_id);
  expect(visited).toHaveLength(4);
  expect(new Set(visited).size).toBe(4);
});

test('a tap on a channel also counts while the pager is still moving', async ({ page }) => {
  await open(page);
  const channels = page.getByRole('tab');
  await channels.nth(4).click();
  await channels.first().click();
  await page.waitForTimeout(1000);
  await expect(channels.first()).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByRole('button', { name: '分享' }).first()).toBeInViewport();
});

test('an empty group shows no articles, and sends no request', async ({ page, client, server }) => {
  await client.call('subscription_group/upsert', { name: '还没想好' });
  await open(page);
  const group = page.getByRole('tab', { name: '还没想好' });
  // The group is at the end of the strip, so scroll there.
  await page.getByRole('tab', { name: '每天必看' }).hover();
  await expect(async () => {
    await page.mouse.wheel(3000, 0);
    await group.click({ timeout: 1000 });
  }).toPass();
  await expect(page.getByText('暂无文章', { exact: true })).toBeInViewport();
  for (const { body } of server.control.received(FEED_PATH)) {
    expect(body).not.toMatchObject({ channel_ids: [] });
  }
});

test('a feed keeps its scroll position when its tab moves in the strip', async ({
  page,
  client,
}) => {
  const [newest] = (await membersOf(client, '每天必看')).toSorted(
    (a, b) => (b.last_update_time ?? 0) - (a.last_update_time ?? 0),
  );
  await open(page);
  await page.getByRole('tab', { name: '每天必看' }).click();
  await expect(page.getByText('分组', { exact: true })).toBeInViewport({ ratio: 1 });
  await page.mouse.move(200, 500);
  await expect(async () => {
    await page.mouse.wheel(0, 600);
    expect(await largestScrollOffset(page)).toBeGreaterThan(1500);
  }).toPass();
  const second = page.getByRole('tab').nth(1);
  await expect(second).toHaveAttribute('aria-selected', 'true');

  // Without its most recently updated channel, the group moves back in the strip.
  await page.getByRole('link', { name: newest?.name, exact: true }).last().dispatchEvent('click');
  for (const name of ['已订阅', '取消订阅', '确认取消']) {
    await page.getByRole('button', { name, exact: true }).click();
  }
  await expect(page.getByText('已取消订阅')).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goBack();
  await expect(second).toHaveAttribute('aria-selected', 'false');
  await expect(page.getByText('分组', { exact: true })).toBeInViewport({ ratio: 1 });
  expect(await largestScrollOffset(page)).toBeGreaterThan(500);
});

test('articles are marked as read one by one, from a position on, and all at once', async ({
  page,
  client,
  server,
}) => {
  const { data } = await client.call('feed/subscription', { limit: 30, filter_unread: true });
  const [first, second, third, fourth] = data.feed_list as [
    FeedEntry,
    FeedEntry,
    FeedEntry,
    FeedEntry,
  ];
  await open(page);
  await article(page, first).click();
  await expect(page).toHaveURL(/article-detail/);
  await page.goBack();
  await expect.poll(() => isGrey(page, first)).toBe(true);
  expect(await isGrey(page, second)).toBe(false);

  await article(page, third).click({ delay: 700 });
  await page.getByText('以上标记为已读').click();
  await expect.poll(() => isGrey(page, second)).toBe(true);
  expect(await isGrey(page, third)).toBe(false);
  await server.control.waitFor(REPORT_PATH);

  await page.getByRole('tab', { name: '未读' }).click();
  await expect(article(page, third).filter({ visible: true }).first()).toBeInViewport();
  await expect(article(page, second)).toHaveCount(0);
  await expect(page.getByText('加载中')).toBeHidden();
  await page.reload();
  await expect(article(page, fourth)).toBeVisible();

  await page.getByRole('button', { name: '全部已读' }).click();
  await page.getByText('确定', { exact: true }).click();
  await expect(page.getByText('暂无未读文章')).toBeVisible();
  await page.reload();
  await expect(page.getByText('暂无未读文章')).toBeVisible();
});

test('a feed that fails to load shows an error, and can be retried', async ({
  page,
  server,
  context,
}) => {
  server.control.fail(FEED_PATH, { status: 500 }, 2);
  await page.goto('/subscribe');
  await expect(page.getByText('加载失败，点击重试')).toBeVisible();
  server.control.fail(FEED_PATH, { status: 500 }, 2);
  await page.getByRole('tab', { name: '首页' }).click();
  await page.getByRole('tab', { name: '订阅' }).click();
  await server.control.waitFor(FEED_PATH, 4);
  await page.getByText('加载失败，点击重试').click();
  await expect(page.getByRole('button', { name: '全部已读' })).toBeVisible();
  await expect(page.getByText('加载失败，点击重试')).toBeHidden();

  const count = server.control.count(FEED_PATH);
  await touch(page, verticalSwipe(300, 600));
  await server.control.waitFor(FEED_PATH, count + 1);

  await page.waitForTimeout(1000);
  await context.setOffline(true);
  await touch(page, verticalSwipe(300, 600));
  await expect(page.getByText('网络不可用，请检查网络连接')).toBeVisible();
  await context.setOffline(false);
  await page.waitForTimeout(1000);
  await touch(page, verticalSwipe(300, 600));
  await server.control.waitFor(FEED_PATH, count + 2);
});

test('the unread feed hides articles that were read before it is refetched', async ({
  page,
  client,
  server,
}) => {
  const { data } = await client.call('feed/subscription', { limit: 30, filter_unread: true });
  const [first, second, third] = data.feed_list as [FeedEntry, FeedEntry, FeedEntry];
  const all = page.getByRole('tab', { name: '全部', exact: true }).last();
  const unread = page.getByRole('tab', { name: '未读' });
  await open(page);
  for (const [entry, next] of [
    [first, second],
    [second, third],
  ] as const) {
    await unread.click();
    await article(page, entry).click();
    await expect(page).toHaveURL(/article-detail/);
    await page.goBack();
    await all.click();
    await expect(page.getByText('加载中')).toBeHidden();
    const release = server.control.hold(FEED_PATH);
    await unread.click();
    await expect(article(page, next)).toBeInViewport();
    await expect(article(page, entry)).toHaveCount(0);
    release();
    await all.click();
  }
});

test('the user can leave the tab while a filter is loading', async ({ page, server }) => {
  await page.goto('/');
  await page.getByRole('tab', { name: '订阅' }).click();
  await expect(page.getByRole('button', { name: '全部已读' })).toBeVisible();
  server.control.hold(FEED_PATH);
  await page.getByRole('tab', { name: '未读' }).click();
  await expect(page.getByText('加载中')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('加载中')).toBeHidden();
  await page.getByRole('tab', { name: '订阅' }).click();
  await page.getByRole('tab', { name: '发现' }).click();
  await expect(page).toHaveURL(/discover$/);
});

test('after a long time in the background the feed is refetched, unless the user has scrolled down', async ({
  page,
  client,
  server,
}) => {
  const { data } = await client.call('feed/subscription', { limit: 30 });
  const [first, , , , , , , eighth] = data.feed_list as FeedEntry[];
  if (!first || !eighth) throw new Error('The feed is too short');
  let news = 0;
  const addNews = () =>
    server.control.spoil<FeedListPage>(FEED_PATH, (data) => {
      news += 1;
      const entry = { ...first, entry_id: `news-${news}`, title: `新消息${news}` };
      return { ...data, feed_list: [{ ...entry, translated_title: '' }, ...data.feed_list!] };
    });
  const spendInBackground = async (time: string) => {
    await leaveApp(page);
    await page.clock.fastForward(time);
    await returnToApp(page);
  };
  await page.clock.install({ time: Date.now() });
  await open(page);
  await expect(page.getByText(/(分钟|小时)前$/).first()).toBeInViewport();

  addNews();
  await spendInBackground('48:00:00');
  await expect(page.getByText('新消息1')).toBeInViewport();
  await expect(page.getByText(/(分钟|小时)前$/)).toHaveCount(0);

  await touch(page, verticalSwipe(700, 100));
  await expect(article(page, eighth)).toBeInViewport();
  await page.clock.runFor(1000);
  const articleTop = () =>
    article(page, eighth).evaluate((text) => text.getBoundingClientRect().top);
  // The drag's momentum follows the browser's real clock, not the test's.
  let before = NaN;
  const hasStopped = async () => before === (before = await articleTop());
  await expect.poll(hasStopped, { intervals: [300] }).toBe(true);
  const countBefore = server.control.count(FEED_PATH);
  addNews();
  await spendInBackground('30:00');
  await page.clock.runFor(3000);
  expect(await articleTop()).toBe(before);
  expect(server.control.count(FEED_PATH)).toBe(countBefore);
  await touch(page, verticalSwipe(200, 800));
  await touch(page, verticalSwipe(200, 800));
  await page.clock.runFor(1000);
  await expect(page.getByText('新消息2')).toBeInViewport();
});

test('a press on the current tab scrolls to the top and refreshes', async ({ page, server }) => {
  for (const [name, url, path] of [
    ['订阅', '/subscribe', FEED_PATH],
    ['首页', '/', '/api/tidewick/v1/topic/list'],
  ] as const) {
    await page.goto(url);
    await server.control.waitForIdle();
    await expect(async () => {
      await touch(page, verticalSwipe(700, 200));
      expect(await largestScrollOffset(page)).toBeGreaterThan(100);
    }).toPass();
    await server.control.waitForIdle();
    const count = server.control.count(path);
    await page.getByRole('tab', { name, exact: true }).click();
    await expect.poll(() => largestScrollOffset(page)).toBe(0);
    await server.control.waitFor(path, count + 1);
  }
});

test('a new login opens the feed at its top', async ({ page, client }) => {
  const { data } = await client.call('feed/subscription', { limit: 1, channel_ids: ['all'] });
  const newest = article(page, data.feed_list[0]);
  await open(page);
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 700);
  await expect(newest).not.toBeInViewport();
  await logOut(page);
  await page.getByRole('tab', { name: '我的' }).click();
  await logInByPassword(page);
  await page.getByRole('tab', { name: '订阅', exact: true }).click();
  await expect(newest).toBeInViewport();
});
