import type { Locator, Page } from '@playwright/test';

import { HOME_GUIDE_STEPS, SUBSCRIPTION_GUIDE_STEPS } from '../src/shell/guides/guide-steps';

import { expect, test } from './fixtures';
import { logInByCode } from './log-in';
import { touchesEnabled } from './touch';

test.use({ reader: 'new' });

const agree = async (page: Page) => {
  await page.goto('/');
  await page.getByRole('button', { name: '同意并继续' }).click();
};
const dot = (page: Page, number: number) => page.getByRole('tab', { name: `第${number}页` });
const expectPage = (page: Page, number: number) =>
  expect(dot(page, number)).toHaveAttribute('aria-selected', 'true');
const videoTime = (page: Page) =>
  page.locator('video').evaluate((video: HTMLVideoElement) => video.currentTime);

async function chooseInterests(page: Page) {
  await page.getByRole('button', { name: '开始探索' }).click();
  await page.getByRole('checkbox', { name: '旅行' }).click();
  await page.getByRole('checkbox', { name: '人工智能' }).press('Space');
  await page.getByRole('button', { name: '下一步' }).click();
}

const chosenCount = (page: Page, count: number): Locator =>
  page.getByRole('button', { name: `下一步 · 已选 ${count} 个` });

test('the first run goes from the agreements to the subscriptions', async ({ page, server }) => {
  await agree(page);
  await expectPage(page, 1);
  await expectPage(page, 2);
  await chooseInterests(page);

  await expect(chosenCount(page, 8)).toBeEnabled();
  const channels = page.getByRole('checkbox');
  for (let row = 0; row < 6; row++) await channels.nth(row).click();
  await expect(page.getByRole('button', { name: '请订阅至少 (2/3) 个以继续' })).toBeDisabled();
  await page.getByPlaceholder('搜索频道').fill('早');
  await expect(page.getByRole('tab', { name: '全部' })).toBeHidden();
  await channels.first().click();
  await page.getByRole('button', { name: '清空' }).click();
  await page.getByRole('tab', { name: '旅行' }).click();
  await chosenCount(page, 3).dblclick();

  await expect(page).toHaveURL(/\/subscribe$/);
  const { control } = server;
  const [profile] = control.received('*/user_profile/generate');
  expect(profile?.body).toEqual({ labels: [{ category: '旅行' }, { category: '人工智能' }] });
  expect(control.received('*/user_subscribe/batch_upsert')).toMatchObject([
    { body: { channel_ids: { length: 3 } } },
  ]);
  await control.waitFor('*/tidewick_daily/cal');
  expect(control.count('*/op_status/report')).toBe(1);

  // Back navigation must not return to the first run.
  await page.goBack();
  await expect(page).toHaveURL(/\/subscribe$/);
  await expect(page.getByRole('tab', { name: '我的' })).toBeVisible();
});

test('a late second tap on the button of a step does nothing', async ({ page, server }) => {
  await agree(page);
  await chooseInterests(page);
  await expect(chosenCount(page, 8)).toBeEnabled();
  await page
    .getByRole('button', { name: '下一步', exact: true, includeHidden: true })
    .evaluateAll((buttons) => buttons.forEach((button) => (button as HTMLElement).click()));
  await page.waitForTimeout(500);
  await page.goBack();
  await expect(page.getByRole('checkbox', { name: '旅行' })).toBeVisible();
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/interests/);
  expect(server.control.count('*/user_profile/generate')).toBe(1);
});

test('a later login keeps the choices of the first run and the first briefing', async ({
  page,
  server,
}) => {
  server.world.generationTime = 1000;
  await agree(page);
  await page.evaluate(
    (steps) => steps.forEach(({ id }) => localStorage.setItem(`tidewick_guide_step_${id}`, 'true')),
    [...SUBSCRIPTION_GUIDE_STEPS, ...HOME_GUIDE_STEPS],
  );
  await chooseInterests(page);
  await chosenCount(page, 8).click();
  await expect(page.getByText(/专属日报，5分钟即可读完/)).toBeVisible({ timeout: 15_000 });
  await page.getByRole('button', { name: '等会再读' }).click();
  await expect(page.getByRole('button', { name: '等会再读' })).toBeHidden();
  await touchesEnabled(page);

  const bind = '*/anonymous_login/bind';
  server.control.fail(bind, { status: 500 });
  await page.getByRole('tab', { name: '我的' }).click();
  await logInByCode(page, '13900139001');
  await expect(page).toHaveURL(/profile$/);
  await server.control.waitFor(bind, 2);
  await expect(page.getByRole('button', { name: /订阅的频道/ })).toContainText('8');

  await page.getByRole('tab', { name: '首页' }).click();
  await page.getByText('立即开启').click();
  await page.getByRole('button', { name: '开启日报' }).click();
  await expect(page.getByText('内容由AI生成，请注意甄别')).toBeAttached();
});

test('the welcome pages can be turned in every way, and the video follows', async ({ page }) => {
  await agree(page);
  await expectPage(page, 1);

  await page.mouse.move(300, 500);
  await page.mouse.down();
  await page.mouse.move(80, 510, { steps: 8 });
  await page.mouse.up();
  await expectPage(page, 2);
  await expect.poll(() => videoTime(page)).toBeGreaterThan(4.2);

  await page.mouse.wheel(300, 0);
  await expectPage(page, 3);
  await expect.poll(() => videoTime(page)).toBeGreaterThan(11.4);

  await page.mouse.click(200, 400);
  await page.keyboard.press('ArrowLeft');
  await expectPage(page, 2);
  await expect.poll(() => videoTime(page)).toBeLessThan(8);

  await dot(page, 4).click();
  await expect(page.getByText('AI 总结可以回到原文核对')).toBeInViewport({ ratio: 1 });
  await expect.poll(() => videoTime(page)).toBeGreaterThan(15.5);
  await expectPage(page, 4);
});

test('the welcome pages work without the video', async ({ page }) => {
  await page.route('**/*.mp4', (route) => route.abort());
  await agree(page);
  await dot(page, 3).click();
  await expectPage(page, 3);
  await page.waitForTimeout(500);
  await expectPage(page, 3);
  await page.getByRole('button', { name: '开始探索' }).click();
  await expect(page.getByRole('checkbox', { name: '旅行' })).toBeVisible();
});

test('every failed step can be retried', async ({ page, context, server }) => {
  const { control } = server;
  control.fail('*/subscription_channel/category', { status: 500 }, 2);
  await agree(page);
  await page.getByRole('button', { name: '开始探索' }).click();
  await expect(page.getByText('加载失败，点击重试')).toBeVisible();
  await context.setOffline(true);
  await context.setOffline(false);
  await page.getByRole('checkbox', { name: '旅行' }).click();

  control.fail('*/user_profile/generate', { status: 500 });
  await page.getByRole('button', { name: '下一步' }).click();
  control.fail('*/op_status/report', { status: 500 }, Infinity);
  await expect(chosenCount(page, 5)).toBeEnabled();
  await context.setOffline(true);
  await chosenCount(page, 5).click();
  await expect(page.getByText('订阅失败，请重试')).toBeVisible();
  await context.setOffline(false);
  await page.reload();
  await chosenCount(page, 5).click();
  await expect(page).toHaveURL(/\/subscribe$/);
  await page.goBack();
  await expect(page).toHaveURL(/\/subscribe$/);
  await expect(page.getByRole('tab', { name: '我的' })).toBeVisible();

  // The report of the completed first run has failed, so the server still treats the user as new.
  await page.goto('/');
  await expect(page.getByRole('tab', { name: '订阅' })).toBeVisible();
  await control.waitFor('*/op_status/report', 2);
});
