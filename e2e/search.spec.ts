import type { Page } from '@playwright/test';

import { expect, test } from './fixtures';

test.use({ reader: 'member' });

const SEARCH_PATH = '/api/tidewick/v1/search';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
const visibleText = (page: Page, text: string) => page.getByText(text).filter({ visible: true });

async function search(page: Page, text: string) {
  const field = page.getByRole('textbox');
  await field.fill(text);
  await field.press('Enter');
}

test('any text can be searched, also while tabs and order change faster than responses arrive', async ({
  page,
  server,
  client,
}) => {
  const titlesOf = async (request: object): Promise<string[]> => {
    const { data } = await client.call('search', { page_size: 10, ...request });
    return data.articles.map(({ title }: { title: string }) => title);
  };
  await page.goto('/search?source=home');
  for (const query of ['咖啡', 'model', 'c++', '%']) {
    const [first = ''] = await titlesOf({ query });
    expect(first).not.toBe('');
    await search(page, query);
    await expect(visibleText(page, first).first()).toBeVisible();
  }

  await search(page, '咖啡');
  const newest = await titlesOf({ query: '咖啡', query_type: 3, sort_type: 2 });
  await tab(page, '文章').click();
  await expect(visibleText(page, '最新时间')).toBeVisible();
  server.control.delay(SEARCH_PATH, 600, 1);
  await page.getByRole('switch').click();
  await tab(page, '频道').click();
  await tab(page, '文章').click();
  await page.getByRole('switch').click();
  await page.waitForTimeout(800);
  for (const title of newest.slice(0, 4))
    await expect(visibleText(page, title).first()).toBeVisible();

  server.control.fail(SEARCH_PATH, { status: 500 }, 2);
  await search(page, '茶');
  await page.getByRole('button', { name: '加载失败，点击重试' }).click();
  await expect(visibleText(page, '茶').first()).toBeVisible();
});

test('a URL becomes a channel, which can be subscribed to and appears in the subscribe tab', async ({
  page,
  server,
}) => {
  await page.goto('/discover');
  await page.getByRole('button', { name: '搜索' }).click();
  await search(page, 'https://morning-tide.example/feed.xml');
  await expect(page.getByText('检测到是RSS链接')).toBeVisible();
  await expect(page.getByText('正在添加中...')).toBeHidden();
  const subscribe = page.getByRole('button', { name: '订阅morning-tide.example' });
  await subscribe.click();
  await expect(page.getByRole('button', { name: '已订阅morning-tide.example' })).toBeVisible();

  await search(page, 'https://unreachable.example/feed.xml');
  await expect(page.getByText('由于网络限制或服务器区域性访问策略')).toBeVisible();
  await page.getByRole('button', { name: '取消' }).click();
  await search(page, 'https://endless.example/feed.xml');
  await page.getByRole('button', { name: '取消添加' }).click();
  const countBefore = server.control.count('/api/tidewick/v1/subscription_channel/parse_status');
  await page.waitForTimeout(1200);
  expect(server.control.count('/api/tidewick/v1/subscription_channel/parse_status')).toBe(
    countBefore,
  );

  await page.getByRole('button', { name: '退出' }).click();
  await tab(page, '订阅').click();
  await expect(visibleText(page, 'morning-tide.example').first()).toBeVisible();
});

test('each tab shows its own ranking, whatever was selected in another', async ({ page }) => {
  await page.goto('/search');
  await tab(page, '专题榜单').click();
  await tab(page, '频道').click();
  await expect(page.getByRole('button', { name: /订阅/ }).first()).toBeVisible();
  await tab(page, '综合').click();
  await expect(tab(page, '频道榜单')).toHaveAttribute('aria-selected', 'true');
});

test('the rankings load when the network is back', async ({ page, context }) => {
  const openSearch = () => page.getByRole('search').click();
  const title = page.getByText('频道热榜');
  await page.goto('/');
  await openSearch();
  await tab(page, '频道').click();
  await expect(title).toBeVisible();
  await page.goBack();
  await expect(title).toHaveCount(0);

  await context.setOffline(true);
  await openSearch();
  const failure = visibleText(page, '加载失败');
  await expect(failure).toBeVisible();
  await context.setOffline(false);
  await expect(failure).toHaveCount(0);
  await expect(page.getByRole('button', { name: /订阅/ }).first()).toBeVisible();
});
