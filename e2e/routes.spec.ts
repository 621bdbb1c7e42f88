import type { Page } from '@playwright/test';

import { expect, test } from './fixtures';
import { listFiles } from './list-files';

test.use({ reader: 'member' });

/** The URL path of each route, by route group. */
const PATHS = new Map<string, string[]>();
for (const file of listFiles('src/app')) {
  const [, group = '', name] = /^(?:\((.+)\)\/)?(.+)\.tsx$/.exec(file) ?? [];
  if (!name || name.endsWith('_layout')) continue;
  const path = `/${name.replace(/(^|\/)index$/, '').replace('[appId]', 'wx0')}`;
  PATHS.set(group, [...(PATHS.get(group) ?? []), path]);
}

const tabBar = (page: Page) => page.getByRole('tablist');

for (const [group, paths] of PATHS) {
  test(`the URLs of "${group}" open directly`, async ({ page }) => {
    const errors: string[] = [];
    page.on('pageerror', (error) => errors.push(`${page.url()}: ${error.message}`));
    for (const path of paths) {
      await page.goto(path);
      await expect(page.locator('#root')).toContainText(/\p{Script=Han}/u);
      await expect(page.getByText('Unmatched Route')).toHaveCount(0);
    }
    expect(errors).toEqual([]);
  });
}

test('an unknown URL leads to the tabs', async ({ page }) => {
  for (const path of ['/nowhere/at/all', '/_sitemap']) {
    await page.goto(path);
    await expect(tabBar(page)).toBeVisible();
    await expect(page).toHaveURL(/:\d+\/$/);
  }
});

test('back navigation from a screen that was opened by its URL leads to the tabs', async ({
  page,
}) => {
  await page.goto('/settings');
  await expect(tabBar(page)).toBeHidden();
  await page.getByRole('button', { name: '返回' }).click();
  await expect(tabBar(page)).toBeVisible();
});

test('the search for articles and the search in the library have separate URLs', async ({
  page,
}) => {
  const field = page.getByLabel('搜索收藏和阅读历史');
  await page.goto('/search');
  await expect(page.getByRole('textbox', { name: /^搜索频道/ })).toBeVisible();
  await expect(field).toHaveCount(0);
  await page.goto('/(settings)/search?tab=history');
  await expect(page.getByRole('tab', { name: '最近阅读', selected: true })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('tab', { name: '最近阅读', selected: true })).toBeVisible();
  await expect(field).toBeVisible();
});

test('a web page opens with its title, and only from a web URL', async ({ page }) => {
  const open = (url: string) =>
    page.goto(`/webview?${new URLSearchParams({ url, title: '协议' })}`);
  await open('http://localhost:8790/service');
  await expect(page.getByText('协议', { exact: true })).toBeVisible();
  await expect(page.frameLocator('iframe').getByRole('heading').first()).toBeVisible();
  await open('javascript:document.title="run"');
  await expect(page.getByText('协议', { exact: true })).toBeVisible();
  await expect(page.locator('iframe')).toHaveCount(0);
});

test('a double tap on a row opens one screen', async ({ page }) => {
  await page.goto('/favorites');
  await page.getByRole('button', { name: /^文章/ }).evaluate((row: HTMLElement) => {
    row.click();
    setTimeout(() => row.click(), 50);
  });
  await expect(page.getByText(/^已保存/)).toBeVisible();
  await page.waitForTimeout(200);
  await page.goBack();
  await expect(page).toHaveURL(/favorites/);
});
