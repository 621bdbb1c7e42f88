import type { Page } from '@playwright/test';

import { READY_ACCOUNT } from '../server/world/accounts';
import type { FeedEntry } from '../src/services/api/types/feed';
import type { RecommendPage } from '../src/services/api/types/recommend';

import { button } from './button';
import { expect, test } from './fixtures';
import { logInByCode } from './log-in';

/** No account has this number yet. */
const NEW_PHONE = '13900139011';
const FEED_PATH = '/api/tidewick/v1/feed/subscription';

/** Finds elements on the visible screen, not on the screens beneath it. */
const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });
/** Depending on the user's settings, foreign titles are shown translated or in the original. */
const titled = (page: Page, role: 'link' | 'button', { title = '', translated_title }: FeedEntry) =>
  page
    .getByRole(role)
    .filter({ has: page.getByText(title).or(page.getByText(translated_title || title)) })
    .filter({ visible: true })
    .first();
const row = (page: Page, entry: FeedEntry) => titled(page, 'link', entry);
const star = (page: Page, entry: FeedEntry, name: '收藏' | '取消收藏') =>
  row(page, entry).getByRole('button', { name, exact: true });

test.describe('a member', () => {
  test.use({ reader: 'member' });

  test('sees the same favourite and read state wherever an article is shown', async ({
    page,
    client,
    server,
  }) => {
    const { data } = await client.call('feed/subscription', { limit: 10, channel_ids: ['all'] });
    const [first, second] = (data.feed_list as FeedEntry[]).filter(
      ({ has_read, has_collected }) => !has_read && !has_collected,
    ) as [FeedEntry, FeedEntry];
    await page.goto('/subscribe');
    await star(page, first, '收藏').click();
    await row(page, first).click();
    await expect(button(page, '退出')).toBeVisible();
    await expect(button(page, '取消收藏')).toBeVisible();
    await button(page, '取消收藏').click();
    await page.goBack();
    await expect(star(page, first, '收藏')).toBeVisible();
    await row(page, first).click();
    await button(page, '收藏').click();
    await page.goBack();
    await expect(star(page, first, '取消收藏')).toBeVisible();

    // A favourite that the server refuses to delete stays everywhere. A deleted one disappears
    // everywhere.
    server.control.fail('*/collections/del', { status: 500 });
    await tab(page, '我的').click();
    await button(page, /^收藏/).click();
    await button(page, /文章/).click();
    const card = titled(page, 'button', first);
    for (const message of ['删除失败，请重试', '已删除']) {
      await card.click({ delay: 700 });
      await button(page, '删除文章').click();
      await button(page, '删除').click();
      await expect(page.getByText(message).first()).toBeVisible();
    }
    await expect(card).toHaveCount(0);
    await button(page, '返回').click();
    await expect(page).toHaveURL(/favorites/);
    await button(page, '返回').click();
    await tab(page, '订阅').click();
    await expect(star(page, first, '收藏')).toBeVisible();

    await expect(row(page, second).getByLabel(/^已读/)).toHaveCount(0);
    await page.getByText('搜索', { exact: false }).filter({ visible: true }).first().click();
    await expect(page.getByRole('textbox')).toBeFocused();
    await page.keyboard.type(second.title ?? '');
    await page.keyboard.press('Enter');
    await row(page, second).click();
    await expect(button(page, '退出')).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL(/search/);
    await page.goBack();
    await expect(row(page, second).getByLabel(/^已读/)).toBeVisible();
  });

  test('sees up-to-date numbers on 我的 after a login on another tab', async ({ page, server }) => {
    const favouriteCount = async () =>
      Number((await button(page, /^收藏/).innerText()).replace(/\D/g, ''));
    const emptyStars = page
      .getByRole('button', { name: '收藏', exact: true })
      .filter({ visible: true });
    await page.goto('/subscribe');
    await tab(page, '我的').click();
    await expect.poll(favouriteCount).toBeGreaterThan(0);
    const before = await favouriteCount();
    await tab(page, '订阅').click();
    await server.control.waitForIdle();
    server.control.endLogins();
    await emptyStars.first().click();
    await logInByCode(page, READY_ACCOUNT.phone);
    await expect(page.getByLabel('验证码', { exact: true })).toHaveCount(0);
    await server.control.waitForIdle();
    await emptyStars.first().click();
    const add = '*/collections/add';
    await server.control.waitForIdle();
    const accepted = server.control.count(add) - 1;
    await tab(page, '我的').click();
    await expect.poll(favouriteCount).toBe(before + accepted);
  });
});

test('after a login on a feed, the user stays there, with their channels and the favourite', async ({
  page,
  server,
}) => {
  await page.goto('/');
  const { headers } = await server.control.waitFor('*/topic/list');
  const guest = server.world.reader(headers['anonymous-id']!);
  const { subscriptions } = [...server.world.readers.values()].find(
    (reader) => reader.subscriptions.size > 0,
  )!;
  [...subscriptions].slice(0, 5).forEach(([id, each]) => guest.subscriptions.set(id, each));

  const response = page.waitForResponse(`**${FEED_PATH}`);
  await tab(page, '订阅').click();
  const { feed_list } = (await (await response).json()).data as { feed_list: FeedEntry[] };
  const second = feed_list[1]!;
  await page.evaluate(() => {
    new MutationObserver(() => {
      if (document.body.innerText.includes('暂无订阅频道'))
        Object.assign(window, { wasEmpty: true });
    }).observe(document.body, { childList: true, subtree: true });
  });
  await page.mouse.move(200, 500);
  await page.mouse.wheel(0, 130);
  const top = () => row(page, second).evaluate((link) => link.getBoundingClientRect().top);
  await page.waitForTimeout(600);
  const before = await top();

  server.control.delay('*/anonymous_login/bind', 500);
  await star(page, second, '收藏').click();
  await logInByCode(page, NEW_PHONE);
  await expect(star(page, second, '取消收藏')).toBeVisible();
  await server.control.waitForIdle();
  await expect(star(page, second, '取消收藏')).toBeVisible();
  expect(await top()).toBe(before);
  expect(await page.evaluate(() => 'wasEmpty' in window)).toBe(false);
});

test('a recommendation stays in place after a login', async ({ page, server }) => {
  const recommended = page.waitForResponse('**/recommend?*');
  await page.goto('/');
  await button(page, /查看更多/).click();
  const { feed_list } = (await (await recommended).json()).data as RecommendPage;
  const card = row(page, feed_list![0]!.article!);
  await expect(card).toBeInViewport();
  server.control.spoil<RecommendPage>(
    '*/recommend',
    (data) => ({ ...data, feed_list: data.feed_list?.toReversed() }),
    Infinity,
  );
  // The login must not wait for this request.
  const releaseBind = server.control.hold('*/anonymous_login/bind');
  await card.getByRole('button', { name: '收藏', exact: true }).click();
  await logInByCode(page, NEW_PHONE);
  await expect(card.getByRole('button', { name: '取消收藏', exact: true })).toBeInViewport();
  releaseBind();
  await server.control.waitForIdle();
  await expect(card).toBeInViewport();

  // Outdated recommendations are replaced when the user leaves them.
  const countBefore = server.control.count('*/recommend');
  await button(page, '回到首页顶部').click();
  await server.control.waitFor('*/recommend', countBefore + 1);
});
