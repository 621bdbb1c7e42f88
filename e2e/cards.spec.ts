import type { Page } from '@playwright/test';

import type { TestClient } from '../server/test-client';
import type { FeedEntry } from '../src/services/api/types/feed';

import { expect, test } from './fixtures';
import { verticalSwipe, touch, touchesEnabled } from './touch';

test.use({ reader: 'member' });

const FEED_PATH = 'feed/subscription';
const titleOf = ({ title = '', translated_title }: FeedEntry) => translated_title || title;

async function feedOf(client: TestClient): Promise<FeedEntry[]> {
  const { data } = await client.call(FEED_PATH, { channel_ids: ['all'], limit: 20 });
  return (data as { feed_list: FeedEntry[] }).feed_list;
}

async function open(page: Page, style: string) {
  await page.addInitScript((stored) => {
    localStorage.getItem('subscribe_view_style') ??
      localStorage.setItem('subscribe_view_style', stored);
  }, style);
  await page.goto('/subscribe');
  await expect(page.getByRole('button', { name: '分享' }).first()).toBeVisible();
}

/** Waits until the article's card is on top of the stack. */
const expectCard = (page: Page, entry: FeedEntry) =>
  expect
    .poll(() =>
      page.evaluate(
        () =>
          document.elementFromPoint(200, 270)?.closest('[style*="transform"]')?.textContent ?? '',
      ),
    )
    .toContain(titleOf(entry));

test('each drag by finger or mouse shows the next card, also on a slow device', async ({
  page,
  client,
}) => {
  const entries = await feedOf(client);
  await open(page, 'large');
  const session = await page.context().newCDPSession(page);
  await session.send('Emulation.setCPUThrottlingRate', { rate: 4 });
  // More cards than the first page of the feed has.
  for (const [index, entry] of entries.slice(0, 13).entries()) {
    await expectCard(page, entry);
    if (index % 2) {
      await touch(page, verticalSwipe(720, 320));
    } else {
      await page.mouse.move(200, 720);
      await page.mouse.down();
      await page.mouse.move(200, 320, { steps: 8 });
      await page.mouse.up();
    }
  }
  await expect(page).toHaveURL(/subscribe/);
});

test('each wheel movement turns one card, however long it takes', async ({ page, client }) => {
  const entries = await feedOf(client);
  await open(page, 'large');
  for (const [direction, index] of [
    [1, 1],
    [1, 2],
    [-1, 1],
  ] as const) {
    // Dispatched inside the page, because a busy machine could split one movement into two.
    await page.evaluate((sign) => {
      for (const size of [2, 9, 40, 90, 60, 30, 12, 4]) {
        const event = new WheelEvent('wheel', { deltaY: sign * size, bubbles: true });
        document.elementFromPoint(200, 400)?.dispatchEvent(event);
      }
    }, direction);
    await page.waitForTimeout(600);
    await expectCard(page, entries[index]!);
  }
});

test('the current article stays the same when the view style changes', async ({ page, client }) => {
  const [, , before, current] = (await feedOf(client)) as [unknown, unknown, FeedEntry, FeedEntry];
  await open(page, 'large');
  for (let drag = 0; drag < 3; drag++) {
    await touch(page, verticalSwipe(720, 320));
    await page.waitForTimeout(300);
  }
  await expectCard(page, current);
  const view = page.getByRole('button', { name: '视图' });
  for (let change = 0; change < 2; change++) {
    await view.click();
    await expect(page.getByText(titleOf(current)).first()).toBeInViewport();
    await expect(
      page.getByText(titleOf(before)).and(page.locator(':visible')),
    ).not.toBeInViewport();
  }
  await view.click();
  await expectCard(page, current);
});

for (const style of ['medium', 'large']) {
  test(`buttons and tags on a ${style} card don't open the card`, async ({
    page,
    client,
    server,
  }) => {
    const feed_list = await feedOf(client);
    Object.assign(feed_list[0]!, {
      title: 'The tide comes in',
      translated_title: '潮水来了',
      source_language: 'english',
      recommend_article: [{ entry_id: 'topic', title: '海岸' }],
    });
    const data = { feed_list, cursor: '', has_more: false };
    await page.route(`**/${FEED_PATH}`, (route) =>
      route.fulfill({ json: { code: 0, msg: '', data } }),
    );
    await open(page, style);
    await page.getByRole('button', { name: '已翻译 (English)' }).first().click();
    await page.getByText('The tide comes in').click();
    await page.getByLabel('关闭').click({ position: { x: 5, y: 5 } });
    await expect(page.getByText('The tide comes in')).toBeHidden();
    await touchesEnabled(page);
    await page.getByRole('button', { name: '收藏', exact: true }).first().click();
    await server.control.waitFor('/api/tidewick/v1/collections/add');
    await expect(page).toHaveURL(/subscribe/);
    // Take the first one: the preloaded feed of the next channel also contains the article.
    await page.getByText('所属专题: 海岸').first().click();
    await expect(page).toHaveURL(/topic-detail/);
    await page.goBack();
    await page.getByText('潮水来了').first().click();
    await expect(page).toHaveURL(/article-detail/);
  });
}

test('the channel list above a stack selects a channel', async ({ page }) => {
  await open(page, 'large');
  const choose = page.getByLabel('切换频道');
  await choose.click();
  await page.getByRole('menuitem', { name: '每天必看' }).click();
  await page.getByRole('menuitem', { name: '智能前沿站' }).click();
  await expect(page.getByRole('menuitem')).toHaveCount(0);
  await expect(choose).toContainText('智能前沿站');
});

test('the Tab key doesn’t move the stack out of its frame', async ({ page }) => {
  await open(page, 'large');
  const share = page.getByRole('button', { name: '分享' }).first();
  const { y } = (await share.boundingBox())!;
  for (let press = 0; press < 30; press++) await page.keyboard.press('Tab');
  expect((await share.boundingBox())!.y).toBe(y);
});

test('a tap on the visible part of the next card opens it', async ({ page, client }) => {
  const [, next] = await feedOf(client);
  await open(page, 'large');
  const { y } = (await page
    .locator('[aria-hidden="true"]')
    .filter({ hasText: titleOf(next!) })
    .boundingBox())!;
  await page.touchscreen.tap(30, y + 12);
  await expect(page).toHaveURL(new RegExp(`article-detail.*${next!.entry_id}`));
});
