import type { SubscriptionChannel } from '../src/services/api/types/channels';

import { button } from './button';
import { compose } from './compose';
import { expect, test } from './fixtures';

test.use({ reader: 'member' });

const API = '/api/tidewick/v1';
const SAVE_PATH = `${API}/user_subscribe/upsert`;
const FEEDBACK_PATH = `${API}/feedback/subscription_channel/save`;

test('subscribing, grouping and changing a channel’s settings happen once each, also after an error', async ({
  page,
  server,
  client,
}) => {
  const { control } = server;
  const { data } = await client.call('subscription_channel/search', { limit: 50 });
  const found: SubscriptionChannel[] = data.channels;
  const { channel_id } = found.find((channel) => !channel.has_subscribed) ?? {};
  const read = async (): Promise<SubscriptionChannel> => {
    const { data } = await client.call('subscription_channel/get', { channel_id });
    return { has_subscribed: false, push_type: 0, ...data.subscription_channel };
  };

  await page.goto(`/channel-detail?channel_id=${channel_id}`);
  control.fail(SAVE_PATH, { code: 500001 });
  await button(page, '订阅').click();
  await expect(page.getByText('操作失败，请重试')).toBeVisible();
  const release = control.hold(SAVE_PATH, 1);
  await button(page, '订阅').dblclick();
  release();
  await expect(page.getByText('订阅成功')).toBeVisible();
  expect(control.count(SAVE_PATH)).toBe(2);

  // Simulates a phone that allows notifications.
  await page.evaluate(() => {
    const JPushModule = { isNotificationEnabled: async () => true };
    Object.assign(globalThis, { ExpoDomWebView: {} });
    Object.assign((globalThis as unknown as { expo: { modules: object } }).expo.modules, {
      JPushModule,
    });
  });
  await button(page, '已订阅').click();
  control.fail(SAVE_PATH, { code: 500001 });
  await button(page, '特别关注').click();
  await expect(page.getByText('操作失败，请稍后重试')).toBeVisible();
  await button(page, '特别关注').dblclick();
  await expect(page.getByText('开启推送通知')).toBeVisible();
  await expect(button(page, '设置分组')).toBeHidden();
  await button(page, '开启通知').click();
  await expect(button(page, '已开启推送')).toBeVisible();
  expect(await read()).toMatchObject({ is_attention: true, push_type: 1 });

  await button(page, '已开启推送').click();
  await page.getByRole('radio', { name: '关闭推送' }).click();
  await expect(button(page, '未开启推送')).toBeVisible();

  await button(page, '已订阅').click();
  await button(page, '私密订阅').click();
  await expect(page.getByText('私密订阅成功')).toBeVisible();
  expect(await read()).toMatchObject({ is_attention: true, push_type: 0, subscribe_status: 2 });

  const groupsOf = async () =>
    (await client.call('subscription_group/list')).data.groups
      .filter(({ channels }: { channels: SubscriptionChannel[] }) =>
        channels.some((channel) => channel.channel_id === channel_id),
      )
      .map(({ name }: { name: string }) => name);
  await button(page, '已订阅').click();
  const releaseGroups = control.hold(`${API}/subscription_group/list`);
  await button(page, '设置分组').click();
  await expect(button(page, '保存')).toBeDisabled();
  releaseGroups();
  await button(page, '移入周末慢读').click();
  await button(page, '保存').dblclick();
  await expect(page.getByText('设置分组成功')).toBeVisible();
  expect(await groupsOf()).toEqual(['周末慢读']);
  await expect(button(page, '保存')).toBeHidden();

  await button(page, '已订阅').click();
  await button(page, '设置分组').click();
  await expect(button(page, '移出周末慢读')).toBeVisible();
  await button(page, '创建并移入新分组').click();
  await page.getByPlaceholder('在此输入分组名称').fill(' 睡前 ');
  await button(page, '完成').click();
  await expect(page.getByPlaceholder('在此输入分组名称')).toBeHidden();
  expect(await groupsOf()).toEqual(['睡前']);

  await button(page, '已订阅').click();
  await button(page, '取消订阅').click();
  await button(page, '确认取消').click();
  await expect(button(page, '订阅')).toBeVisible();
  expect((await read()).has_subscribed).toBe(false);
});

test('a dormant channel is activated once, and channel feedback works after an error', async ({
  page,
  server,
  client,
}) => {
  const { control } = server;
  const { data } = await client.call('subscription_channel/search', { limit: 200 });
  const found: SubscriptionChannel[] = data.channels;
  const { channel_id } = found.find((channel) => channel.channel_level === 3) ?? {};
  const ACTIVATE_PATH = `${API}/subscription_channel/activate`;

  const pages = /subscription_channel\/get|feed\/subscription/;
  await page.route(pages, (route) => route.abort());
  await page.goto(`/channel-detail?channel_id=${channel_id}&channel_name=睡着的频道`);
  await expect(page.getByText('睡着的频道').first()).toBeVisible();
  await expect(button(page, '加载失败，点击重试')).toHaveCount(1);
  await page.unroute(pages);
  await button(page, '加载失败，点击重试').click();

  await button(page, '频道反馈').click();
  await page.getByRole('radio', { name: '更新不及时' }).click();
  control.fail(FEEDBACK_PATH, { code: 500001 });
  // The page already shows that the channel is dormant, so the app sends the feedback without
  // showing this diagnosis first.
  await button(page, '提交反馈').click();
  await expect(page.getByText('提交失败，请稍后重试')).toBeVisible();
  await button(page, '提交反馈').dblclick();
  await expect(page.getByText('感谢您的反馈')).toBeVisible();
  expect(control.count(FEEDBACK_PATH)).toBe(2);
  await expect(button(page, '提交反馈')).toBeHidden();

  control.fail(ACTIVATE_PATH, { code: 500001 });
  await button(page, '激活频道').click();
  await expect(page.getByText('激活失败，请重试')).toBeVisible();
  await button(page, '激活频道').dblclick();
  await expect(page.getByText('正在恢复更新')).toBeVisible();
  expect(control.count(ACTIVATE_PATH)).toBe(2);
});

test('a channel is still being activated when the user returns to its page', async ({
  page,
  server,
  client,
}) => {
  const ACTIVATE_PATH = `${API}/subscription_channel/activate`;
  const { data } = await client.call('subscription_channel/search', { limit: 200 });
  const found: SubscriptionChannel[] = data.channels;
  const { channel_id, name = '' } = found.find((channel) => channel.channel_level === 3) ?? {};
  await client.call('user_subscribe/batch_upsert', { channel_ids: [channel_id] });

  const open = () => page.getByText(name, { exact: true }).filter({ visible: true }).click();
  await page.goto('/my-subscriptions');
  await open();
  server.control.fail(ACTIVATE_PATH, { code: 500001 });
  for (const result of ['激活失败，请重试', '正在恢复更新']) {
    const release = server.control.hold(ACTIVATE_PATH);
    await button(page, '激活频道').click();
    await button(page, '返回').click();
    await open();
    await expect(button(page, '激活频道')).toBeDisabled();
    release();
    await expect(page.getByText(result)).toBeVisible();
  }
});

test('a Chinese input method works in the channel feedback, which is empty the next time', async ({
  page,
  server,
  client,
}) => {
  const { data } = await client.call('subscription_channel/search', { limit: 1 });
  const found: SubscriptionChannel[] = data.channels;
  await page.goto(`/channel-detail?channel_id=${found[0]?.channel_id}`);
  for (let turn = 0; turn < 2; turn++) {
    await page.getByRole('button', { name: '频道反馈' }).click();
    await page.getByRole('radio', { name: '其他' }).click();
    const field = page.getByPlaceholder(/更详细的反馈/);
    await expect(field).toHaveValue('');
    await field.click();
    for (const typed of ['c', 'ch', 'cha', 'chao']) {
      await compose(page, typed);
      await expect(field).toHaveValue(typed);
    }
    await page.keyboard.insertText('潮');
    await page.getByRole('button', { name: '提交反馈' }).click();
    const report = await server.control.waitFor(FEEDBACK_PATH, turn + 1);
    expect(report.body).toMatchObject({ content: '潮' });
    await expect(page.getByRole('dialog')).toHaveCount(0);
  }
});

test('a curated card shows "all subscribed" only when that is true', async ({ page, server }) => {
  await page.goto('/card?card_id=聪明的工具&card_name=聪明的工具');
  const subscribeAll = page.getByRole('button', { name: '一键订阅' });
  server.control.fail(`${API}/user_subscribe/batch_upsert`, { code: 500001 });
  await subscribeAll.click();
  await expect(page.getByText('操作失败，请重试')).toBeVisible();
  await subscribeAll.click();
  await expect(page.getByText('全部订阅成功')).toBeVisible();
  await expect(subscribeAll).toBeDisabled();
  await page
    .getByRole('button', { name: /^已订阅/ })
    .first()
    .click();
  await page.getByRole('button', { name: '取消订阅', exact: true }).click();
  await expect(page.getByText('已取消订阅').first()).toBeVisible();
  await expect(subscribeAll).toBeEnabled();
});
