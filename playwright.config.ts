import { defineConfig } from '@playwright/test';

import { findChromium } from './scripts/chromium.mjs';

/** Of the readers, and of the stand-in servers, which run in the tests' own processes. */
const timezoneId = 'Asia/Shanghai';
process.env.TZ = timezoneId;

export default defineConfig({
  testDir: 'e2e',
  timeout: 60_000,
  expect: { timeout: 10_000 },
  fullyParallel: true,
  forbidOnly: Boolean(process.env.CI),
  workers: 4,
  reporter: 'list',
  use: {
    viewport: { width: 400, height: 860 },
    locale: 'zh-CN',
    timezoneId,
    hasTouch: true,
    launchOptions: {
      executablePath: findChromium(),
      // Without it the browser gives downloads no Chinese names.
      env: { ...process.env, LANG: 'C.UTF-8' },
    },
    screenshot: 'only-on-failure',
  },
});
