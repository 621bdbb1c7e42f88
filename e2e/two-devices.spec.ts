import type { TestClient } from '../server/test-client';
import type { SubscriptionChannel } from '../src/services/api/types/channels';

import { leaveApp, returnToApp } from './app-state';
import { button } from './button';
import { expect, test } from './fixtures';

test.use({ reader: 'member' });

const API = '/api/tidewick/v1';

const findChannel = async (
  client: TestClient,
  search: object,
  isWanted: (channel: SubscriptionChannel) => boolean | undefined,
): Promise<SubscriptionChannel> => {
  const { data } = await client.call('subscription_channel/search', { limit: 100, ...search });
  return data.channels.find(isWanted);
};

test('switching the notifications of a channel leaves it private if another device has made it so', async ({
  page,
  client,
  server,
}) => {
  const { control } = server;
  const { channel_id } = await findChannel(client, {}, (channel) => channel.has_subscribed);
  const save = (change: object) => client.call('user_subscribe/upsert', { channel_id, ...change });
  await save({ push_type: 1, subscribe_status: 1 });
  await page.goto(`/channel-detail?channel_id=${channel_id}`);
  await expect(button(page, '已开启推送')).toBeVisible();

  await leaveApp(page);
  await save({ subscribe_status: 2 });
  const release = control.hold(`${API}/subscription_channel/get`);
  await returnToApp(page);
  await button(page, '已开启推送').click();
  const saved = control.count(`${API}/user_subscribe/upsert`);
  await page.getByRole('radio', { name: '关闭推送' }).click();
  await expect(page.getByRole('progressbar')).toBeVisible();
  expect(control.count(`${API}/user_subscribe/upsert`)).toBe(saved);
  release();
  await expect(button(page, '未开启推送')).toBeVisible();
  const { data } = await client.call('subscription_channel/get', { channel_id });
  const { push_type = 0, subscribe_status } = data.subscription_channel;
  expect([push_type, subscribe_status]).toEqual([0, 2]);
});

test('the editor shows an own channel as another device has left it', async ({ page, client }) => {
  const own = await findChannel(
    client,
    { query_self_created: true },
    ({ name }) => name === '周末厨房',
  );
  const describe = (description: string) =>
    client.call('subscription_channel/upsert', { subscription_channel: { ...own, description } });
  const description = page.getByRole('textbox', { name: '频道描述' }).filter({ visible: true });
  await page.clock.install();
  await page.goto('/my-subscriptions?tab=created');
  await expect(button(page, '更多操作：周末厨房')).toBeVisible();

  await leaveApp(page);
  await describe('平板上写的');
  await page.clock.fastForward('05:00:00');
  await returnToApp(page);
  await button(page, '更多操作：周末厨房').click();
  await button(page, '编辑频道').click();
  await expect(description).toHaveValue('平板上写的');

  // The draft still contains the channel, but no changes by the user.
  await button(page, '返回').click();
  await describe('平板上又改了');
  await page.getByText('周末厨房').filter({ visible: true }).click();
  await button(page, '频道设置').click();
  await expect(description).toHaveValue('平板上又改了');
});

test('a record that another device has replaced can be deleted at the second try', async ({
  page,
  client,
  server,
}) => {
  const { list, total } = (await client.call('reading/history/list', { limit: 20 })).data;
  await page.goto('/reading-history');
  const remove = button(page, `删除 ${list[3].title}`);
  await expect(remove).toBeVisible();
  await client.call('reading/report_read', { entry_list: [list[3]], read_mode: 2 });
  await remove.click();
  await expect(page.getByText('删除失败，请重试')).toBeVisible();
  await server.control.waitForIdle();
  await remove.click();
  await expect(remove).toHaveCount(0);
  await expect(page.getByText(`共 ${total - 1} 条历史记录`)).toBeVisible();
});

test('a group that another device has deleted can’t be renamed or filled, and disappears', async ({
  page,
  client,
}) => {
  const { groups } = (await client.call('subscription_group/list')).data;
  const deleteGroup = (index: number) =>
    client.call('subscription_group/delete', { group_id: groups[index].group_id });
  const more = (name: string) => button(page, `更多操作：${name}`);
  await page.goto('/my-subscriptions');

  await more('给爸妈的信').click();
  await button(page, '设置分组').click();
  await button(page, `移入${groups[0].name}`).click();
  await deleteGroup(0);
  await button(page, '保存').click();
  await expect(page.getByText('该分组已被删除')).toBeVisible();
  await expect(button(page, `移入${groups[1].name}`)).toBeVisible();
  await expect(button(page, `移入${groups[0].name}`)).toHaveCount(0);
  // Saving now would remove the channel from its group.
  await expect(button(page, '保存')).toBeDisabled();
  await button(page, '取消').click();
  await expect(more(groups[0].name)).toHaveCount(0);

  await deleteGroup(1);
  await more(groups[1].name).click();
  await button(page, '修改名称').click();
  await expect(page.getByText('该分组已被删除')).toBeVisible();
  await expect(page.getByPlaceholder('在此输入分组名称')).toHaveCount(0);
  await expect(more(groups[1].name)).toHaveCount(0);
});
