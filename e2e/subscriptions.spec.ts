import type { UserSubscribe } from '../src/services/api/types/subscriptions';

import { expect, test } from './fixtures';

test.use({ reader: 'member' });

const DELETE = '/api/tidewick/v1/user_subscribe/delete';

test('the last channel of a group takes it away before the server has answered, and both come back when refused', async ({
  page,
  server,
  client,
}) => {
  const { data } = await client.call('user_subscribe/list', { ungrouped: true });
  const rows: UserSubscribe[] = data.user_subscribes;
  const single = rows.find((row) => Number(row.subscription_channel?.channel_id));
  const { channel_id, name } = single?.subscription_channel ?? {};
  await client.call('subscription_group/upsert', { name: '独一份', channel_ids: [channel_id] });

  await page.goto('/my-subscriptions');
  const group = page.getByText('独一份');
  const channel = page.getByRole('button', { name: `取消订阅${name}` });
  await expect(group).toBeVisible();

  const answer = server.control.hold(DELETE, 1);
  server.control.fail(DELETE, { code: 500001 });
  await channel.click();
  await page.getByRole('button', { name: '取消订阅', exact: true }).click();
  await expect(group).toBeHidden();
  await expect(channel).toBeHidden();

  answer();
  await expect(group).toBeVisible();
  await expect(channel).toBeVisible();
});

test('the hot topics open as the server ranks them', async ({ page, client }) => {
  const { data } = await client.get('/api/tidewick/v1/hot/list?query_type=0');
  await page.goto('/hot-topics');
  await page.getByText(data.topic[1].name).click();
  await expect(page).toHaveURL(new RegExp(`topic-detail.*${data.topic[1].topic_id}`));
});
