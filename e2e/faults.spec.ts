import type { FeedListPage } from '../src/services/api/types/feed';
import type { SubscriptionListAnswer } from '../src/services/api/types/subscriptions';

import { expect, test } from './fixtures';

test.use({ reader: 'member' });

const API = '/api/tidewick/v1';
const BROKEN = '小芯加载页面失败';

test('a list draws its records whatever else stands between them', async ({ page, server }) => {
  server.control.spoil(`${API}/user_subscribe/list`, (data: SubscriptionListAnswer) => ({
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

test('a screen that cannot be drawn offers Back and another try, and its neighbours stay', async ({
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

test('an address that names a parameter twice, or half a character, opens', async ({ page }) => {
  const errors: string[] = [];
  page.on('pageerror', ({ message }) => errors.push(message));
  for (const path of [
    '/article-detail?entryId=a&entryId=b',
    '/channel-detail?channel_id=a&channel_id=b&channel_name=x&channel_name=y',
    '/channel-info?channel_id=a&channel_id=b',
    '/card?card_id=a&card_id=b',
    '/edit-channel?channelId=a&channelId=b',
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
