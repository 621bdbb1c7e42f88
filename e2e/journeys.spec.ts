import type { Page } from '@playwright/test';

import { button } from './button';
import { expect, test } from './fixtures';
import { logInByCode, logInByPassword } from './log-in';
import { largestScrollOffset, scrollingEnds, touchesEnabled } from './touch';

test.use({ reader: 'member' });

const FEED_PATH = '/api/tidewick/v1/feed/subscription';
const VERSION_PATH = '/api/tidewick/v1/app_version/latest';

/** Finds elements by their name on the visible screen, not on the screens beneath it. */
const text = (page: Page, words: string) =>
  page.getByText(words, { exact: true }).filter({ visible: true });

test('a feed keeps its scroll position beneath an article, and loads nothing meanwhile', async ({
  page,
  server,
}) => {
  await page.goto('/subscribe');
  await expect(text(page, '全部已读')).toBeVisible();
  await page.mouse.move(200, 500);
  for (let turn = 0; turn < 6; turn++) {
    await page.mouse.wheel(0, 300);
    await page.waitForTimeout(150);
  }
  const scrollOffset = () => largestScrollOffset(page);
  // A busy browser may drop wheel events.
  await expect.poll(scrollOffset).toBeGreaterThan(1000);
  await scrollingEnds(page);
  // The next page may still be on its way.
  await server.control.waitForIdle();
  const offset = await scrollOffset();
  const loaded = server.control.count(FEED_PATH);
  const labelBoxes = await page
    .getByText(/(分钟|小时|天)前$/)
    .evaluateAll((labels) => labels.map((label) => label.getBoundingClientRect().toJSON()));
  const { x, y } = labelBoxes.find((box) => box.y > 250 && box.y < 700);
  // A locator's `click` could scroll the list first.
  await page.mouse.click(x + 5, y + 5);
  await expect(page).toHaveURL(/article-detail/);
  await expect(button(page, '退出')).toBeVisible();
  await page.waitForTimeout(1000);
  expect(server.control.count(FEED_PATH)).toBe(loaded);
  await page.goBack();
  await expect(text(page, '全部已读')).toBeInViewport();
  expect(await scrollOffset()).toBe(offset);

  // After a reload, back navigation must not start the app again.
  await page.goForward();
  await page.reload();
  await expect(button(page, '退出')).toBeVisible();
  // Each start of the app asks for the latest version.
  await server.control.waitFor(VERSION_PATH, 2, 20_000);
  await page.goBack();
  await expect(text(page, '全部已读')).toBeInViewport();
  await page.waitForTimeout(500);
  expect(server.control.count(VERSION_PATH)).toBe(2);
});

/** Simulates a busy browser, which goes back so late that the user has already moved on. */
const goBackLate = (page: Page) =>
  page.addInitScript((delay) => {
    const { go } = History.prototype;
    History.prototype.go = function (pages) {
      setTimeout(() => go.call(this, pages), delay);
    };
  }, 250);

test('one step back leaves a screen on which a sheet was closed, also with a slow browser', async ({
  page,
}) => {
  await goBackLate(page);
  await page.goto('/subscribe');
  await text(page, '我的订阅').click();
  await text(page, '我创建的频道').click();
  await text(page, 'AI 晨读').click();
  await button(page, '分享').last().click();
  const sheet = page.getByRole('dialog').filter({ visible: true });
  await expect(sheet).toBeInViewport({ ratio: 1 });
  await touchesEnabled(page);
  await page.keyboard.press('Escape');
  await expect(sheet).toHaveCount(0);
  await button(page, '频道设置').click();
  await expect(page).toHaveURL(/edit-channel/);
  await button(page, '返回').click();
  await expect(page).toHaveURL(/channel-detail/);
  // The router updates the history entry a moment after it has gone back.
  await page.waitForTimeout(300);
  await page.goBack();
  await expect(page).toHaveURL(/my-subscriptions/);
  await page.waitForTimeout(300);
  await expect(text(page, '我创建的频道')).toBeVisible();
});

test('a channel’s new name shows everywhere, and back navigation skips the editor', async ({
  page,
}) => {
  await goBackLate(page);
  await page.goto('/subscribe');
  await expect(text(page, 'AI 晨读').first()).toBeVisible();
  await text(page, '我的订阅').click();
  await text(page, '我创建的频道').click();
  await text(page, 'AI 晨读').click();
  await button(page, '频道设置').click();
  await page.getByLabel('频道名称', { exact: true }).fill('海边晨读');
  await button(page, '下一步，预览效果').click();
  await button(page, '完成').click();
  await expect(text(page, '修改完成')).toBeVisible();
  await button(page, '返回').click();
  await expect(text(page, '海边晨读')).toBeVisible();
  await button(page, '返回').click();
  await expect(page).toHaveURL(/subscribe$/);
  await expect(text(page, '海边晨读').first()).toBeVisible();
  await expect(page.getByText('AI 晨读', { exact: true })).toHaveCount(0);
});

test('the next user sees no data of the previous one, and a guest’s screens update after a login', async ({
  page,
  server,
  client,
}) => {
  const { data } = await client.call('feed/subscription', { limit: 10, channel_ids: ['all'] });
  const { entry_id, entry_type, channel } = data.feed_list[0];
  await page.goto('/create-channel');
  await page.getByRole('tab', { name: '高级创建' }).click();
  await page.getByLabel('频道名称', { exact: true }).fill('只给自己看');
  await page.goto(
    `/article-detail?entryId=${entry_id}&entryType=${entry_type}&channelId=${channel.channel_id}`,
  );
  await expect(button(page, '已订阅')).toBeVisible();

  // Only this request fails, so that no other one can report the ended login first.
  server.control.fail('*/collections/add', { code: 998 });
  await button(page, '收藏').click();
  await logInByCode(page, '13900139007');
  await expect(button(page, '订阅')).toBeVisible();
  await page.goto('/create-channel');
  await page.getByRole('tab', { name: '高级创建' }).click();
  await expect(page.getByLabel('频道名称', { exact: true })).toHaveValue('');

  await page.goto('/profile-settings');
  await button(page, '退出登录').click();
  await button(page, '确认').click();
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible();
  await page.goto(
    `/article-detail?entryId=${entry_id}&entryType=${entry_type}&channelId=${channel.channel_id}`,
  );
  await expect(button(page, '订阅')).toBeVisible();
  await button(page, '收藏').click();
  await logInByPassword(page);
  await expect(button(page, '取消收藏')).toBeVisible();
  await expect(button(page, '已订阅')).toBeVisible();
});
