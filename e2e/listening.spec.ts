import type { Locator, Page } from '@playwright/test';

import type { FeedEntry } from '../src/services/api/types/feed';

import { button } from './button';
import { expect, test } from './fixtures';
import { horizontalSwipe, touch } from './touch';

test.use({ reader: 'member' });

const SPEECH_PATH = '/api/tidewick/v1/entry/voice/get';
const LIST_PATH = '/api/tidewick/v1/voice/list';
const SAVE_PATH = '/api/tidewick/v1/voice/save_list';
const HISTORY_PATH = '/api/tidewick/v1/voice/history';

const deleteButtons = (page: Page) => page.getByRole('button', { name: /^删除 / });
const slider = (page: Page) => page.getByRole('slider');
const playbackSeconds = async (page: Page) =>
  Number(await slider(page).getAttribute('aria-valuenow'));
const playFeed = (page: Page) => button(page, '播放').first().click();

async function centreOf(part: Locator) {
  const { x, y, width, height } = (await part.boundingBox())!;
  return { x: x + width / 2, y: y + height / 2 };
}

test('a feed plays article after article, and can be controlled from every tab', async ({
  page,
  server,
}) => {
  await page.goto('/subscribe');
  await playFeed(page);
  await expect(button(page, '暂停')).toBeVisible();
  await expect.poll(() => playbackSeconds(page)).toBeGreaterThan(0);
  await expect(button(page, '上一篇')).toBeDisabled();

  await expect(slider(page)).toBeEnabled();
  const { x, y, width } = (await slider(page).boundingBox())!;
  // Seek almost to the end of the article, so that the next one soon starts by itself.
  await page.touchscreen.tap(x + 0.95 * width, y + 16);
  await expect(button(page, '上一篇')).toBeEnabled();
  await expect(button(page, '暂停')).toBeVisible();
  expect(server.control.count(SPEECH_PATH)).toBe(2);

  await page.goBack();
  await page.getByRole('tab', { name: '我的' }).click();
  await button(page, '暂停').click();
  await button(page, '打开播放器').click();
  await expect(page).toHaveURL(/player/);
  await expect(button(page, '播放')).toBeVisible();
});

test('the history is up to date each time it opens', async ({ page, server }) => {
  server.world.readers.forEach((reader) => (reader.listened = []));
  await page.goto('/subscribe');
  await playFeed(page);
  await expect(button(page, '暂停')).toBeVisible();
  expect(server.control.count(HISTORY_PATH)).toBe(0);
  for (const count of [1, 2]) {
    await expect(button(page, '暂停')).toBeVisible();
    await button(page, '播放列表').click();
    await expect(page.getByRole('tab', { name: /播放历史/ })).toHaveText(`播放历史 (${count})`);
    await page.goBack();
    await button(page, '下一篇').click();
  }
});

test('an article that the server refuses is skipped, and a second one can be retried', async ({
  page,
  server,
}) => {
  // The player retries each article once by itself.
  server.control.fail(SPEECH_PATH, { status: 500 }, 4);
  await page.goto('/subscribe');
  await playFeed(page);
  await expect(button(page, '播放')).toBeVisible();
  await expect(button(page, '上一篇')).toBeEnabled();
  await button(page, '播放').click();
  await expect(button(page, '暂停')).toBeVisible();
  await expect.poll(() => playbackSeconds(page)).toBeGreaterThan(0);
});

test('playback continues after a short time offline', async ({ page, context }) => {
  await page.goto('/subscribe');
  await playFeed(page);
  await expect(button(page, '暂停')).toBeVisible();
  await context.setOffline(true);
  await button(page, '下一篇').click();
  await expect(button(page, '播放')).toBeVisible();
  await context.setOffline(false);
  await expect(button(page, '暂停')).toBeVisible();
  await expect.poll(() => playbackSeconds(page)).toBeGreaterThan(0);
});

test('a playlist that starts on a new device is merged with the account’s', async ({
  page,
  server,
  client,
}) => {
  const { data } = await client.post('/api/tidewick/v1/voice/article_list', {
    voice_list_type: 2,
    limit: 20,
  });
  const playable = data.entry_list.filter(({ abstract }: FeedEntry) => abstract?.trim());
  const [chosen, ...rest] = playable.slice(0, 4);
  await client.post(SAVE_PATH, { entry_list: rest });
  server.control.fail(LIST_PATH, { status: 500 }, 2);
  await page.goto(
    `/article-detail?entryId=${chosen.entry_id}&entryType=${chosen.entry_type}&channelId=${chosen.channel.channel_id}`,
  );
  await button(page, '收听').click();
  await server.control.waitFor(SAVE_PATH, 2, 15_000);
  const { data: saved } = await client.post(LIST_PATH, {});
  expect(saved.entry_list).toMatchObject([chosen, ...rest].map(({ entry_id }) => ({ entry_id })));
  await button(page, '下一篇').click();
  await button(page, '播放列表').click();
  await expect(deleteButtons(page)).toHaveCount(4);
});

test('articles can be deleted from the playlist one by one, or all at once', async ({
  page,
  server,
}) => {
  await page.goto('/subscribe');
  await playFeed(page);
  await button(page, '播放列表').click();
  const playlistTab = page.getByRole('tab', { name: /播放列表/ });
  await server.control.waitFor(SAVE_PATH);
  const count = async () => Number((await playlistTab.textContent())?.match(/\d+/)?.[0]);
  await expect.poll(count).toBeGreaterThan(20);
  const before = await count();
  const saves = server.control.count(SAVE_PATH);
  await deleteButtons(page).nth(1).click();
  await expect.poll(count).toBe(before - 1);
  await server.control.waitFor(SAVE_PATH, saves + 1);

  server.control.fail(SAVE_PATH, { status: 500 });
  for (const refused of [true, false]) {
    await page.getByText('删除全部').click();
    await expect(page.getByText(/确认全部删除/)).toBeVisible();
    await button(page, '删除').click();
    if (refused) await expect(page.getByText('删除失败，请重试')).toBeVisible();
  }
  await expect(page).toHaveURL(/subscribe/);
  await expect(button(page, '打开播放器')).toHaveCount(0);
});

test('a playlist that is deleted late doesn’t go back one screen too many', async ({
  page,
  server,
}) => {
  await page.goto('/');
  await page.getByRole('tab', { name: '订阅' }).click();
  await playFeed(page);
  await button(page, '播放列表').click();
  await server.control.waitFor(SAVE_PATH);
  const release = server.control.hold(SAVE_PATH);
  await page.getByText('删除全部').click();
  await page.getByRole('dialog').getByText('删除', { exact: true }).click();
  // Closes the dialog, the sheet and the player.
  for (let step = 0; step < 3; step++) {
    await page.waitForTimeout(500);
    await page.goBack();
  }
  await expect(button(page, '打开播放器')).toBeVisible();
  release();
  await expect(button(page, '打开播放器')).toHaveCount(0);
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/subscribe/);
});

test('a briefing plays from the selected position, and opens its articles', async ({
  page,
  client,
}) => {
  const { data } = await client.post('/api/tidewick/v1/tidewick_daily/list', { limit: 1 });
  await page.goto(`/daily-detail?daily_id=${data.daily_list[0].daily_id}`);
  await button(page, '播放日报').click();
  await expect(button(page, '暂停')).toBeVisible();

  const { x, y, width } = (await slider(page).boundingBox())!;
  const duration = Number(await slider(page).getAttribute('aria-valuemax'));
  // The player blocks touches for a moment after it has opened.
  await slider(page).click({ trial: true });
  await touch(page, horizontalSwipe(x + 0.1 * width, x + 0.6 * width, y + 16));
  await expect.poll(async () => (await playbackSeconds(page)) / duration).toBeGreaterThan(0.55);
  await page.getByRole('link', { name: '查看文章' }).last().click();
  await expect(page).toHaveURL(/(article|topic)-detail/);
  await expect(button(page, '打开播放器')).toBeVisible();
});

test('the mini player keeps its position, also after a restart and after it was closed', async ({
  page,
}) => {
  await page.goto('/subscribe');
  await playFeed(page);
  await expect(button(page, '暂停')).toBeVisible();
  await page.goBack();
  const mini = button(page, '打开播放器');
  // The page blocks touches for a moment after the player has closed.
  await mini.click({ trial: true });
  const { x, y } = await centreOf(mini);
  // In a fast swipe, the first move event is already far from the start.
  await touch(page, [
    [x, y],
    [200, y],
    [80, y],
  ]);
  await expect.poll(async () => (await centreOf(mini)).x).toBeLessThan(60);
  await expect(page).toHaveURL(/subscribe/);

  // Closing the mini player resets its position only from the next app start on.
  await page.reload();
  for (const isClosed of [false, true]) {
    if (isClosed) await button(page, '关闭播放器').click();
    await expect(mini).toHaveCount(0);
    await playFeed(page);
    await page.goBack();
    await expect.poll(async () => (await centreOf(mini)).x).toBeLessThan(60);
  }
  await button(page, '关闭播放器').click();
  await expect(mini).toHaveCount(0);
  await page.reload();
  await playFeed(page);
  await page.goBack();
  await expect.poll(async () => (await centreOf(mini)).x).toBeGreaterThan(200);
});
