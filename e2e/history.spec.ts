import type { Page } from '@playwright/test';

import { expect, test } from './fixtures';
import { touch, verticalSwipe } from './touch';

test.use({ reader: 'member' });

const HISTORY_PATH = '/api/tidewick/v1/reading/history';
const row = (page: Page, title: string) => page.getByRole('button').filter({ hasText: title });

/**
 * The titles of the first four rows. Sorted by position, because a list that recycles its rows has
 * no fixed order in the document.
 */
const firstRows = (page: Page) =>
  page.getByRole('button', { name: /^删除 / }).evaluateAll((buttons) =>
    buttons
      .sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)
      .slice(0, 4)
      .map((button) => button.getAttribute('aria-label')?.slice(3)),
  );

test('the history shows the last article first, can be searched, and deletes records', async ({
  page,
  client,
  server,
}) => {
  await page.goto('/reading-history');
  await expect(page.getByText(/^共 \d+ 条历史记录$/)).toBeVisible();
  const { total, list } = (await client.call('reading/history/list', { limit: 20 })).data;
  const count = (expected: number) =>
    expect(page.getByText(`共 ${expected} 条历史记录`)).toBeVisible();

  // An article that is opened again moves to the top, even if the cached list is still fresh.
  const again = list[7].title;
  await row(page, again).first().click();
  await expect(page).toHaveURL(/article-detail/);
  await page.goBack();
  const titles = list.map(({ title }: { title: string }) => title);
  await expect.poll(() => firstRows(page)).toEqual([again, ...titles.slice(0, 3)]);
  await count(total);

  const release = server.control.hold(`${HISTORY_PATH}/delete`);
  server.control.fail(`${HISTORY_PATH}/delete`, { status: 500 });
  await page.getByRole('button', { name: `删除 ${list[0].title}` }).click();
  await page.getByRole('button', { name: `删除 ${list[2].title}` }).click();
  await count(total - 2);
  release();
  await expect(page.getByText('删除失败，请重试').first()).toBeVisible();
  await count(total - 1);
  await expect.poll(() => firstRows(page)).toEqual([again, titles[0], titles[1], titles[3]]);

  // The second tap of a double tap must not delete the record that moves up.
  const first = page.getByRole('button', { name: `删除 ${titles[0]}` });
  await first.click({ trial: true });
  const { x, y } = (await first.boundingBox())!;
  for (const pause of [150, 0]) {
    await page.mouse.click(x + 10, y + 10);
    await page.waitForTimeout(pause);
  }
  await count(total - 2);
  await expect.poll(() => firstRows(page)).toEqual([again, titles[1], titles[3], titles[4]]);

  // On a busy phone, both taps can arrive before the record has disappeared.
  const deletions = server.control.count(`${HISTORY_PATH}/delete`);
  await page.getByRole('button', { name: `删除 ${titles[1]}` }).evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });
  await count(total - 3);
  expect(server.control.count(`${HISTORY_PATH}/delete`)).toBe(deletions + 1);

  await page.getByRole('button', { name: '搜索' }).click();
  await expect(page.getByText('请输入关键词搜索')).toBeVisible();
  const field = page.getByLabel('搜索收藏和阅读历史');
  // The failed deletion has started a refetch, which must not use up the failures.
  await server.control.waitForIdle();
  server.control.fail(`${HISTORY_PATH}/list`, { status: 500 }, 2);
  await field.pressSequentially(again.slice(0, 4), { delay: 30 });
  await page.getByText('加载失败，点击重试').click();
  await expect(row(page, again).filter({ hasText: '阅读于' })).toBeVisible();
  await page.getByLabel('清除', { exact: true }).click();
  await expect(page.getByText('请输入关键词搜索')).toBeVisible();

  await page.goBack();
  await page.getByRole('button', { name: '清空' }).click();
  server.control.fail(`${HISTORY_PATH}/clear`, { status: 500 });
  const confirm = page.getByRole('button', { name: '清空' }).last();
  await confirm.click();
  await expect(page.getByText('清空失败，请重试').first()).toBeVisible();
  await page.getByRole('button', { name: '清空' }).click();
  await confirm.click();
  await expect(page.getByText('暂无阅读历史')).toBeVisible();
  await count(0);
});

test('a pull says why it brings nothing new', async ({ page, context, server }) => {
  await page.goto('/reading-history');
  await expect(page.getByText(/^共 \d+ 条历史记录$/)).toBeVisible();
  await server.control.waitForIdle();
  const pull = () => touch(page, verticalSwipe(300, 560));

  await context.setOffline(true);
  await pull();
  await expect(page.getByText('网络不可用，请检查网络连接')).toBeVisible();
  await context.setOffline(false);
  server.control.fail(`${HISTORY_PATH}/list`, { status: 500 }, 2);
  await pull();
  await expect(page.getByText('刷新失败，请重试')).toBeVisible();
});
