// Measures how long the search for a cited passage blocks a page of about one megabyte:
// `npx tsx scripts/measure-locate.ts`.
import { chromium } from '@playwright/test';

import { createServer } from '../server/create-server';
import { chaptersOf } from '../server/world/article-text';
import { paragraphsOf } from '../server/world/document';
import { stripHighlights } from '../server/world/text';
import { buildAnchor } from '../src/features/reader/original/locate-anchor';

import buildPage from './build-page';
import { findChromium } from './chromium.mjs';

const RUNS = 9;

async function measure() {
  buildPage();
  const { buildWebLocateScript } =
    await import('../src/features/reader/original/web-locate-script');
  const server = createServer();
  const browser = await chromium.launch({ executablePath: findChromium() });
  const page = await browser.newPage({ viewport: { width: 400, height: 860 } });
  const devTools = await page.context().newCDPSession(page);
  // Measures CPU time, which doesn't depend on how busy the machine is.
  await devTools.send('Performance.enable', { timeDomain: 'threadTicks' });
  const busyTime = async () => {
    const { metrics } = await devTools.send('Performance.getMetrics');
    return 1000 * (metrics.find(({ name }) => name === 'TaskDuration')?.value ?? NaN);
  };

  const url = await server.listen();
  const article = server.world.articles.find(({ source }) => source && !source.foreign);
  if (!article) throw new Error('There is no article');
  const cited = paragraphsOf(chaptersOf(article)).slice(-2);
  const script = buildWebLocateScript(
    buildAnchor(cited.map(({ text }) => ({ content: stripHighlights(text) }))),
  );

  const times: number[] = [];
  for (let run = 0; run < RUNS; run++) {
    await page.goto(`${url}/articles/${article.id}?variant=heavy`);
    await page.waitForTimeout(500);
    const before = await busyTime();
    await page.evaluate(script);
    const found = await page.evaluate('CSS.highlights.get("tw-locate")?.size > 0');
    if (!found) throw new Error('The passage was not found');
    times.push((await busyTime()) - before);
  }
  const size = await page.evaluate('new Blob([document.documentElement.outerHTML]).size');
  times.sort((a, b) => a - b);
  console.log(
    `${size} bytes, ${RUNS} loads: median ${times[RUNS >> 1]?.toFixed(0)} ms,` +
      ` from ${times[0]?.toFixed(0)} to ${times.at(-1)?.toFixed(0)} ms of the main thread`,
  );
  await browser.close();
  await server.close();
}

void measure();
