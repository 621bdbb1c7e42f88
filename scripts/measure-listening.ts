// Measures how soon an article is heard after the tap, and how long the silence between two
// articles is. Needs the browser build that `npm test` makes. Run it with
// npx tsx scripts/measure-listening.ts
import type { Page } from '@playwright/test';

import { firstSound, longestSilence, recordingOf, recordSound } from '../e2e/sound-recorder';

import { measureApp } from './measured-app';

const ARTICLE_COUNT = 5;
/** Seconds that the player's forward button skips. */
const SKIP_SECONDS = 10;

const logTimes = (what: string, seconds: number[]) =>
  console.log(`${what.padEnd(24)}${seconds.map((time) => Math.round(1000 * time)).join(', ')} ms`);

const press = (page: Page, name: string) => page.getByRole('button', { name }).last().click();

async function timeToSound(page: Page, button: string): Promise<number> {
  const { clicks } = await recordingOf(page);
  await press(page, button);
  await page.waitForTimeout(2000);
  const recording = await recordingOf(page);
  const click = recording.clicks[clicks.length] ?? 0;
  // The previous article may still be heard for a moment.
  const start = recording.starts.find((time) => time > click) ?? Infinity;
  const sound = firstSound(recording, start);
  if (sound === undefined) throw new Error(`Nothing was heard after “${button}”.`);
  return sound - click;
}

/**
 * Skips almost to the end of the article, waits for the next one, and returns the silence between
 * them in seconds.
 */
async function silenceBetween(page: Page): Promise<number> {
  const secondsLeft = () =>
    page.evaluate(() => {
      const { currentTime, duration } = window.recordedAudio;
      return duration - currentTime;
    });
  while ((await secondsLeft()) > SKIP_SECONDS + 3) {
    await press(page, '快进10秒');
    await page.waitForTimeout(500);
  }
  const { now } = await recordingOf(page);
  const remaining = await secondsLeft();
  await page.waitForTimeout(1000 * (remaining + 3));
  return longestSilence(await recordingOf(page), now + remaining - 2);
}

measureApp(
  async ({ page, server }) => {
    server.control.setModelPace(0);
    await recordSound(page);
    const startDelays: number[] = [];
    const skipDelays: number[] = [];
    for (let round = 0; round < 2; round++) {
      // The server caches speech, so the second round measures only the app.
      await page.goto('/subscribe');
      await page.getByText('全部已读').first().waitFor();
      startDelays.push(await timeToSound(page, '播放'));
      for (let article = 1; article < ARTICLE_COUNT; article++) {
        skipDelays.push(await timeToSound(page, '下一篇'));
      }
    }
    logTimes('from the tap to sound', startDelays);
    logTimes('from a skip to sound', skipDelays);
    const silences = [];
    for (let article = 1; article < ARTICLE_COUNT; article++)
      silences.push(await silenceBetween(page));
    logTimes('between two articles', silences);
  },
  // The recording's clock must run before the first tap.
  ['--autoplay-policy=no-user-gesture-required'],
);
