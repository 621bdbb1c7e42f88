import type { Locator } from '@playwright/test';

import { isShort } from '../server/world/article-text';
import { EntryType } from '../src/services/api/types/enums';
import type { FeedEntry, FeedListPage } from '../src/services/api/types/feed';
import type { SubscriptionListResponse } from '../src/services/api/types/subscriptions';
import type { TopicListPage } from '../src/services/api/types/topics';

import { button } from './button';
import { expect, test } from './fixtures';
import { verticalSwipe, touchesEnabled, touch } from './touch';

test.use({ reader: 'member' });

const API = '/api/tidewick/v1';
const BROKEN = '小芯加载页面失败';

test('a list renders its valid records and ignores the others', async ({ page, server }) => {
  server.control.spoil(`${API}/user_subscribe/list`, (data: SubscriptionListResponse) => ({
    ...data,
    user_subscribes: [null, 'x', ...(data.user_subscribes ?? []), 5],
  }));
  server.control.spoil(`${API}/feed/subscription`, (data: FeedListPage) => ({
    ...data,
    feed_list: [null, ...(data.feed_list ?? [])],
  }));
  await page.goto('/subscribe');
  await expect(page.getByRole('button', { name: '全部已读' })).toBeVisible();
  await expect(page.getByRole('link').filter({ visible: true }).first()).toBeVisible();
});

test('a screen that fails to render offers a retry, and other tabs still work', async ({
  page,
  server,
}) => {
  server.control.spoil(`${API}/feed/subscription`, (data: FeedListPage) => ({
    ...data,
    feed_list: data.feed_list?.map((entry) => ({ ...entry, title: { text: '?' } })),
  }));
  await page.goto('/subscribe');
  await expect(page.getByText(BROKEN)).toBeVisible();
  await page.getByRole('tab', { name: '首页' }).click();
  await expect(page.getByRole('tab', { name: '首页' })).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('tab', { name: '订阅' }).click();
  await page.getByRole('button', { name: '重试' }).click();
  await expect(page.getByRole('button', { name: '全部已读' })).toBeVisible();
});

test('a cached invalid response doesn’t break the home tab again', async ({ page, server }) => {
  const topics = `${API}/topic/list`;
  server.control.spoil(topics, (data: TopicListPage) => ({
    ...data,
    topics: data.topics?.map((topic) => ({ ...topic, name: { text: '?' } })),
  }));
  await page.goto('/');
  await expect(page.getByText(BROKEN)).toBeVisible();

  const release = server.control.hold(topics);
  await page.reload();
  await expect(page.getByRole('heading', { name: '我的日报' })).toBeVisible();
  await expect(page.getByText(BROKEN)).toHaveCount(0);
  release();
  await expect(page.getByText(/^聚合 \d+ 篇$/).first()).toBeVisible();
});

test('a screen whose code fails to load doesn’t affect the home tab', async ({ page, server }) => {
  await page.goto('/');
  const topics = page.getByText(/^聚合 \d+ 篇$/);
  await expect(topics.first()).toBeVisible();
  server.control.hold('*');
  await page.route(/static\/js\/web\/screens/, (route) => route.abort());
  await page.reload();
  await topics.first().click();
  await expect(page.getByText(BROKEN)).toBeVisible();
  await page.goBack();
  await expect(topics.first()).toBeVisible();
  await page.reload();
  await expect(topics.first()).toBeVisible();
});

test('a URL with repeated parameters or invalid characters opens', async ({ page }) => {
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  for (const path of [
    '/article-detail?entryId=a&entryId=b',
    '/channel-detail?channel_id=a&channel_id=b&channel_name=x&channel_name=y',
    '/channel-info?channel_id=a&channel_id=b',
    '/card?card_id=a&card_id=b',
    '/edit-channel?channelId=a&channelId=b',
    '/original-web?url=http://[bad',
    '/tag-detail?tagId=1&tagId=2&tagName=a&tagName=b',
    '/webview?url=http://localhost:8790/service&title=a&title=b',
  ]) {
    await page.goto(path);
    await expect(page.locator('#root')).toContainText(/\p{Script=Han}/u);
    await expect(page.getByText(BROKEN)).toHaveCount(0);
  }
  for (const id of ['a&shareId=b', '%ED%A0%BD', '%F0%9F']) {
    await page.goto(`/share-resolve?shareId=${id}`);
    await expect(page.getByRole('tablist')).toBeVisible();
  }
  expect(errors).toEqual([]);
});

test('an article opens on its outline if the user prefers that', async ({ page, server }) => {
  await page.addInitScript(() => {
    const state = { preferOutlineTab: true, defaultExpandAll: false };
    localStorage.setItem('article-summary-storage', JSON.stringify({ state, version: 0 }));
  });
  const article = server.world.articles.find(
    (candidate) => candidate.type === EntryType.Web && !isShort(candidate) && !candidate.feature,
  );
  await page.goto(`/article-detail?entryId=${article?.id}&entryType=7`);
  const body = page.frameLocator('iframe');
  await expect(body.locator('#tw-pane-1')).toContainText('02');
  await expect(body.locator('#tw-pane-1')).toBeVisible();
  await expect(page.getByRole('button', { name: '全部展开' })).toBeVisible();
});

test('a feed is refetched on each visit, and the unread feed hides articles that were read', async ({
  page,
  server,
  client,
}) => {
  const FEED_PATH = `${API}/feed/subscription`;
  const firstPages = (channel: string) =>
    server.control
      .received(FEED_PATH)
      .map(({ body }) => body as { channel_ids: string[]; cursor?: string })
      .filter(({ channel_ids, cursor }) => channel_ids[0] === channel && !cursor).length;
  await page.goto('/subscribe');
  const shares = page.getByRole('button', { name: '分享' });
  await shares.first().hover();
  const scrollToNextPage = async () => {
    await page.mouse.wheel(0, 700);
    return server.control
      .received(FEED_PATH)
      .filter(({ body }) => (body as { cursor?: string }).cursor);
  };
  await expect.poll(async () => (await scrollToNextPage()).length).toBeGreaterThan(0);
  await page.waitForTimeout(1500);
  const second = page.getByRole('tab').nth(1);
  // The channel strip hides while the feed scrolls down. A swipe shows it again.
  await expect(async () => {
    await touch(page, verticalSwipe(300, 700));
    await expect(second).toBeInViewport({ timeout: 1000 });
  }).toPass();
  const before = firstPages('all');
  await second.click();
  await page.waitForTimeout(3500);
  await page.getByRole('tab').first().click();
  await expect.poll(() => firstPages('all')).toBe(before + 1);
  await expect(shares.first()).toBeInViewport();

  await page.getByRole('tab', { name: '未读' }).click();
  const { data } = await client.call('feed/subscription', { filter_unread: true });
  const [first] = data.feed_list as FeedEntry[];
  const title = page.getByText(first?.translated_title || first?.title || '?').first();
  await title.click();
  await page.waitForURL(/article/);
  await page.goBack();
  await page.getByRole('tab', { name: '全部', exact: true }).last().click();
  await expect(title).toBeInViewport();
  await page.getByRole('tab', { name: '未读' }).click();
  await expect(title).not.toBeInViewport();
});

test('back navigation after a reload returns to the form of a new channel', async ({ page }) => {
  await page.goto('/create-channel');
  await page.getByRole('tab', { name: '高级创建' }).click();
  await page.getByLabel('频道名称', { exact: true }).fill('潮汐');
  await page.getByRole('button', { name: '添加信源' }).click();
  await page.waitForURL(/add-source/);
  await page.reload();
  await page.getByRole('button', { name: '返回' }).click();
  await expect(page.getByLabel('频道名称', { exact: true })).toHaveValue('潮汐');
});

test('a slow change shows a toast, and keeps the sheet of another channel open', async ({
  page,
  server,
}) => {
  await page.goto('/my-subscriptions');
  const more = page.getByRole('button', { name: '更多' }).filter({ visible: true });
  const attention = page.getByText('特别关注的频道在更新时将优先展示');
  await page.getByRole('checkbox', { name: '未分组' }).click();
  await expect(page.getByText('已筛选出')).toBeVisible();
  const release = server.control.hold(`${API}/user_subscribe/upsert`);
  await more.first().click();
  await attention.click();
  await page.keyboard.press('Escape');
  await expect(attention).toBeHidden();
  await more.nth(1).click();
  await expect(attention).toBeVisible();
  release();
  await expect(page.getByText(/特别关注成功/)).toBeVisible();
  await page.waitForTimeout(500);
  await expect(attention).toBeVisible();
});

test('a double tap opens one menu, and goes back one screen', async ({ page }) => {
  const doubleTap = async (name: string) => {
    const button = page.getByRole('button', { name, exact: true }).filter({ visible: true });
    // While touches are blocked, a locator's `click` would scroll the page and try again.
    await touchesEnabled(page);
    const { x, y, width, height } = (await button.first().boundingBox())!;
    for (const pause of [100, 0]) {
      await page.mouse.click(x + width / 2, y + height / 2);
      await page.waitForTimeout(pause);
    }
  };
  await page.goto('/discover');
  await page.getByRole('button', { name: '搜索' }).click();
  await page.getByRole('tab', { name: '专题', exact: true }).click();
  await page.getByRole('link', { name: /聚合/ }).filter({ visible: true }).first().click();
  await doubleTap('最新');
  await page.getByRole('menuitem', { name: '最早' }).click();
  await doubleTap('返回');
  await page.waitForTimeout(300);
  await expect(page).toHaveURL(/search/);
  await doubleTap('退出');
  await page.waitForTimeout(300);
  await expect(page).toHaveURL(/discover/);
});

test('the second tap of a double tap doesn’t press what the first one has opened', async ({
  page,
  server,
}) => {
  const doubleTap = async (part: Locator) => {
    await part.click({ trial: true });
    const { x, y, width, height } = (await part.boundingBox())!;
    for (const pause of [80, 600]) {
      await page.mouse.click(x + width / 2, y + height / 2);
      await page.waitForTimeout(pause);
    }
  };

  // Each request is retried once.
  server.control.fail(`${API}/hot/list`, { status: 500 }, 2);
  await page.goto('/hot-topics');
  await doubleTap(button(page, /点击重试/));
  await expect(page.getByRole('link').first()).toBeVisible();
  await expect(page).toHaveURL(/hot-topics/);

  await page.goto('/');
  await doubleTap(page.getByText('什么是我的最新专题？').locator('..').getByRole('button'));
  await expect(page).toHaveURL(/\/$/);
  await doubleTap(button(page, /去配置/));
  await expect(button(page, '生成简报')).toBeVisible();
  await expect(page.getByText('确定关闭吗？')).toBeHidden();
});
