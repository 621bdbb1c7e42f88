// The browser build with its own server and a logged-in user, for the measuring scripts.
import { type Browser, chromium, type Page } from '@playwright/test';

import { serveApp } from '../e2e/app-server';
import { storedBy } from '../e2e/stored-by';
import { createServer, type StandInServer } from '../server/create-server';
import { STAND_IN_SERVER } from '../src/settings';

import { findChromium } from './chromium.mjs';

export interface MeasuredApp {
  page: Page;
  browser: Browser;
  server: StandInServer;
}

async function withApp(measure: (app: MeasuredApp) => Promise<void>, flags: string[]) {
  // Uses each article three times, so that the feed is long.
  const server = createServer({ repeats: 3 });
  await server.listen();
  const app = await serveApp('dist/web');
  const stored = await storedBy('member', server);
  const hosts = `MAP ${new URL(STAND_IN_SERVER).host} ${new URL(server.url).host}`;
  const browser = await chromium.launch({
    executablePath: findChromium(),
    args: [`--host-resolver-rules=${hosts}`, ...flags],
  });
  const page = await browser.newPage({
    baseURL: app.url,
    viewport: { width: 400, height: 860 },
    locale: 'zh-CN',
  });
  await page.addInitScript((entries) => {
    if (localStorage.length > 0) return;
    for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
  }, stored);
  page.setDefaultTimeout(10_000);
  await measure({ page, browser, server }).finally(() => browser.close());
  app.close();
  await server.close();
}

/** Runs a script's measurements, then ends the process. */
export function measureApp(measure: (app: MeasuredApp) => Promise<void>, flags: string[] = []) {
  withApp(measure, flags).then(
    () => process.exit(),
    (error) => {
      console.error(error);
      process.exit(1);
    },
  );
}
