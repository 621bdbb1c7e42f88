import { defineConfig } from '@playwright/test';
import { availableParallelism } from 'node:os';

import { findChromium } from './scripts/chromium.mjs';

/** Time zone of the browsers and of the stand-in servers, which run in the test processes. */
const timezoneId = 'Asia/Shanghai';
process.env.TZ = timezoneId;

export default defineConfig({
  testDir: 'e2e',
  timeout: 60_000,
  expect: { timeout: 10_000 },
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  // Each browser keeps two cores busy. With more of them, the tests run out of time.
  workers: Math.min(4, Math.ceil(availableParallelism() / 2)),
  reporter: 'list',
  use: {
    viewport: { width: 400, height: 860 },
    locale: 'zh-CN',
    timezoneId,
    hasTouch: true,
    launchOptions: {
      executablePath: findChromium(),
      // Without a UTF-8 locale, Chromium removes Chinese characters from the names of downloads.
      env: { ...process.env, LANG: 'C.UTF-8' },
    },
    screenshot: 'only-on-failure',
  },
});
