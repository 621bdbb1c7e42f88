import { button } from './button';
import { expect, test } from './fixtures';
import { largestScrollOffset, scrollingEnds } from './touch';

test.use({ reader: 'member' });

const LIST_PATH = '/api/tidewick/v1/collections/list';

test('a favourite gets a new tag, is listed under it, and can be deleted', async ({
  page,
  client,
  server,
}) => {
  const before = (await client.call('collections/list', {})).data;
  const { title } = before.items[0];
  const card = page.getByRole('button').filter({ hasText: title });
  const openActions = async () => {
    await card.hover();
    await page.mouse.down();
    await expect(page.getByText('导出为 Markdown 文件')).toBeInViewport({ ratio: 1 });
    await page.mouse.up();
  };

  server.control.fail(LIST_PATH, { status: 500 }, 2);
  await page.goto('/saved-articles');
  await page.getByText('加载失败，点击重试').click();
  await expect(page.getByText(`已保存 ${before.total} 篇文章`)).toBeVisible();

  await openActions();
  const download = page.waitForEvent('download');
  await button(page, '导出为 Markdown 文件').click();
  expect((await download).suggestedFilename()).toMatch(/\.md$/);

  await openActions();
  await button(page, '添加标签').click();
  await expect(page.getByLabel('搜索或者创建标签')).toBeVisible();
  await page.goBack();
  await expect(page.getByLabel('搜索或者创建标签')).toBeHidden();
  await openActions();
  await button(page, '添加标签').click();
  await page.getByLabel('搜索或者创建标签').fill('海边读物');
  await button(page, '创建 "海边读物"').click();
  await button(page, '添加(1)').click();
  await expect(card).toContainText('海边读物');

  await page.goto('/favorites');
  await page.getByRole('button', { name: /海边读物/ }).click();
  await expect(page.getByText('共 1 篇文章')).toBeVisible();
  await openActions();
  await button(page, '删除文章').dblclick();
  await button(page, '删除').click();
  await expect(page.getByText('暂无文章')).toBeVisible();

  await page.getByRole('button', { name: '返回' }).last().click();
  const tag = page.getByRole('button', { name: /海边读物/ });
  await expect(tag).toContainText('0');
  await tag.click({ delay: 500 });
  await button(page, '删除标签').click();
  await button(page, '确认删除').click();
  await expect(tag).toHaveCount(0);
});

test('a tag that is still being created is added, too', async ({ page, server }) => {
  const UPSERT_PATH = '/api/tidewick/v1/collection_tags/upsert';
  await page.goto('/subscribe');
  await page.getByRole('button', { name: '收藏', exact: true }).first().click();
  await button(page, '添加标签').click();
  await page.getByRole('checkbox', { name: '稍后细读' }).click();
  await page.getByLabel('搜索或者创建标签').fill('海边读物');
  const release = server.control.hold(UPSERT_PATH);
  await button(page, '创建 "海边读物"').click();
  await expect(button(page, '添加(1)')).toBeDisabled();
  release();
  await expect(button(page, '添加(2)')).toBeEnabled();
});

test('the saved articles are refetched completely after a search', async ({ page, server }) => {
  await page.goto('/saved-articles');
  await expect(page.getByText(/^已保存/)).toBeVisible();
  await button(page, '搜索').click();
  await expect(page.getByText('请输入关键词搜索')).toBeVisible();
  await page.goBack();
  const { body } = await server.control.waitFor(LIST_PATH, 2);
  expect(body).toMatchObject({ offset: 0, limit: 30 });
});

test('earlier search results open at the top again, and the field keeps its focus', async ({
  page,
  server,
}) => {
  await page.goto('/library-search?tab=history');
  const field = page.getByLabel('搜索收藏和阅读历史');
  for (const [index, keyword] of ['的', '一'].entries()) {
    await field.fill(keyword);
    await server.control.waitFor('/api/tidewick/v1/reading/history/list', index + 1);
    await expect(page.getByText(/^阅读于/).first()).toBeVisible();
  }
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 800);
  await expect.poll(() => largestScrollOffset(page)).toBeGreaterThan(0);
  // A list that scrolls takes the focus from the field.
  await scrollingEnds(page);
  await field.fill('的');
  await expect.poll(() => largestScrollOffset(page)).toBe(0);
  await expect(field).toBeFocused();
});
