import type { Page } from '@playwright/test';

import { button } from './button';
import { expect, test } from './fixtures';
import { firstSound, recordingOf, recordSound } from './sound-recorder';

test.use({ reader: 'member' });

const SPEECH_PATH = '/api/tidewick/v1/entry/voice/get';

const position = (page: Page) => page.evaluate(() => window.recordedAudio.currentTime);

/** Waits for sound, but ignores what was already about to be played. */
async function expectSound(page: Page) {
  const { now } = await recordingOf(page);
  await expect.poll(async () => firstSound(await recordingOf(page), now + 0.3)).toBeDefined();
}

async function expectSilence(page: Page) {
  const { now } = await recordingOf(page);
  await page.waitForTimeout(1500);
  expect(firstSound(await recordingOf(page), now + 0.3)).toBeUndefined();
}

test.beforeEach(async ({ page, server }) => {
  server.control.setModelPace(0);
  await recordSound(page);
});

async function playFeed(page: Page) {
  await page.goto('/subscribe');
  await page.getByText('全部已读').first().waitFor();
  await page.getByRole('button', { name: '播放' }).first().click();
}

test('an article plays before it has loaded completely, waits for the rest, and then plays the next', async ({
  page,
  server,
}) => {
  const release = server.control.disturbStream(SPEECH_PATH, 'stall', 2);
  await playFeed(page);
  await expectSound(page);
  await expect(page.getByText('正在准备播放...')).toBeVisible();
  await expectSilence(page);
  release();
  await expectSound(page);

  await button(page, '播放倍速：1x').click();
  await page.getByText('2x', { exact: true }).click();
  await button(page, '暂停').click();
  await expectSilence(page);
  await button(page, '播放').click();
  await expectSound(page);
  const before = await position(page);
  await button(page, '快进10秒').click();
  await expect.poll(() => position(page)).toBeGreaterThan(before + 9);
  await expectSound(page);

  // The next article starts by itself, at the selected speed.
  await server.control.waitFor(SPEECH_PATH, 2, 30_000);
  await expect(button(page, '上一篇')).toBeEnabled({ timeout: 30_000 });
  await expectSound(page);
  expect(await page.evaluate(() => window.recordedAudio.playbackRate)).toBe(2);
});

test('in a browser that can’t play MP3 in parts, speech plays when it is complete', async ({
  page,
  server,
}) => {
  await page.addInitScript(() => {
    MediaSource.isTypeSupported = () => false;
  });
  server.control.disturbStream(SPEECH_PATH, 'break', 2);
  await playFeed(page);
  await expectSound(page);
  const release = server.control.hold(SPEECH_PATH);
  await server.control.waitFor(SPEECH_PATH, 2, 30_000);
  // The received part plays on.
  await page.waitForTimeout(3000);
  const interruptedAt = await position(page);

  // The interrupted track continues at its position, but the next one starts at its beginning.
  await button(page, '下一篇').click();
  release();
  await expectSound(page);
  expect(await position(page)).toBeLessThan(interruptedAt);
  await button(page, '暂停').click();
  await expectSilence(page);
});

test('after ten quick skips, the visible article is the one that plays', async ({
  page,
  server,
}) => {
  await playFeed(page);
  for (let skip = 0; skip < 10; skip++) await button(page, '下一篇').click();
  await expectSound(page);
  const { entry_id } = server.control.received(SPEECH_PATH).at(-1)?.body as { entry_id: string };
  await expect(page.getByText(server.world.entry(entry_id).title).last()).toBeVisible();
});

test('interrupted speech continues at its position, by itself or after a tap', async ({
  page,
  server,
}) => {
  server.control.disturbStream(SPEECH_PATH, 'break', 2);
  await playFeed(page);
  await server.control.waitFor(SPEECH_PATH);
  // The rest is requested while the received part plays, and once more after it.
  server.control.fail(SPEECH_PATH, { status: 500 }, 2);
  await server.control.waitFor(SPEECH_PATH, 3, 30_000);
  await expect(button(page, '播放')).toBeVisible();
  await expectSilence(page);
  server.control.disturbStream(SPEECH_PATH, 'break', 4);
  await button(page, '播放').click();
  await server.control.waitFor(SPEECH_PATH, 5, 30_000);
  await expectSound(page);
  expect(await position(page)).toBeGreaterThan(4);
});

test('a briefing plays from any position after its file could be loaded', async ({
  page,
  server,
  client,
}) => {
  const { data } = await client.call('tidewick_daily/list', { limit: 1 });
  await page.goto(`/daily-detail?daily_id=${data.daily_list[0].daily_id}`);
  // The player retries once by itself.
  server.control.fail('/audio/*', { status: 500 }, 2);
  await button(page, '播放日报').click();
  await server.control.waitFor('/audio/*', 2);
  await expect(button(page, '播放')).toBeVisible();
  await button(page, '播放').click();
  await expectSound(page);
  const { x, y, width } = (await page.getByRole('slider').boundingBox())!;
  await page.touchscreen.tap(x + 0.7 * width, y + 16);
  await expect.poll(() => position(page)).toBeGreaterThan(20);
  await expectSound(page);
});
