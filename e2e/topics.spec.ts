import type { Page } from '@playwright/test';

import type { StandInServer } from '../server/create-server';
import { READY_ACCOUNT } from '../server/world/accounts';

import { button } from './button';
import { expect, test } from './fixtures';

test.use({ reader: 'member' });

const FEED_PATH = '/api/tidewick/v1/feed/topic';
const SUBSCRIBE_PATH = '/api/tidewick/v1/user_subscribe/*upsert';

const readerOf = ({ world }: StandInServer) =>
  world.reader(world.accounts.find('phone', READY_ACCOUNT.phone)!.uid);
const articleCount = (page: Page) => page.getByText(/^共\d+篇文章$/).filter({ visible: true });

test('a topic opens from the ranking, and can be added to the user’s topics and removed', async ({
  page,
  server,
}) => {
  readerOf(server).topicIds.clear();
  await page.goto('/hot-topics');
  const first = page.getByRole('link', { name: /聚合\d+篇文章/ }).first();
  // At its original size, only a corner of the cover would be visible.
  const cover = first.locator('img').first();
  expect(await cover.evaluate((img: HTMLImageElement) => img.width)).toBeLessThan(100);
  const name = (await first.innerText()).split('\n')[0]!;
  await first.click();
  await expect(page.getByRole('heading', { name })).toBeVisible();

  server.control.fail('/api/tidewick/v1/topic/subscribe', { code: 1, msg: '服务繁忙' });
  await button(page, '加入我的专题').click();
  await expect(page.getByText('操作失败，请重试')).toBeVisible();
  await button(page, '加入我的专题').click();
  await expect(button(page, '移出我的专题')).toBeVisible();
  await page.reload();
  await expect(button(page, '移出我的专题')).toBeVisible();

  await page.goto('/topics');
  await page.getByRole('link', { name }).filter({ visible: true }).click();
  await button(page, '移出我的专题').click();
  await button(page, '不再关注').click();
  await expect(button(page, '加入我的专题')).toBeVisible();
  await page.goBack();
  await expect(page.getByText('我的专题').first()).toBeVisible();
  await expect(page.getByRole('link', { name }).filter({ visible: true })).toHaveCount(0);
});

test('only the newest order and filter determine the articles', async ({ page, server }) => {
  const [topic] = server.world.topics.values();
  await page.goto(`/topic-detail?topic_id=${topic!.id}`);
  await expect(articleCount(page).first()).toHaveText(`共${topic!.articles.length}篇文章`);

  const release = server.control.hold(FEED_PATH, 1);
  await page.getByRole('checkbox', { name: '我订阅的' }).first().click();
  await server.control.waitFor(FEED_PATH, 2);
  await button(page, '筛选(1)').first().click();
  await button(page, '重置').click();
  await page.getByRole('checkbox', { name: '公众号' }).click();
  await button(page, '确定').click();
  await server.control.waitFor(FEED_PATH, 3);
  const wanted = topic!.articles.filter(({ source }) => source?.info_source_type === 2).length;
  await expect(articleCount(page).first()).toHaveText(`共${wanted}篇文章`);
  release();
  await page.waitForTimeout(300);
  await expect(articleCount(page).first()).toHaveText(`共${wanted}篇文章`);
  expect(server.control.received(FEED_PATH).map(({ body }) => body)).toMatchObject([
    { feed_type: 1, content_type: [1], length_type: [] },
    { feed_type: 2, content_type: [1] },
    { feed_type: 1, content_type: [2] },
  ]);
});

test('all articles of a channel show its new subscription at once, and roll back after an error', async ({
  page,
  server,
}) => {
  readerOf(server).subscriptions.clear();
  const [topic] = server.world.topics.values();
  await page.goto(`/topic-detail?topic_id=${topic!.id}`);
  await expect(articleCount(page).first()).toBeVisible();
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 500);
  const subscribeButtons = page.getByText('订阅', { exact: true }).filter({ visible: true });
  await expect(subscribeButtons.first()).toBeVisible();
  const before = await subscribeButtons.count();
  server.control.fail(SUBSCRIBE_PATH, { code: 1, msg: '服务繁忙' });
  const release = server.control.hold(SUBSCRIBE_PATH, 1);
  await subscribeButtons.first().click();
  await expect.poll(() => subscribeButtons.count()).toBeLessThan(before);
  release();
  await expect(page.getByText('操作失败，请重试')).toBeVisible();
  await expect(subscribeButtons).toHaveCount(before);
  await subscribeButtons.first().click();
  await expect(page.getByText('订阅成功')).toBeVisible();
  await expect.poll(() => subscribeButtons.count()).toBeLessThan(before);
});
