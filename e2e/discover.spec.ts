import type { Page } from '@playwright/test';

import { encrypt, TestClient } from '../server/test-client';
import { SMS_CODE } from '../server/world/accounts';
import type { SubscriptionChannel } from '../src/services/api/types/channels';

import { button } from './button';
import { expect, test } from './fixtures';

const BATCH_PATH = '/api/tidewick/v1/user_subscribe/batch_upsert';

const tab = (page: Page, name: string) => page.getByRole('tab', { name, exact: true });

test('a guest switches between categories, and each keeps its scroll position', async ({
  page,
  server,
}) => {
  await page.goto('/discover');
  const row = page.getByRole('link', { name: '慢钱研究' }).last();
  await expect(row).toBeInViewport();
  await row.hover();
  await page.mouse.wheel(0, 900);
  await expect(row).not.toBeInViewport();
  await page.waitForTimeout(300);
  const rowPosition = () => page.getByRole('link', { name: '万物实验室' }).last().boundingBox();
  const before = await rowPosition();

  await tab(page, '科技数码').click();
  await tab(page, '开源').click();
  await expect(page.getByText('自动筛选信源文章')).toBeVisible();
  await tab(page, '潮芯精选').click();
  await expect(page.getByText('编辑精选')).toBeVisible();
  await button(page, '换一换').click();
  await tab(page, '更多频道').click();
  await tab(page, '中文').click();
  await expect(tab(page, '中文')).toHaveAttribute('aria-selected', 'true');
  await expect.poll(rowPosition).toEqual(before);

  server.control.fail('/api/tidewick/v1/subscription_channel/search', { status: 500 }, 2);
  await tab(page, '体育').click();
  await button(page, '加载失败，点击重试').click();
  await expect(page.getByText('体育入门')).toBeVisible();
  await button(page, '一键订阅体育入门').click();
  await expect(page).toHaveURL(/login/);
});

test.describe('with an account', () => {
  test.use({ reader: 'member' });

  test('a curated card counts as subscribed once all of its channels are', async ({
    page,
    server,
  }) => {
    await page.goto('/discover');
    await tab(page, '体育').click();
    const subscribeAll = button(page, '一键订阅体育入门');
    type Confirmed = { channel_2_subscribe_id: Record<string, string> };
    server.control.spoil<Confirmed>(BATCH_PATH, ({ channel_2_subscribe_id: ids }) => ({
      channel_2_subscribe_id: Object.fromEntries(Object.entries(ids).slice(0, 1)),
    }));
    await subscribeAll.click();
    await expect(page.getByText('操作失败，请重试')).toBeVisible();
    await subscribeAll.click();
    await expect(page.getByText('全部订阅成功')).toBeVisible();
    await expect(button(page, '已订阅体育入门')).toBeDisabled();
  });

  test('all channels that a user shares can be subscribed to with one tap', async ({
    page,
    server,
    client,
  }) => {
    const friend = new TestClient(server);
    const phone = encrypt('13900000001');
    await friend.post('/api/login/send_code', { phone });
    const { data: login } = await friend.post('/api/login/phone_sms', { phone, code: SMS_CODE });
    friend.headers['Access-Token'] = login.access_token;
    const { data } = await client.call('subscription_channel/search', { limit: 200 });
    const others = (data.channels as SubscriptionChannel[]).filter(
      (channel) => !channel.has_subscribed,
    );
    const [grouped, ...alone] = others.slice(0, 5).map(({ channel_id }) => channel_id);
    await friend.call('user_subscribe/batch_upsert', { channel_ids: [grouped, ...alone] });
    await friend.call('subscription_group/upsert', { name: '朋友推荐', channel_ids: [grouped] });

    await page.goto(`/channel-list?share_user_id=${login.uid}`);
    await expect(page.getByText('共 5 个频道，1 个分组')).toBeVisible();
    const list = { entry_id: '', entry_type: 14, share_scene: 11 };
    const { data: link } = await friend.call('share/link/create', list);
    await page.goto(new URL(link.share_url).pathname);
    await expect(page.getByText('共 5 个频道，1 个分组')).toBeVisible();
    await button(page, /朋友推荐/).click();
    await expect(button(page, /^订阅/)).toHaveCount(5);
    await button(page, '一键订阅').click();
    await expect(page.getByText('全部订阅成功')).toBeVisible();
    await expect(button(page, /^已订阅/)).toHaveCount(5);
    await expect(button(page, '一键订阅')).toBeDisabled();
    // The list belongs to another user, so it still contains a channel from which this user
    // unsubscribes.
    const release = server.control.hold('/api/tidewick/v1/user_subscribe/list');
    await button(page, /^已订阅/)
      .first()
      .click();
    await button(page, '取消订阅').click();
    await expect(button(page, /^订阅/)).toHaveCount(1);
    await expect(button(page, /^已订阅/)).toHaveCount(4);
    release();
  });
});
