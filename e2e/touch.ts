import { expect, type Locator, type Page } from '@playwright/test';

/** What has just come up takes no touches yet, which might be meant for what was there before. */
export const settled = (page: Page) => expect(page.getByTestId('tap-shield')).toHaveCount(0);

/** Moves fingers over the screen; each finger is a list of points. */
export async function touch(page: Page, ...fingers: [number, number][][]) {
  await settled(page);
  const session = await page.context().newCDPSession(page);
  const points = (step: number) =>
    fingers.map((finger, id) => ({ id, x: finger[step]![0], y: finger[step]![1] }));
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: points(0) });
  for (let step = 1; step < fingers[0]!.length; step++) {
    await session.send('Input.dispatchTouchEvent', {
      type: 'touchMove',
      touchPoints: points(step),
    });
    await page.waitForTimeout(16);
  }
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
}

/** A finger's way across the screen at one height. */
export const line = (from: number, to: number, y: number) =>
  Array.from({ length: 11 }, (_, step): [number, number] => [from + ((to - from) * step) / 10, y]);

/** A finger's way down or up the screen. */
export const column = (from: number, to: number, x = 200) =>
  line(from, to, x).map(([y, at]): [number, number] => [at, y]);

/** Brings a part of a frame clear of the app's own bars, of which a click in the frame knows nothing. */
export const center = (part: Locator) =>
  part.evaluate((element) => element.scrollIntoView({ block: 'center' }));

export async function clickInFrame(part: Locator) {
  await center(part);
  await part.click();
}

/** How far down the list stands that is scrolled the furthest. */
export const scrolledTo = (page: Page) =>
  page.evaluate(() =>
    Math.max(...[...document.querySelectorAll('div')].map(({ scrollTop }) => scrollTop)),
  );
