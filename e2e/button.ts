import type { Page } from '@playwright/test';

/** The visible button with this exact name. If several screens have one, that of the top screen. */
export const button = (page: Page, name: string | RegExp) =>
  page.getByRole('button', { name, exact: true }).filter({ visible: true }).last();
