import type { Page } from '@playwright/test';

import type { TestClient } from '../server/test-client';
import type { SubscriptionChannel } from '../src/services/api/types/channels';
import type { UserSubscribe } from '../src/services/api/types/subscriptions';

import { button } from './button';
import { expect, test } from './fixtures';
import { touch, touchesEnabled, verticalSwipe } from './touch';

test.use({ reader: 'member' });

const DELETE_PATH = '/api/tidewick/v1/user_subscribe/delete';
const UPDATE_PATH = '/api/tidewick/v1/user_subscribe/batch_upsert';

const checkbox = (page: Page, name?: string) =>
  page.getByRole('checkbox', { name: name ?? '', exact: true });

/**
 * Replaces the user's subscriptions with 60 channels: 8 groups of 6, and 12 without a group.
 * Returns a function that gives a channel's name by its index.
 */
async function subscribeToMany(client: TestClient) {
  const { data } = await client.call('subscription_channel/search', { limit: 200 });
  const channels: SubscriptionChannel[] = data.channels;
  const names = new Set<string | undefined>();
  const wanted = channels.filter(({ name }) => !names.has(name) && names.add(name)).slice(0, 60);
  const ids = wanted.map(({ channel_id }) => channel_id);
  const others = (await client.call('user_subscribe/list', { ungrouped: true })).data;
  const grouped = (await client.call('subscription_group/list')).data;
  const old: SubscriptionChannel[] = [
    ...others.user_subscribes.map(
      (row: { subscription_channel: unknown }) => row.subscription_channel,
    ),
    ...grouped.groups.flatMap((group: { channels: unknown[] }) => group.channels),
  ];
  await client.call('user_subscribe/delete', {
    channel_ids: old.map((channel) => channel.channel_id),
  });
  await client.call('user_subscribe/batch_upsert', { channel_ids: ids });
  for (let group = 0; group < 8; group++) {
    const channel_ids = ids.slice(group * 6, group * 6 + 6);
    await client.call('subscription_group/upsert', { name: `第${group + 1}组`, channel_ids });
  }
  return (index: number) => wanted[index]?.name ?? '';
}

test('hot topics open in the order of the server’s ranking', async ({ page, client }) => {
  const { data } = await client.get('/api/tidewick/v1/hot/list?query_type=0');
  await page.goto('/hot-topics');
  // The home tab beneath may show the same name.
  await page.getByText(data.topic[1].name).filter({ visible: true }).click();
  await expect(page).toHaveURL(new RegExp(`topic-detail.*${data.topic[1].topic_id}`));
});

test('sixty subscriptions can be filtered, collapsed, moved and deleted together, also after errors', async ({
  page,
  server,
  client,
}) => {
  const nameOf = await subscribeToMany(client);
  await page.goto('/my-subscriptions');
  await checkbox(page, '已分组').click();
  await expect(page.getByText('已筛选出 48 个频道，8 个分组')).toBeVisible();
  const groups = page.getByRole('button', { name: /第.组 分组/ });
  await expect(groups).toHaveCount(8);
  /** Sorts the groups by position, because their order in the document may differ. */
  const numbersOfGroups = () =>
    groups.evaluateAll((rows) =>
      rows
        .sort((a, b) => a.getBoundingClientRect().top - b.getBoundingClientRect().top)
        .map((row) => Number(/第(.)组/.exec(row.textContent)?.[1])),
    );
  const group = (index: number) => page.getByRole('button', { name: `第${index + 1}组 分组` });
  const order = await numbersOfGroups();
  const [first = 0, second = 0] = order.map((number) => number - 1);
  const [mine, next] = [nameOf(first * 6), nameOf(second * 6)];
  await group(first).click();
  await expect(button(page, mine)).toBeVisible();
  await page.getByRole('button', { name: `更多操作：${mine}` }).click();
  await expect(button(page, '取消订阅')).toBeInViewport({ ratio: 1 });
  const release = server.control.hold(DELETE_PATH, 1);
  server.control.fail(DELETE_PATH, { code: 500001 });
  await button(page, '取消订阅').click();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('共 5 个频道')).toBeVisible();
  release();
  await expect(page.getByText('取消订阅失败，请重试').first()).toBeVisible();
  await expect(page.getByText('共 5 个频道')).toBeHidden();
  await expect(page.getByRole('button', { name: '确定' })).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(button(page, mine)).toBeVisible();

  await button(page, '多选').click();
  await button(page, '特别关注').click();
  await expect(page.getByText('请选择需要操作的频道')).toBeVisible();
  await checkbox(page, mine).click();
  await group(first).click();
  await checkbox(page, next).click();
  server.control.fail(UPDATE_PATH, { status: 500 });
  await button(page, '特别关注').click();
  await expect(page.getByText('操作失败，请重试')).toBeVisible();
  await expect(checkbox(page, next)).toBeChecked();

  const releaseDelete = server.control.hold(DELETE_PATH, 1);
  server.control.fail(DELETE_PATH, { status: 500 });
  await button(page, '取消订阅').click();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect(checkbox(page, next)).toHaveCount(0);
  releaseDelete();
  await expect(checkbox(page, next)).toBeChecked();
  await expect(checkbox(page, mine)).toHaveCount(0);
  expect((await numbersOfGroups()).slice(0, 2)).toEqual(order.slice(0, 2));

  await button(page, '设置分组').click();
  await expect(page.getByText('移动至分组')).toBeInViewport({ ratio: 1 });
  await touch(page, verticalSwipe(700, 300));
  await page.getByRole('button', { name: '移入第8组' }).click();
  await button(page, '保存').click();
  await expect(page.getByText('设置分组成功').first()).toBeVisible();
  await expect(groups).toHaveCount(8);
  await expect(page.getByText(/共 [78] 个频道/)).toBeVisible();

  await button(page, '多选').click();
  await checkbox(page, '全选').click();
  await button(page, '取消订阅').click();
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect(page.getByText('无相关内容')).toBeVisible();
  await checkbox(page, '已分组').click();
  await expect(page.getByRole('button', { name: /^更多操作/ }).first()).toBeVisible();
});

test('the mouse wheel reaches the end of the groups, although their sheet opens half', async ({
  page,
  client,
}) => {
  await subscribeToMany(client);
  await page.goto('/my-subscriptions');
  await page
    .getByRole('button', { name: /^更多操作/ })
    .last()
    .click();
  await button(page, '设置分组').click();
  const last = button(page, '创建并移入新分组');
  await expect(page.getByText('移动至分组')).toBeInViewport({ ratio: 1 });
  await expect(last).not.toBeInViewport();
  await touchesEnabled(page);
  await page.mouse.move(200, 700);
  await page.mouse.wheel(0, 100);
  await expect(last).toBeInViewport({ ratio: 1 });
});

test('an own channel can be unsubscribed from, subscribed to, edited and deleted', async ({
  page,
  server,
}) => {
  await page.goto('/my-subscriptions?tab=created');
  const more = page.getByRole('button', { name: '更多操作：周末厨房' });
  const chooseAction = async (name: string) => {
    await more.click();
    await expect(button(page, name)).toBeInViewport({ ratio: 1 });
    await button(page, name).click();
  };
  await chooseAction('取消订阅');
  await page.getByRole('dialog').getByRole('button', { name: '确定' }).click();
  await expect(button(page, '编辑频道')).toHaveCount(0);
  await chooseAction('添加订阅');
  await expect(page.getByText('订阅成功').first()).toBeVisible();

  await chooseAction('编辑频道');
  await expect(page).toHaveURL(/edit-channel/);
  await expect(page.locator('input[value="周末厨房"]')).toBeVisible();
  await page.goBack();

  server.control.fail('/api/tidewick/v1/subscription_channel/upsert', { status: 500 });
  await chooseAction('删除频道');
  await page.getByRole('dialog').getByRole('button', { name: '删除频道' }).click();
  await expect(page.getByText('操作失败，请稍后再试').first()).toBeVisible();
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await chooseAction('删除频道');
  await page.getByRole('dialog').getByRole('button', { name: '删除频道' }).click();
  await expect(more).toHaveCount(0);
});

test('a filter stays that was chosen before the account has loaded', async ({ page, server }) => {
  const release = server.control.hold('/api/user/userinfo');
  await page.goto('/my-subscriptions');
  await checkbox(page, '未分组').click();
  await expect(page.getByText(/已筛选出/)).toBeVisible();
  const response = page.waitForResponse('**/api/user/userinfo');
  release();
  await response;
  await page.waitForTimeout(300);
  await expect(checkbox(page, '未分组')).toBeChecked();
});

test('changing the filter scrolls to the top, and so does a new subscription', async ({
  page,
  client,
}) => {
  const nameOf = await subscribeToMany(client);
  const { data } = await client.call('user_subscribe/list', { ungrouped: true });
  const late = (data.user_subscribes as UserSubscribe[])
    .flatMap(({ subscription_channel }) => subscription_channel ?? [])
    .filter(({ name }) => name === nameOf(50) || name === nameOf(51));
  await client.call('user_subscribe/delete', {
    channel_ids: late.map((channel) => channel.channel_id),
  });
  const rows = page.getByRole('button', { name: /^更多操作/ });
  const top = () =>
    rows.evaluateAll((all) => Math.min(...all.map((row) => row.getBoundingClientRect().top)));
  await page.goto('/my-subscriptions');
  await expect(rows.first()).toBeVisible();
  const first = await top();
  for (let round = 0; round < 2; round++) {
    await checkbox(page, '未分组').click();
    await expect(page.getByText('已筛选出 10 个频道，0 个分组')).toBeVisible();
    await checkbox(page, '未分组').click();
    await expect(page.getByText(/已筛选出/)).toHaveCount(0);
    await expect.poll(top).toBe(first);
  }

  await button(page, '最近更新').click();
  await page.getByText('最近订阅', { exact: true }).click();
  for (const { name, channel_id } of late) {
    // `click` would scroll to the button first.
    await button(page, nameOf(52)).dispatchEvent('click');
    await expect(page).toHaveURL(/channel-detail/);
    await client.call('user_subscribe/batch_upsert', { channel_ids: [channel_id] });
    await page.goBack();
    await expect(page.getByRole('button', { name: `更多操作：${name}` })).toBeInViewport();
  }
});
