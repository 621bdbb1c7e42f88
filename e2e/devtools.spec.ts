import type { Page } from '@playwright/test';

import { DOCUMENT_PREFIX } from '../src/platform/storage/browser-storage';

import { button } from './button';
import { expect, test } from './fixtures';
import { horizontalSwipe, touch } from './touch';

test.use({ reader: 'member' });

const debugButton = (page: Page) => page.getByRole('button', { name: '开发者工具' });

const RECORDS = [
  { type: 'request', method: 'POST', url: 'https://a.test/login', body: { pwd: 'tidewick2025' } },
  { type: 'response', url: 'https://a.test/login', status: 200, duration: 31 },
].map((record) => JSON.stringify({ timestamp: '2026-01-01T08:00:00Z', ...record }));

test.beforeEach(async ({ context }) => {
  const log = { key: `${DOCUMENT_PREFIX}logs/network.log`, text: RECORDS.join('\n') };
  await context.addInitScript(({ key, text }) => {
    if (localStorage.getItem('e2e_log')) return;
    localStorage.setItem('e2e_log', '1');
    localStorage.setItem('tidewick_debug_unlocked', '1');
    localStorage.setItem(key, text);
  }, log);
});

test('the button of the developer tools keeps its edge, also after a resize', async ({ page }) => {
  await page.goto('/subscribe');
  await expect.poll(async () => (await debugButton(page).boundingBox())?.x).toBe(400 - 52);
  const { y } = (await debugButton(page).boundingBox())!;
  await touch(page, horizontalSwipe(370, 60, y + 26));
  await expect.poll(async () => (await debugButton(page).boundingBox())?.x).toBe(0);
  await page.setViewportSize({ width: 700, height: 400 });
  await page.reload();
  await expect.poll(async () => (await debugButton(page).boundingBox())?.x).toBe(0);
  await debugButton(page).click();
  await expect(page).toHaveURL(/debug-panel/);
  await debugButton(page).click();
  await page.goBack();
  await expect(page).toHaveURL(/subscribe/);
});

test('a request is shown and copied without its secrets, and leaving debug mode resets everything', async ({
  page,
  context,
}) => {
  await context.grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.goto('/subscribe');
  await debugButton(page).click();
  await button(page, '网络日志').click();
  await expect(page.getByText('2 条记录')).toBeVisible();
  await expect(page.getByText('Status: 200')).toBeVisible();
  await button(page, '复制').last().click();
  await page.getByRole('alertdialog').getByRole('button').click();
  const copied = await page.evaluate(() => navigator.clipboard.readText());
  expect(copied).toBe(`curl -X POST 'https://a.test/login' --data '{"pwd":"***"}'`);
  await page.goBack();

  await button(page, /^环境设置/).click();
  await button(page, /^Qa 环境/).click();
  await page.goBack();
  await expect(button(page, /^环境设置\s*QA/)).toBeVisible();

  await page.getByRole('switch', { name: /生成模型悬浮窗/ }).click();
  const offersModels = () =>
    page.evaluate(() => Boolean(localStorage.getItem('gen_model_switcher_enabled')));
  expect(await offersModels()).toBe(true);

  await button(page, '退出调试模式').click();
  await button(page, '确认退出').click();
  await expect(page.getByText('已退出调试模式')).toBeVisible();
  await expect(page).toHaveURL(/subscribe/);
  await expect(debugButton(page)).toHaveCount(0);
  expect(await offersModels()).toBe(false);
  await page.goto('/debug-panel');
  await expect(page).not.toHaveURL(/debug-panel/);
  await expect(debugButton(page)).toHaveCount(0);
});

test('the component debug screen saves its article', async ({ page }) => {
  await page.goto('/component-debug');
  await button(page, '收藏').click();
  await expect(button(page, '添加标签')).toBeVisible();
});
