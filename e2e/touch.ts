import { expect, type Locator, type Page } from '@playwright/test';

/**
 * Waits until touches work. New screens and overlays block them for a moment, so that they ignore
 * the second half of a double tap.
 */
export const touchesEnabled = (page: Page) => expect(page.getByTestId('tap-shield')).toHaveCount(0);

type Finger = [number, number][];

/** Moves one or more fingers over the screen. Each finger is a list of points. */
export async function touch(page: Page, ...fingers: Finger[]) {
  await touchesEnabled(page);
  await touchAtOnce(page, ...fingers);
}

/** Like `touch`, for a user who doesn't wait. */
export async function touchAtOnce(page: Page, ...fingers: Finger[]) {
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

/** Sends both taps at once, so that a busy browser can't delay the second one. */
export const doubleTap = ({ touchscreen }: Page, x: number, y: number) =>
  Promise.all([touchscreen.tap(x, y), touchscreen.tap(x, y)]);

/** The points of a horizontal swipe, for `touch`. */
export const horizontalSwipe = (from: number, to: number, y: number) =>
  Array.from({ length: 11 }, (_, step): [number, number] => [from + ((to - from) * step) / 10, y]);

/** The points of a vertical swipe, for `touch`. */
export const verticalSwipe = (from: number, to: number, x = 200) =>
  horizontalSwipe(from, to, x).map(([y, at]): [number, number] => [at, y]);

/**
 * Scrolls an element inside a frame to the middle of the screen. Playwright could leave it behind
 * the app's bars, which it ignores inside frames.
 */
export const center = (part: Locator) =>
  part.evaluate((element) => element.scrollIntoView({ block: 'center' }));

export async function clickInFrame(part: Locator) {
  await center(part);
  await part.click();
}

export const largestScrollOffset = (page: Page) =>
  page.evaluate(() =>
    Math.max(...[...document.querySelectorAll('div')].map(({ scrollTop }) => scrollTop)),
  );

/** Waits until nothing has scrolled for 20 frames. */
export async function scrollingEnds(page: Page) {
  let offset = -1;
  for (let before = -2; before !== offset;) {
    before = offset;
    await page.evaluate(async () => {
      for (let frame = 0; frame < 20; frame++) await new Promise(requestAnimationFrame);
    });
    offset = await largestScrollOffset(page);
  }
}
