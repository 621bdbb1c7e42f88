// How soon an article speaks after the tap, and how long it is silent between two articles. Needs
// the browser build that `npm test` makes; run it with
// npx tsx scripts/measure-listening.ts
import { chromium, type Page } from '@playwright/test';

import { serveApp } from '../e2e/app-server';
import { storedBy } from '../e2e/fixtures';
import { firstSound, longestSilence, recordingOf, recordSound } from '../e2e/sound-recorder';
import { createServer } from '../server/create-server';
import { STAND_IN_SERVER } from '../src/settings';

import { findChromium } from './chromium.mjs';

const ARTICLES = 5;
/** The player's button goes forward by so many seconds. */
const STEP = 10;

const tell = (what: string, seconds: number[]) =>
  console.log(`${what.padEnd(24)}${seconds.map((time) => Math.round(1000 * time)).join(', ')} ms`);

const press = (page: Page, name: string) => page.getByRole('button', { name }).last().click();

async function timeToSound(page: Page, button: string): Promise<number> {
  const { clicks } = await recordingOf(page);
  await press(page, button);
  await page.waitForTimeout(2000);
  const recording = await recordingOf(page);
  const click = recording.clicks[clicks.length] ?? 0;
  // The article before may still be heard for a moment.
  const start = recording.starts.find((time) => time > click) ?? Infinity;
  const sound = firstSound(recording, start);
  if (sound === undefined) throw new Error(`Nothing was heard after “${button}”.`);
  return sound - click;
}

/** Goes forward to the end of the article and listens on until the next one speaks. */
async function silenceBetween(page: Page): Promise<number> {
  const left = () =>
    page.evaluate(() => {
      const { currentTime, duration } = window.recordedAudio;
      return duration - currentTime;
    });
  while ((await left()) > STEP + 3) {
    await press(page, '快进10秒');
    await page.waitForTimeout(500);
  }
  const { now } = await recordingOf(page);
  const rest = await left();
  await page.waitForTimeout(1000 * (rest + 3));
  return longestSilence(await recordingOf(page), now + rest - 2);
}

async function main() {
  const server = createServer();
  await server.listen();
  server.control.setModelPace(0);
  const app = await serveApp('dist/web');
  const stored = await storedBy('member', server);
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: [
      `--host-resolver-rules=MAP ${new URL(STAND_IN_SERVER).host} ${new URL(server.url).host}`,
      // The recording's clock has to run before the first tap.
      '--autoplay-policy=no-user-gesture-required',
    ],
  });
  const page = await browser.newPage({ baseURL: app.url, viewport: { width: 400, height: 860 } });
  await page.addInitScript((entries) => {
    if (localStorage.length > 0) return;
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, stored);
  await recordSound(page);
  const heard: number[] = [];
  const skipped: number[] = [];
  for (let round = 0; round < 2; round++) {
    // What the server has spoken once it has at hand: the second round's times are the app's.
    await page.goto('/subscribe');
    await page.getByText('全部已读').first().waitFor();
    heard.push(await timeToSound(page, '播放'));
    for (let article = 1; article < ARTICLES; article++) {
      skipped.push(await timeToSound(page, '下一篇'));
    }
  }
  tell('from the tap to sound', heard);
  tell('from a skip to sound', skipped);
  const silences = [];
  for (let article = 1; article < ARTICLES; article++) silences.push(await silenceBetween(page));
  tell('between two articles', silences);
  await browser.close();
  app.close();
  await server.close();
}

main().then(
  () => process.exit(),
  (error) => {
    console.error(error);
    process.exit(1);
  },
);
