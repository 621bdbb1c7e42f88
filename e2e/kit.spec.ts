import type { Page } from '@playwright/test';

import { compose } from './compose';
import { expect, test } from './fixtures';
import {
  doubleTap,
  horizontalSwipe,
  touch,
  touchAtOnce,
  touchesEnabled,
  verticalSwipe,
} from './touch';

test.use({ build: 'dist/kit' });

test.beforeEach(async ({ page }) => {
  await page.goto('/');
});

const press = (page: Page, name: string) => page.getByRole('button', { name, exact: true }).click();

test('a sheet opens, and closes by its button and by a tap outside', async ({ page }) => {
  const title = page.getByText('阅读设置');
  await press(page, '打开弹层');
  await expect(title).toBeInViewport({ ratio: 1 });
  await expect(page.getByRole('slider')).toHaveCount(0);
  await expect(page.getByLabel(/sheet/i)).toHaveCount(0);
  await press(page, '弹层内提示');
  await expect(page.getByText('弹层之上')).toBeVisible();
  await page.getByRole('button', { name: '关闭' }).last().click();
  await expect(title).toHaveCount(0);

  await press(page, '打开弹层');
  await expect(title).toBeInViewport({ ratio: 1 });
  await page.touchscreen.tap(200, 100);
  await expect(title).toHaveCount(0);
});

test('a sheet that is closed before it has slid in disappears, and can open again', async ({
  page,
}) => {
  const title = page.getByText('阅读设置');
  for (let turn = 0; turn < 2; turn++) {
    await press(page, '打开又关闭');
    await expect(title).toBeAttached();
    await expect(title).toHaveCount(0);
    await press(page, '打开弹层');
    await expect(title).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Escape');
    await expect(title).toHaveCount(0);
  }
});

test('a sheet closes whatever a finger does meanwhile', async ({ page }) => {
  const title = page.getByText('阅读设置');
  const session = await page.context().newCDPSession(page);
  // So that the sheet is still sliding in when touches work again.
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  for (const visibleHeight of [20, 60, 100]) {
    await press(page, '打开弹层');
    await page.waitForFunction((height) => {
      const sheet = document.querySelector('[role=dialog]');
      return sheet && sheet.getBoundingClientRect().top < innerHeight - height;
    }, visibleHeight);
    await touchAtOnce(page, verticalSwipe(850, 700));
    await expect(title).toBeInViewport({ ratio: 1 });
    await page.getByRole('button', { name: '关闭' }).last().click();
    await expect(title).toHaveCount(0);
  }

  await press(page, '打开一秒');
  await expect(title).toBeInViewport({ ratio: 1 });
  const slowDrag = Array.from({ length: 60 }, (_, step): [number, number] => [200, 780 + step]);
  const drag = touch(page, slowDrag);
  await expect(page.getByText('一秒已过')).toBeVisible();
  await expect(title).toHaveCount(0);
  await drag;
});

test('a sheet whose content changes while it closes disappears, and can open again', async ({
  page,
}) => {
  const content = page.getByText(/^已更新/);
  for (let turn = 0; turn < 6; turn++) {
    await press(page, '打开进度');
    await expect(content).toBeInViewport({ ratio: 1 });
    await page.keyboard.press('Escape');
    await expect(content).toHaveCount(0);
  }
});

test('an early focus doesn’t move a sheet, and a closed dialog doesn’t take the focus back', async ({
  page,
}) => {
  const inSheet = page.getByRole('button', { name: '弹层内提示' });
  await press(page, '打开弹层');
  await inSheet.evaluate((element: HTMLElement) => element.focus());
  await expect(inSheet).toBeInViewport({ ratio: 1 });
  const scrolled = await inSheet.evaluate((element) => {
    let sum = 0;
    for (let node = element.parentElement; node; node = node.parentElement) sum += node.scrollTop;
    return sum;
  });
  expect(scrolled).toBe(0);
  await page.keyboard.press('Escape');
  await expect(inSheet).toHaveCount(0);

  await press(page, '提示');
  await expect(page.getByRole('dialog')).toBeVisible();
  await press(page, '知道了');
  const field = page.getByLabel('昵称');
  await field.evaluate((element: HTMLElement) => element.focus());
  await page.waitForTimeout(400);
  await expect(field).toBeFocused();
});

test('Back, Escape and Tab only affect the topmost sheet, and no history entry is lost', async ({
  page,
}) => {
  await page.goto('/lists');
  await page.goto('/');
  const lower = page.getByText('阅读设置');
  const upper = page.getByText('反馈', { exact: true });
  const goBack = () => page.evaluate(() => history.back());
  const openBoth = async () => {
    await press(page, '再开一层');
    await expect(upper).toBeInViewport({ ratio: 1 });
  };
  await press(page, '打开弹层');
  await openBoth();
  await page.keyboard.press('Tab');
  await page.keyboard.press('Tab');
  await expect(page.getByLabel('反馈内容')).toBeFocused();
  await goBack();
  await expect(upper).toHaveCount(0);
  await openBoth();
  await page.keyboard.press('Escape');
  await expect(upper).toHaveCount(0);
  await expect(lower).toBeInViewport({ ratio: 1 });
  await goBack();
  await expect(lower).toHaveCount(0);

  await press(page, '打开弹层');
  await press(page, '前往列表');
  await expect(page).toHaveURL(/lists/);
  await expect(page.getByRole('button').first()).toBeVisible();
  await goBack();
  await expect(page).not.toHaveURL(/lists/);

  await press(page, '打开弹层');
  await expect(lower).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Escape');
  await expect(lower).toHaveCount(0);
  await goBack();
  await expect(page).toHaveURL(/lists/);
});

test('an open sheet takes the focus, hides what is beneath it, and returns the focus to its button', async ({
  page,
}) => {
  const opener = page.getByRole('button', { name: '打开弹层' });
  for (const key of ['Escape', 'Enter']) {
    await opener.focus();
    await page.keyboard.press('Enter');
    const sheet = page.getByRole('dialog', { name: '阅读设置' });
    await expect(sheet).toBeFocused();
    await expect(opener).toHaveCount(0);
    await expect(sheet).toBeInViewport({ ratio: 1 });
    await touchesEnabled(page);
    if (key === 'Enter') await page.keyboard.press('Tab');
    await page.keyboard.press(key);
    await expect(sheet).toHaveCount(0);
    await expect(opener).toBeFocused();
  }
});

test('an open sheet stays at the bottom of a window that changes its height', async ({ page }) => {
  await press(page, '打开长文');
  const sheet = page.getByRole('dialog', { name: '反馈' });
  const hiddenHeight = () =>
    sheet.evaluate((dialog) => Math.round(dialog.getBoundingClientRect().bottom - innerHeight));
  for (const height of [430, 860, 430]) {
    // The sheet moves twice: first with the window, then with its own new height.
    await page.waitForTimeout(500);
    await page.setViewportSize({ width: 400, height });
    await page.waitForTimeout(500);
    await expect.poll(hiddenHeight).toBe(0);
  }
});

test('a long list scrolls inside its sheet', async ({ page }) => {
  await press(page, '打开列表');
  await expect(page.getByText('频道 1', { exact: true })).toBeInViewport({ ratio: 1 });
  await page.mouse.move(200, 700);
  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(page.getByText('频道 40')).toBeInViewport({ ratio: 1, timeout: 500 });
  }).toPass();
});

test('a confirm dialog waits for its task, and stays open when the task fails', async ({
  page,
}) => {
  await press(page, '取消订阅');
  const message = page.getByText('取消后将不再收到该频道的更新。');
  await press(page, '确认');
  await expect(page.getByRole('progressbar')).toBeVisible();
  await expect(page.getByRole('button', { name: '取消', exact: true })).toBeDisabled();
  await expect(message).toBeHidden();

  await press(page, '确认失败');
  await press(page, '确认');
  await expect(page.getByRole('progressbar')).toBeVisible();
  await expect(page.getByRole('progressbar')).toBeHidden();
  await expect(page.getByText('保存修改？')).toBeVisible();
  await press(page, '取消');
  await expect(page.getByText('保存修改？')).toBeHidden();
});

test('every toast is shown for its full time', async ({ page }) => {
  await page.clock.install();
  await page.reload();
  await page.clock.pauseAt(Date.now() + 60_000);
  const toast = page.getByText('已添加到稍后阅读');
  await press(page, '文字提示');
  await page.clock.runFor(1000);
  await press(page, '文字提示');
  await page.clock.runFor(1400);
  await expect(toast).toBeVisible();
  await page.clock.runFor(200);
  await expect(toast).toBeHidden();
});

test('a broken image shows the placeholder until its URL changes', async ({ page }) => {
  const shown = page.getByTestId('reused-picture').locator('img').last();
  await expect(shown).toHaveAttribute('src', /square.placeholder/);
  await press(page, '换一张');
  await expect(shown).toHaveAttribute('src', /cover/);
  await press(page, '换一张');
  await expect(shown).toHaveAttribute('src', /square.placeholder/);
});

test('a text field with a limit doesn’t disturb input methods, and never splits an emoji', async ({
  page,
}) => {
  const input = page.getByLabel('昵称');
  const reported = page.getByTestId('reported-name');

  await input.click();
  await page.keyboard.insertText('一二三四五');
  await compose(page, 'chao');
  await expect(input).toHaveValue('一二三四五chao');
  await expect(reported).toHaveText('一二三四五');
  await page.keyboard.insertText('潮汐');
  await expect(input).toHaveValue('一二三四五潮');
  await expect(reported).toHaveText('一二三四五潮');

  await input.fill('12345👨‍👩‍👧👍🏽');
  await expect(input).toHaveValue('12345👨‍👩‍👧');
});

test.describe('the image viewer', () => {
  const counter = (page: Page) => page.getByText(/^\d\/7$/);
  /** The viewer blocks touches for a moment after it has opened. */
  const open = async (page: Page, name: string) => {
    await press(page, name);
    await expect(counter(page)).toBeVisible();
    await touchesEnabled(page);
  };

  test('turns pages by swipe and by thumbnail', async ({ page }) => {
    await open(page, '看第一张');
    await expect(counter(page)).toHaveText('1/7');
    await touch(page, horizontalSwipe(350, 50, 400));
    await expect(counter(page)).toHaveText('2/7');
    await expect(page.getByText('图 2：灯塔')).toBeVisible();
    await press(page, '第5张');
    await expect(counter(page)).toHaveText('5/7');
    await expect(page.getByTestId('viewer-page-4')).toBeInViewport({ ratio: 1 });
    await press(page, '关闭');
    await press(page, '看最后一张');
    await expect(counter(page)).toHaveText('7/7');
    await expect(page.getByTestId('viewer-page-6')).toBeInViewport({ ratio: 1 });
  });

  test('zooms by double tap and pinch, and closes by a tap', async ({ page }) => {
    await open(page, '看第一张');
    const picture = page.getByTestId('viewer-page-0').locator('img').last();
    const width = async () => Math.round((await picture.boundingBox())?.width ?? 0);
    await expect.poll(width).toBe(400);
    await doubleTap(page, 200, 400);
    await expect.poll(width).toBe(800);
    await doubleTap(page, 200, 400);
    await expect.poll(width).toBe(400);
    await touch(page, horizontalSwipe(190, 20, 400), horizontalSwipe(210, 380, 400));
    await expect.poll(width).toBe(1200);
    await touch(page, horizontalSwipe(20, 190, 400), horizontalSwipe(380, 210, 400));
    await expect.poll(width).toBe(400);
    await expect(counter(page)).toHaveText('1/7');

    await page.touchscreen.tap(200, 400);
    await expect(counter(page)).toBeHidden();
  });

  test('saves an image, and shows its place in the text', async ({ page }) => {
    await press(page, '看第一张');
    const download = page.waitForEvent('download');
    await press(page, '下载');
    expect((await download).suggestedFilename()).toBe('ai-1.jpg');
    await expect(page.getByText('图片已保存到相册').last()).toBeVisible();
    await press(page, '在原文中查看图片');
    await expect(counter(page)).toBeHidden();
    await expect(page.getByText('原文第 3 段')).toBeVisible();
  });
});
