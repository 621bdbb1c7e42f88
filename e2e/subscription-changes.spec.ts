import type { Page } from '@playwright/test';

import type { SubscriptionChannel } from '../src/services/api/types/channels';
import type { RecommendPage } from '../src/services/api/types/recommend';
import type { SubscriptionGroup, UserSubscribe } from '../src/services/api/types/subscriptions';

import { button } from './button';
import { expect, test } from './fixtures';

test.use({ reader: 'member' });

const API = '/api/tidewick/v1';

/** Unsubscribes on a channel's own screen. */
async function unsubscribe(page: Page) {
  await button(page, '已订阅').click();
  await button(page, '取消订阅').click();
  await button(page, '确认取消').click();
  await expect(button(page, '订阅')).toBeVisible();
}

test('a channel that was left on its own screen can be subscribed to again in every list', async ({
  page,
  server,
}) => {
  const withoutSubscribed = (data: RecommendPage) => ({
    ...data,
    // The server leaves out a `has_subscribed` of false.
    feed_list: data.feed_list?.filter(({ article }) => article && !article.channel?.has_subscribed),
  });
  server.control.spoil(`${API}/recommend`, withoutSubscribed, Infinity);
  await page.goto('/');
  await button(page, /查看更多/).click();
  await expect(page.getByRole('heading', { name: '为你推荐' })).toBeInViewport();
  await server.control.waitForIdle();
  for (let time = 0; time < 2; time++) {
    await button(page, '订阅').first().click();
    const mark = page.getByText('已订阅', { exact: true }).filter({ visible: true }).first();
    await expect(mark).toBeInViewport();
    await mark.click();
    await expect(page).toHaveURL(/channel-detail/);
    await unsubscribe(page);
    await page.goBack();
    await expect(mark).toHaveCount(0);
  }

  await page.getByRole('tab', { name: '发现' }).click();
  await page.getByRole('tab', { name: '潮芯精选' }).click();
  const ranked = page.getByText('🔥 频道热榜').locator('..');
  const label = await ranked
    .getByRole('button', { name: /^已订阅/ })
    .first()
    .getAttribute('aria-label');
  const name = label!.slice('已订阅'.length);
  await ranked.getByRole('link', { name }).click();
  await unsubscribe(page);
  await page.goBack();
  await expect(ranked.getByRole('button', { name: `订阅${name}`, exact: true })).toBeVisible();
});

test('the selected channel of a group stays selected when the list changes, and the feeds are updated', async ({
  page,
  client,
  server,
}) => {
  const rows: UserSubscribe[] = (await client.call('user_subscribe/list')).data.user_subscribes;
  const group = rows.find(({ subscription_group }) => subscription_group?.name === '每天必看')
    ?.subscription_group as Required<SubscriptionGroup>;
  const ids = group.channels.map(({ channel_id }) => channel_id);
  const other = group.channels.filter(({ has_updated }) => has_updated)[1] ?? group.channels[1]!;
  await page.goto('/subscribe');
  await page.getByRole('tab', { name: '每天必看' }).click();
  await page.getByRole('tab', { name: '点击展开' }).click();
  await page.getByRole('tab', { name: other.name }).click();
  const selected = page.getByRole('tab', { selected: true }).first();
  await expect(selected).toContainText(other.name!);

  // The server has recorded the visit by now, so a refetched list shows no updates for the channel.
  const changeSetting = async (name: string) => {
    await page.getByRole('link', { name: other.name }).filter({ visible: true }).click();
    await button(page, '已订阅').click();
    await button(page, name).click();
    await expect(page.getByText(`${name}成功`)).toBeVisible();
    await page.goBack();
  };
  await changeSetting('私密订阅');
  await server.control.waitForIdle();
  await expect(selected).toContainText(other.name!);
  await page.getByRole('button', { name: '视图' }).click();
  await page.getByRole('button', { name: '视图' }).click();
  await expect(page.getByLabel('切换频道')).toContainText(other.name!);
  await page.getByRole('button', { name: '视图' }).click();

  const { data } = await client.call('subscription_channel/search', { limit: 200 });
  const found = (data.channels as SubscriptionChannel[]).find((channel) => !channel.has_subscribed);
  await client.call('user_subscribe/upsert', { channel_id: found?.channel_id });
  await changeSetting('取消私密订阅');
  await server.control.waitForIdle();
  await expect(selected).toContainText(other.name!);

  // The group's feed continues without the channel from which the user unsubscribes.
  await page.getByRole('tab', { name: '每天必看' }).click();
  await server.control.waitForIdle();
  const feeds = () =>
    server.control
      .received(`${API}/feed/subscription`)
      .map(({ body }) => (body as { channel_ids: string[] }).channel_ids);
  expect(feeds().at(-1)).toEqual(ids);
  const origin = page.getByRole('link', { name: other.name, exact: true });
  await origin.filter({ visible: true }).first().click();
  await unsubscribe(page);
  await page.goBack();
  await expect.poll(() => feeds().at(-1)).toEqual(ids.filter((id) => id !== other.channel_id));
});
