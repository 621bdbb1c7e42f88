import { test as base } from '@playwright/test';

import { createServer, type StandInServer } from '../server/create-server';
import { TestClient } from '../server/test-client';
import { STAND_IN_SERVER } from '../src/settings';

import { serveApp } from './app-server';
import { type Reader, storedBy } from './stored-by';

type Workers = { server: StandInServer; build: string; appUrl: string };

/**
 * Each worker has its own stand-in server and browser. The build contains one fixed server URL,
 * which the worker's browser maps to the worker's server.
 */
export const test = base.extend<{ fresh: void; reader: Reader; client: TestClient }, Workers>({
  server: [
    async ({}, use) => {
      const server = createServer();
      await server.listen();
      await use(server);
      await server.close();
    },
    { scope: 'worker' },
  ],
  build: [process.env.APP_BUILD ?? 'dist/web', { option: true, scope: 'worker' }],
  appUrl: [
    async ({ build }, use) => {
      const app = await serveApp(build);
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
  reader: ['guest', { option: true }],
  fresh: [
    async ({ server, reader, context }, use) => {
      server.control.reset();
      server.control.setModelPace(10);
      const stored = await storedBy(reader, server);
      // Stores the values only before the first page loads, so that later changes by the app
      // persist.
      await context.addInitScript((entries) => {
        if (window !== window.top || localStorage.length > 0) return;
        for (const [key, value] of Object.entries(entries)) localStorage.setItem(key, value);
      }, stored);
      await use();
    },
    { auto: true },
  ],
  /** The ready account on another device. */
  client: async ({ server }, use) => {
    const client = new TestClient(server);
    await client.login();
    await use(client);
  },
});

export { expect } from '@playwright/test';
