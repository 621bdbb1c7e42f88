import type { Page } from '@playwright/test';

const setVisibility = (page: Page, state: 'hidden' | 'visible') =>
  page.evaluate((visibility) => {
    Object.defineProperty(document, 'visibilityState', { value: visibility, configurable: true });
    document.dispatchEvent(new Event('visibilitychange'));
  }, state);

export const leaveApp = (page: Page) => setVisibility(page, 'hidden');
export const returnToApp = (page: Page) => setVisibility(page, 'visible');
