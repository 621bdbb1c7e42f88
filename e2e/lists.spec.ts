import { expect, test } from './fixtures';
import { verticalSwipe, horizontalSwipe, touch } from './touch';

test.use({ build: 'dist/kit' });

test.beforeEach(async ({ page }) => {
  await page.goto('/lists');
  await expect(page.getByText('第 1 页，第 1 行', { exact: true })).toBeVisible();
});

test('a list refreshes when it is pulled far enough by finger, mouse or wheel', async ({
  page,
}) => {
  const events = page.getByTestId('events');
  const clear = () => page.getByRole('button', { name: '清空' }).click();

  await touch(page, verticalSwipe(300, 400));
  await page.waitForTimeout(200);
  await expect(events).not.toContainText('refresh');
  await touch(page, verticalSwipe(300, 560));
  await expect(events).toContainText('refreshed');

  await clear();
  await page.mouse.move(200, 300);
  await page.mouse.down();
  await page.mouse.move(200, 600, { steps: 10 });
  await page.mouse.up();
  await expect(events).toHaveText('refresh refreshed');

  await clear();
  await page.mouse.move(200, 500);
  // Momentum that carries the list to its top must not refresh it.
  await page.mouse.wheel(0, 300);
  await page.waitForTimeout(400);
  for (let turn = 0; turn < 8; turn++) await page.mouse.wheel(0, -120);
  await page.waitForTimeout(500);
  await expect(events).not.toContainText('refresh');
  for (let turn = 0; turn < 3; turn++) await page.mouse.wheel(0, -120);
  await expect(events).toContainText('refreshed');
});

test('a wheel that zooms the page doesn’t refresh the list', async ({ page }) => {
  await page.mouse.move(200, 500);
  await page.keyboard.down('Control');
  await page.mouse.wheel(0, -400);
  await page.keyboard.up('Control');
  await page.waitForTimeout(500);
  await expect(page.getByTestId('events')).toHaveText('');
});

test('a list reports the end of a drag and of its momentum, a pager each page on which it stops', async ({
  page,
}) => {
  const events = page.getByTestId('events');
  await touch(page, verticalSwipe(700, 350));
  await expect(events).toHaveText(/^drag released( stopped)?$/);

  await page.getByRole('button', { name: '清空' }).click();
  await touch(page, horizontalSwipe(350, 60, 500));
  // The list may still be scrolling when the swipe begins.
  await expect(events).toHaveText(/^[^:]*page:1$/);
  await page.getByRole('button', { name: '到第四页' }).click();
  await expect(events).toHaveText(/^[^:]*page:1 page:3$/);
});
