import type { Page } from '@playwright/test';

/** The button with this exact name on the visible screen, not on the screens beneath it. */
export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true });
