import type { Locator, Page } from '@playwright/test';

import type { StandInServer } from '../server/create-server';
import type { TestClient } from '../server/test-client';
import { isShort } from '../server/world/article-text';
import type { Article } from '../server/world/records';
import type { SubscriptionChannel } from '../src/services/api/types/channels';

import { expect, test } from './fixtures';
import { center, clickInFrame, horizontalSwipe, touch } from './touch';

const SUBSCRIBE_PATH = '/api/tidewick/v1/user_subscribe/upsert';
const UNSUBSCRIBE_PATH = '/api/tidewick/v1/user_subscribe/delete';

test.use({ reader: 'member' });

function find(server: StandInServer, isWanted: (article: Article) => unknown): Article {
  const article = server.world.articles.find(
    (candidate) => !isShort(candidate) && isWanted(candidate),
  );
  if (!article) throw new Error('There is no such article');
  return article;
}

const open = (page: Page, { id, type }: Article) =>
  page.goto(`/article-detail?entryId=${id}&entryType=${type}`);

async function channelsOf(client: TestClient, { id }: Article): Promise<string[]> {
  const { data } = await client.call('novel_form/get', { entry_id: id });
  return data.channels.map((channel: SubscriptionChannel) => channel.channel_id);
}

test('a double tap subscribes once, and unsubscribing asks for confirmation', async ({
  page,
  server,
  client,
}) => {
  const article = find(server, ({ type }) => type === 7);
  // The user may subscribe to several channels that contain the article, but the server returns
  // only one at a time.
  for (let left = 3; left > 0; left--) {
    const channel_ids = await channelsOf(client, article);
    await client.call('user_subscribe/delete', { channel_ids });
  }
  await open(page, article);
  const release = server.control.hold(SUBSCRIBE_PATH);
  await page.getByRole('button', { name: '订阅', exact: true }).dblclick();
  await server.control.waitFor(SUBSCRIBE_PATH);
  release();
  const subscribed = page.getByRole('button', { name: '已订阅' });
  await expect(subscribed).toBeVisible();
  expect(server.control.count(SUBSCRIBE_PATH)).toBe(1);

  const confirm = page.getByRole('button', { name: '确认取消' });
  server.control.fail(UNSUBSCRIBE_PATH, { code: 500 });
  await subscribed.click();
  await confirm.click();
  await expect(page.getByText('操作失败，请稍后再试')).toBeVisible();
  await subscribed.click();
  await confirm.click();
  await expect(subscribed).toBeHidden();
});

test('the sources of a multi-source article keep two quick changes, and open an article', async ({
  page,
  server,
  client,
}) => {
  const topic = [...server.world.topics.values()][1]!;
  for (const channel_id of await channelsOf(client, topic.summary)) {
    await client.call('user_subscribe/upsert', { channel_id });
  }
  await open(page, topic.summary);
  const pill = page.getByRole('button', { name: /等聚合自/ });
  await pill.click();
  const subscribed = page.getByRole('button', { name: '已订阅' });
  await expect(subscribed.nth(1)).toBeVisible();
  const before = await subscribed.count();
  const release = server.control.hold(UNSUBSCRIBE_PATH);
  await subscribed.nth(0).click();
  await subscribed.nth(1).click();
  await server.control.waitFor(UNSUBSCRIBE_PATH, 2);
  release();
  await expect(page.getByRole('button', { name: '订阅', exact: true })).toHaveCount(2);
  await expect(subscribed).toHaveCount(before - 2);

  await page.keyboard.press('Escape');
  await expect(subscribed).toHaveCount(0);
  // The list of sources that the footer's button opens must show the same changes.
  await page.getByRole('button', { name: '查看来源文章' }).click();
  await expect(page.getByRole('button', { name: '订阅', exact: true })).toHaveCount(2);
  const source = topic.summary.combinedArticles[0]!;
  await page
    .getByRole('link', { name: source.translatedTitle || source.title, exact: true })
    .press('Enter');
  await expect(page).toHaveURL(new RegExp(`entryId=${source.id}`));
  await expect(subscribed.or(page.getByRole('button', { name: '订阅', exact: true }))).toHaveCount(
    1,
  );
});

test('a translated title shows the original one, by mouse and by keyboard', async ({
  page,
  server,
}) => {
  const article = find(server, ({ translatedTitle }) => translatedTitle);
  await open(page, article);
  const tag = page.getByRole('button', { name: '已翻译 (English)' }).first();
  const original = page.getByText(article.title, { exact: true });
  await tag.click();
  await expect(original).toBeVisible();
  await page
    .getByLabel('关闭')
    .last()
    .click({ position: { x: 5, y: 5 } });
  await expect(original).toBeHidden();
  await tag.press('Enter');
  await page.getByRole('button', { name: '设置', exact: true }).click();
  await expect(page).toHaveURL(/settings/);
});

test('a swipe scrolls a gallery or a wide table, but neither the tabs nor the page', async ({
  page,
  server,
}) => {
  await open(
    page,
    find(server, ({ title }) => title.startsWith('沿着老铁路走三天')),
  );
  const body = page.frameLocator('iframe');
  const tab = body.getByRole('tab', { name: '文章拆解' });
  await clickInFrame(tab);
  const scrolled = (area: Locator) => area.evaluate(({ scrollLeft }) => Math.round(scrollLeft));
  const swipe = async (area: Locator) => {
    await center(area);
    const box = (await area.boundingBox())!;
    await touch(page, horizontalSwipe(330, 80, box.y + box.height / 2));
  };

  const gallery = body.locator('.ct-images--gallery').first();
  await expect(gallery.getByRole('button')).toHaveCount(3);
  const middle = async (area: Locator) => {
    const { x, width } = (await area.boundingBox())!;
    return Math.round(x + width / 2);
  };
  await swipe(gallery);
  await expect
    .poll(() => middle(gallery.getByRole('button').nth(1)))
    .toBeCloseTo(await middle(gallery), -1);

  const table = body.locator('.ct-table-scroll').first();
  await swipe(table);
  await expect.poll(() => scrolled(table)).toBeGreaterThan(0);
  await expect(tab).toHaveAttribute('aria-selected', 'true');
  expect(await body.locator('body').evaluate(() => scrollX)).toBe(0);
});
