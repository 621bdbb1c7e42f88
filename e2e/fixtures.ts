import { test as base } from '@playwright/test';

import { createServer, type StandInServer } from '../server/create-server';
import { TestClient } from '../server/test-client';
import { SECURE_PREFIX } from '../src/platform/storage/browser-storage';
import { STAND_IN_SERVER } from '../src/settings';
import { HOME_GUIDE_STEPS, SUBSCRIPTION_GUIDE_STEPS } from '../src/shell/guides/guide-steps';

import { serveApp } from './app-server';

/** Who opens the app: a first-time reader, one who has been through the first run, or one logged in. */
type Reader = 'new' | 'guest' | 'member';
type Workers = { server: StandInServer; build: string; appUrl: string };

/**
 * Each worker has a stand-in server and a browser of its own. The build knows one server address;
 * the worker's browser is told to find its own server there.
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
      // Only at the first page: what the app stores or removes later must stay so.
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

/** What a device has stored once that reader has used the app. */
export async function storedBy(
  reader: Reader,
  server: StandInServer,
): Promise<Record<string, string>> {
  if (reader === 'new') return {};
  const guest = {
    tidewick_agreement_accepted: 'true',
    [`${SECURE_PREFIX}op_status_2`]: '1',
    ...Object.fromEntries(
      [...SUBSCRIPTION_GUIDE_STEPS, ...HOME_GUIDE_STEPS].map(({ id }) => [
        `tidewick_guide_step_${id}`,
        'true',
      ]),
    ),
  };
  if (reader === 'guest') return guest;
  const login = await new TestClient(server).login();
  server.control.requests = [];
  return {
    ...guest,
    [`${SECURE_PREFIX}tidewick_access_token`]: login.access_token,
    [`${SECURE_PREFIX}tidewick_auth_token`]: login.auth_token,
    [`${SECURE_PREFIX}tidewick_user_id`]: login.uid,
    [`${SECURE_PREFIX}tidewick_b_id`]: login.b_id,
  };
}

export { expect } from '@playwright/test';
