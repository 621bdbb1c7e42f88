import { test as base } from '@playwright/test';

import { createServer, type StandInServer } from '../server/create-server';
import { STAND_IN_SERVER } from '../src/settings';

import { serveApp } from './app-server';

type Workers = { server: StandInServer; appUrl: string };

/**
 * Each worker has a stand-in server and a browser of its own. The build knows one server address;
 * the worker's browser is told to find its own server there.
 */
export const test = base.extend<{ fresh: void }, Workers>({
  server: [
    async ({}, use) => {
      const server = createServer();
      await server.listen();
      await use(server);
      await server.close();
    },
    { scope: 'worker' },
  ],
  appUrl: [
    async ({}, use) => {
      const app = await serveApp(process.env.APP_BUILD ?? 'dist/web');
      await use(app.url);
      app.close();
    },
    { scope: 'worker' },
  ],
  browser: [
    async ({ playwright, launchOptions, server }, use) => {
      const rule = `MAP ${new URL(STAND_IN_SERVER).host} ${new URL(server.url).host}`;
      const browser = await playwright.chromium.launch({
        ...launchOptions,
        args: [`--host-resolver-rules=${rule}`],
      });
      await use(browser);
      await browser.close();
    },
    { scope: 'worker', timeout: 60_000 },
  ],
  baseURL: async ({ appUrl }, use) => use(appUrl),
  fresh: [
    async ({ server }, use) => {
      server.control.reset();
      await use();
    },
    { auto: true },
  ],
});

export { expect } from '@playwright/test';
