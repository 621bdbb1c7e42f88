import { expect, test } from './fixtures';

test.use({ reader: 'member' });

/** Whether the keyboard can scroll to an element at the end of the screen that is in front. */
function isScrollable(end: Element): boolean {
  if (!document.activeElement?.contains(end)) return false;
  const isScroller = (element: Element) =>
    element.contains(end) && element.scrollHeight > element.clientHeight + 300;
  let node = document.elementFromPoint(200, 430);
  while (node && !isScroller(node)) node = node.parentElement;
  return node !== null;
}

test('PageDown scrolls an opened article, and back navigation focuses the row that opened it', async ({
  page,
}) => {
  const focus = () =>
    page.evaluate(() => {
      const element = document.activeElement ?? document.body;
      const { top } = element.getBoundingClientRect();
      return { text: element.textContent, top, ring: getComputedStyle(element).outlineStyle };
    });
  await page.goto('/subscribe');
  await expect(page.getByRole('button', { name: '收藏' }).first()).toBeVisible();
  const row = await page.evaluate(() => {
    const element = document.elementFromPoint(200, 500)?.closest('[tabindex="0"]');
    return { text: element?.textContent, top: element?.getBoundingClientRect().top };
  });
  await page.mouse.click(200, 500);
  const notice = page.getByText('内容由AI生成，请注意甄别');
  /** The article's scroll offset, from the scrolled element in the middle of the window. */
  const scrolled = () =>
    page.evaluate(() => {
      let node = document.elementFromPoint(200, 430);
      while (node && node.scrollTop === 0) node = node.parentElement;
      return node?.scrollTop ?? 0;
    });
  await expect(notice).toBeAttached();
  await page.goBack();
  // Mouse users need no focus ring.
  await expect.poll(focus).toEqual({ ...row, ring: 'none' });

  for (let turn = 0; turn < 2; turn++) {
    await page.keyboard.press('Enter');
    await expect.poll(() => notice.evaluate(isScrollable)).toBe(true);
    expect(await scrolled()).toBe(0);
    await page.keyboard.press('PageDown');
    await expect.poll(scrolled).toBeGreaterThan(300);
    await page.goBack();
    await expect.poll(focus).toEqual({ ...row, ring: 'solid' });
  }
});

test('a field stays focused while its screen opens, and a tab stays focused when it is selected', async ({
  page,
}) => {
  await page.goto('/');
  const tab = page.getByRole('tab', { name: '发现' });
  await tab.focus();
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/discover/);
  await page.waitForTimeout(300);
  await expect(tab).toBeFocused();
  for (let turn = 0; turn < 2; turn++) {
    await page.getByRole('tab', { name: '首页' }).click();
    await page.getByText('搜索全部专题、文章或者频道').click();
    const field = page.getByRole('searchbox').or(page.getByRole('textbox')).last();
    await page.waitForTimeout(600);
    await expect(field).toBeFocused();
    await page.goBack();
  }
});

test('the Tab key skips the tabs that aren’t open', async ({ page }) => {
  await page.goto('/');
  await expect(page.getByRole('button', { name: '播放日报' }).first()).toBeVisible();
  await page.getByRole('tab', { name: '我的' }).click();
  await expect(page).toHaveURL(/profile/);
  for (let press = 0; press < 8; press++) {
    await page.keyboard.press('Tab');
    const isHidden = () => Boolean(document.activeElement?.closest('[aria-hidden="true"]'));
    expect(await page.evaluate(isHidden)).toBe(false);
  }
});
