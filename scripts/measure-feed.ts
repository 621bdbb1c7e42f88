// Measures how smoothly the subscribe tab scrolls through 1500 articles in a slowed-down browser,
// and how much memory it uses. Needs the browser build that `npm test` makes. Run it with
// npx tsx scripts/measure-feed.ts
import type { Browser, CDPSession, Page } from '@playwright/test';

import { TestClient } from '../server/test-client';

import { measureApp } from './measured-app';

const SLOWDOWN = 4;
/** Points per millisecond. */
const SCROLL_SPEED = 3;
const CHANNEL_COUNT = 10;

interface TraceEvent {
  name: string;
  pid: number;
  tid: number;
  /** CPU time in microseconds, which doesn't depend on how busy the machine is. */
  tdur?: number;
  args?: { name?: string };
}

/** The CPU time of each task on the page's main thread, in milliseconds. */
function taskTimes(trace: Buffer): number[] {
  const { traceEvents: events } = JSON.parse(trace.toString()) as { traceEvents: TraceEvent[] };
  const threads = events
    .filter(({ name, args }) => name === 'thread_name' && args?.name === 'CrRendererMain')
    .map(({ pid, tid }) => `${pid}/${tid}`);
  return events
    .filter(({ name, pid, tid }) => name.endsWith('RunTask') && threads.includes(`${pid}/${tid}`))
    .map(({ tdur = 0 }) => tdur / 1000);
}

/** The page's memory after a garbage collection. */
async function describeMemory(session: CDPSession) {
  await session.send('HeapProfiler.collectGarbage');
  const { metrics } = await session.send('Performance.getMetrics');
  const value = (name: string) => metrics.find((metric) => metric.name === name)?.value ?? 0;
  return `${(value('JSHeapUsedSize') / 2 ** 20).toFixed(1)} MB, ${value('Nodes')} nodes`;
}

/** Scrolls like a long, fast fling, and continues as soon as the next page has loaded. */
const scrollToEnd = (page: Page) =>
  page.evaluate(async (speed) => {
    const list = [...document.querySelectorAll<HTMLElement>('div')].find(
      ({ clientHeight, scrollHeight }) => clientHeight > 400 && scrollHeight > 1.2 * clientHeight,
    );
    if (!list) throw new Error('There is no feed to scroll.');
    let last = performance.now();
    while (!list.textContent?.includes('已经全部加载完毕')) {
      const now = await new Promise(requestAnimationFrame);
      list.scrollTop += Math.min(now - last, 50) * speed;
      last = now;
    }
    return list.scrollTop;
  }, SCROLL_SPEED);

async function measure(page: Page, browser: Browser) {
  const session = await page.context().newCDPSession(page);
  await session.send('Performance.enable');
  await page.goto('/subscribe');
  await page.getByText('全部已读').first().waitFor();
  await page.waitForTimeout(2000);
  console.log(`first screen            ${await describeMemory(session)}`);

  await session.send('Emulation.setCPUThrottlingRate', { rate: SLOWDOWN });
  await browser.startTracing(page, { categories: ['toplevel'] });
  const distance = await scrollToEnd(page);
  const times = taskTimes(await browser.stopTracing());
  await session.send('Emulation.setCPUThrottlingRate', { rate: 1 });
  const longTimes = times.filter((time) => time > 50).sort((a, b) => b - a);
  console.log(
    `tasks over 50 ms        ${longTimes.length} of ${times.length} on ${distance.toFixed(0)} points`,
  );
  console.log(`the longest             ${longTimes.slice(0, 5).map(Math.round).join(', ')} ms`);
  console.log(`at the end of the feed  ${await describeMemory(session)}`);

  // A tap on the selected tab scrolls its feed to the top.
  await page.getByText('订阅', { exact: true }).last().click();
  await page.waitForTimeout(2000);
  const strip = page.getByRole('tab');
  for (let channel = 1; channel <= CHANNEL_COUNT; channel++) {
    await strip.nth(channel).click();
    await page.waitForTimeout(1200);
    if (channel === 2 || channel === CHANNEL_COUNT) {
      console.log(`after ${channel} other channels`.padEnd(24) + (await describeMemory(session)));
    }
  }
}

measureApp(async ({ page, browser, server }) => {
  const client = new TestClient(server);
  await client.login();
  await client.call('user_subscribe/batch_upsert', {
    channel_ids: [...server.world.channels.keys()],
  });
  await measure(page, browser);
});
