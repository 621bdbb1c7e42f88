// How smoothly the subscribe tab scrolls through 1500 articles in a slowed-down browser, and what it
// keeps in memory. Needs the browser build that `npm test` makes; run it with
// npx tsx scripts/measure-feed.ts
import { chromium, type CDPSession, type Page } from '@playwright/test';

import { serveApp } from '../e2e/app-server';
import { storedBy } from '../e2e/fixtures';
import { createServer } from '../server/create-server';
import { TestClient } from '../server/test-client';
import { STAND_IN_SERVER } from '../src/settings';

import { findChromium } from './chromium.mjs';

const SLOWDOWN = 4;
/** Points per millisecond. */
const SPEED = 3;
const CHANNELS = 10;

declare global {
  interface Window {
    longTasks: { start: number; duration: number }[];
  }
}

/** What the page holds once everything unused has been let go. */
async function memory(session: CDPSession) {
  await session.send('HeapProfiler.collectGarbage');
  const { metrics } = await session.send('Performance.getMetrics');
  const value = (name: string) => metrics.find((metric) => metric.name === name)?.value ?? 0;
  return `${(value('JSHeapUsedSize') / 2 ** 20).toFixed(1)} MB, ${value('Nodes')} nodes`;
}

/** Scrolls like a long, fast fling that goes on as soon as the next page is there. */
const scrollToEnd = (page: Page) =>
  page.evaluate(async (speed) => {
    const lists = [...document.querySelectorAll<HTMLElement>('div')].filter(
      (element) => element.scrollHeight > 2 * element.clientHeight && element.clientHeight > 400,
    );
    const list = lists.at(0);
    if (!list) throw new Error('There is no feed to scroll.');
    let last = performance.now();
    while (!list.textContent?.includes('已经全部加载完毕')) {
      const now = await new Promise(requestAnimationFrame);
      list.scrollTop += Math.min(now - last, 50) * speed;
      last = now;
    }
    return list.scrollTop;
  }, SPEED);

async function measure(page: Page) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  await page.addInitScript(() => {
    window.longTasks = [];
    new PerformanceObserver((list) => {
      for (const { startTime: start, duration } of list.getEntries()) {
        window.longTasks.push({ start, duration });
      }
    }).observe({ type: 'longtask', buffered: true });
  });
  await page.goto('/subscribe');
  await page.getByText('全部已读').first().waitFor();
  await page.waitForTimeout(2000);
  console.log(`first screen            ${await memory(session)}`);

  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  const begin = await page.evaluate(() => performance.now());
  const way = await scrollToEnd(page);
  const tasks = await page.evaluate(
    (from) => window.longTasks.filter(({ start }) => start > from).map((task) => task.duration),
    begin,
  );
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const longest = Math.max(0, ...tasks).toFixed(0);
  console.log(
    `tasks over 50 ms        ${tasks.length} on ${way.toFixed(0)} points, the longest ${longest} ms`,
  );
  console.log(`at the end of the feed  ${await memory(session)}`);

  // The tab's own button leads back to the top.
  await page
    .getByRole('button', { name: '订阅', exact: true })
    .or(page.getByRole('link', { name: '订阅' }))
    .first()
    .click();
  await page.waitForTimeout(2000);
  const strip = page.getByRole('tab');
  for (let channel = 1; channel <= CHANNELS; channel++) {
    await strip.nth(channel).click();
    await page.waitForTimeout(1200);
    if (channel === 2 || channel === CHANNELS) {
      console.log(`after ${channel} other channels`.padEnd(24) + (await memory(session)));
    }
  }
}

async function main() {
  const server = createServer();
  await server.listen();
  const app = await serveApp('dist/web');
  const client = new TestClient(server);
  await client.login();
  await client.call('user_subscribe/batch_upsert', {
    channel_ids: [...server.world.channels.keys()],
  });
  const stored = await storedBy('member', server);
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: [
      `--host-resolver-rules=MAP ${new URL(STAND_IN_SERVER).host} ${new URL(server.url).host}`,
    ],
  });
  const context = await browser.newContext({
    baseURL: app.url,
    viewport: { width: 400, height: 860 },
    locale: 'zh-CN',
  });
  await context.addInitScript((entries) => {
    if (localStorage.length > 0) return;
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, stored);
  const page = await context.newPage();
  page.setDefaultTimeout(10_000);
  await measure(page).finally(() => browser.close());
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
