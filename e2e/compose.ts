import type { Page } from '@playwright/test';

/**
 * Types like a Chinese input method that has yet to convert `text`. `page.keyboard.insertText`
 * replaces it with the result.
 */
export async function compose(page: Page, text: string) {
  const session = await page.context().newCDPSession(page);
  await session.send('Input.imeSetComposition', {
    text,
    selectionStart: text.length,
    selectionEnd: text.length,
  });
}
