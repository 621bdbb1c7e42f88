import type { Page } from '@playwright/test';

import type { StandInServer } from '../server/create-server';
import type { TestClient } from '../server/test-client';
import type { SubscriptionChannel } from '../src/services/api/types/channels';

import { button } from './button';
import { expect, test } from './fixtures';
import { logInByCode, logInByPassword } from './log-in';

test.use({ reader: 'member' });

const API = '/api/tidewick/v1';
const POLLING_PATH = `${API}/tidewick_daily/polling`;
const LOGIN_ENDED = { code: 998 };

const phoneField = (page: Page) => page.getByLabel('请输入手机号');

async function expectLogin(page: Page) {
  await expect(phoneField(page)).toBeInViewport({ ratio: 1 });
  // No other overlay may cover the login, neither for touches nor for screen readers.
  await page.getByRole('button', { name: '密码登录' }).click({ trial: true });
}

async function logIn(page: Page) {
  await logInByPassword(page);
  await expect(phoneField(page)).toHaveCount(0);
}

async function logInAsAnother(page: Page, phone: string) {
  await logInByCode(page, phone);
  await expect(page.getByLabel('验证码', { exact: true })).toHaveCount(0);
}

async function openSubscribedChannel(page: Page, client: TestClient) {
  const { data } = await client.call('subscription_channel/search', { limit: 50 });
  const found: SubscriptionChannel[] = data.channels;
  const { channel_id } = found.find((channel) => channel.has_subscribed) ?? {};
  await page.goto('/');
  await page.goto(`/channel-detail?channel_id=${channel_id}`);
}

test('open sheets and dialogs are hidden while the login is open, and restored after it', async ({
  page,
  server,
  client,
}) => {
  const { control } = server;
  await openSubscribedChannel(page, client);

  // The login ends while a sheet is open.
  await button(page, '已订阅').click();
  control.fail(`${API}/user_subscribe/upsert`, LOGIN_ENDED);
  await button(page, '私密订阅').click();
  await expectLogin(page);
  await expect(page.getByText('私密订阅')).toBeHidden();
  await logIn(page);
  await button(page, '私密订阅').click();
  await expect(page.getByText(/私密订阅成功/)).toBeVisible();

  // The login ends twice while a dialog with typed text is open.
  await button(page, '已订阅').click();
  await button(page, '设置分组').click();
  await button(page, '创建并移入新分组').click();
  const name = page.getByPlaceholder('在此输入分组名称');
  await name.fill('睡前');
  for (let round = 0; round < 2; round++) {
    control.fail(`${API}/subscription_group/upsert`, LOGIN_ENDED);
    await button(page, '完成').click();
    await expectLogin(page);
    await expect(name).toHaveCount(0);
    await logIn(page);
    await expect(name).toHaveValue('睡前');
  }
  await page.goBack();
  await expect(name).toHaveCount(0);
  await expect(button(page, '取消')).toBeInViewport({ ratio: 1 });
  await button(page, '取消').click();

  // The sheet is also restored if the user closes the login.
  await button(page, '频道反馈').click();
  await page.getByRole('radio', { name: '其他' }).click();
  const report = page.getByPlaceholder(/更详细的反馈/);
  await report.fill('封面很旧');
  control.fail(`${API}/feedback/subscription_channel/save`, LOGIN_ENDED);
  await button(page, '提交反馈').click();
  await expectLogin(page);
  await page.goBack();
  await expect(report).toHaveValue('封面很旧');
  await button(page, '提交反馈').click();
  await expect(page.getByText('感谢您的反馈')).toBeVisible();
  await expect(page).toHaveURL(/channel-detail/);
});

test('typed text stays on the account’s screens after a new login', async ({ page, server }) => {
  await page.goto('/edit-nickname');
  await page.getByLabel('昵称').fill('林溪');
  server.control.fail('/api/user/userinfo_update', LOGIN_ENDED);
  await button(page, '保存').click();
  await expectLogin(page);
  await logIn(page);
  await expect(page.getByLabel('昵称')).toHaveValue('林溪');

  await page.goto('/my-intro');
  const text = page.getByRole('textbox', { name: '我的介绍' });
  await button(page, '清空').click();
  await button(page, '写下你的介绍').click();
  await text.fill('我在海边长大');
  server.control.fail(`${API}/user/profile`, LOGIN_ENDED);
  await button(page, '保存').click();
  await expectLogin(page);
  await logIn(page);
  await expect(text).toHaveValue('我在海边长大');

  await page.goto('/my-subscriptions');
  await button(page, '创建分组').click();
  const name = page.getByPlaceholder('在此输入分组名称');
  await name.fill('睡前');
  server.control.fail(`${API}/subscription_group/upsert`, LOGIN_ENDED);
  await button(page, '完成').click();
  await expectLogin(page);
  await logIn(page);
  await expect(name).toHaveValue('睡前');
  await button(page, '完成').click();
  await expect(page.getByText('睡前', { exact: true })).toBeVisible();
});

test('after the login was closed, a change asks for it again, and is only sent for the same account', async ({
  page,
  server,
  client,
}) => {
  const [upsert, clear] = [`${API}/user_subscribe/upsert`, `${API}/reading/history/clear`];
  /**
   * The first request gets the error of an ended login. The user closes the login screen and tries
   * twice more, which opens it again without a request.
   */
  const tryThrice = async (path: string, change: () => Promise<void>) => {
    server.control.fail(path, LOGIN_ENDED);
    for (let round = 0; round < 3; round++) {
      if (round > 0) await page.getByRole('button', { name: '关闭' }).click();
      await change();
      await expectLogin(page);
    }
    expect(server.control.count(path)).toBe(1);
  };
  await openSubscribedChannel(page, client);
  await button(page, '已订阅').click();
  await tryThrice(upsert, () => button(page, '私密订阅').click());
  await logIn(page);
  await expect(page.getByText('私密订阅成功')).toBeVisible();
  expect(server.control.received(upsert)[1]?.headers).toHaveProperty('access-token');

  await page.goto('/reading-history');
  await tryThrice(clear, async () => {
    await button(page, '清空').click();
    await page.getByRole('dialog').getByRole('button', { name: '清空' }).click();
  });
  await logInAsAnother(page, '13900139021');
  await expect(page.getByText('暂无阅读历史')).toBeVisible();
  expect(server.control.count(clear)).toBe(1);
});

test('another user sees neither the sheet nor the form that the first one has filled in', async ({
  page,
  server,
}) => {
  await page.goto('/subscribe');
  await button(page, '收藏').first().click();
  await page.getByText('添加标签').click();
  const name = page.getByRole('textbox');
  await expect(page.getByText('写作素材')).toBeVisible();
  server.control.fail(`${API}/collection_tags/*`, LOGIN_ENDED);
  await name.fill('一件私事');
  await logInAsAnother(page, '13900139022');
  await button(page, '视图').click({ trial: true });
  await expect(name).toHaveCount(0);

  await page.goto('/feedback');
  const fields = [page.getByLabel('问题和意见'), page.getByLabel('联系方式')];
  for (const field of fields) await field.fill('13900139022');
  server.control.fail(`${API}/feedback/save`, LOGIN_ENDED);
  await button(page, '提交').click();
  await logIn(page);
  for (const field of fields) await expect(field).toHaveValue('');
});

for (const path of ['/my-intro', '/profile']) {
  test(`closing a login at ${path} leads home, and the login opens only once`, async ({
    page,
    server,
  }) => {
    server.control.endLogins();
    await page.goto(path);
    await expectLogin(page);
    await page.getByRole('button', { name: '关闭' }).click();
    await expect(page.getByRole('tab', { name: '首页' })).toHaveAttribute('aria-selected', 'true');
    await page.waitForTimeout(1000);
    await expect(phoneField(page)).toHaveCount(0);
  });
}

test('a shared link waits until the login is closed', async ({ page, server, client }) => {
  const { data } = await client.call('share/link/create', {
    entry_id: '5',
    entry_type: 54,
    share_scene: 13,
  });
  const release = server.control.hold(`${API}/share/*`);
  server.control.endLogins();
  await page.goto('/');
  await page.goto(new URL(data.share_url).pathname);
  await expectLogin(page);
  release();
  await page.waitForTimeout(500);
  await expect(phoneField(page)).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/daily-detail\?dailyId=5/);
});

test.describe('a guest', () => {
  test.use({ reader: 'guest' });

  const notice = (page: Page) => page.getByText(/专属日报，5分钟即可读完/);

  /** The guest's first briefing, of 8 channels, is ready when the login is already open. */
  async function openLoginBeforeBriefing(page: Page, server: StandInServer) {
    await page.goto('/');
    await page.evaluate(() =>
      localStorage.setItem('tidewick_daily_report_notification_pending', String(Date.now())),
    );
    const upper_time = Math.floor(Date.now() / 1000);
    const daily = { daily_id: '5', upper_time, generate_status: 0, user_sub_channel_cnt: 8 };
    server.control.spoil(POLLING_PATH, () => ({ daily_list: [daily] }));
    const release = server.control.hold(POLLING_PATH);
    await page.reload();
    await server.control.waitFor(POLLING_PATH);
    await page.getByRole('tab', { name: '我的' }).click();
    await expectLogin(page);
    release();
    await page.waitForTimeout(1500);
    await expect(notice(page)).toHaveCount(0);
  }

  test('is notified of the first briefing after the login, not on top of it', async ({
    page,
    server,
  }) => {
    await openLoginBeforeBriefing(page, server);
    await page.goBack();
    await expect(notice(page)).toContainText('8个频道');
    await button(page, '立即阅读').click();
    await expect(page).toHaveURL(/daily/);
  });

  test('who logs in is notified of the account’s briefing instead', async ({ page, server }) => {
    await openLoginBeforeBriefing(page, server);
    await logIn(page);
    await expect(notice(page)).toContainText('23个频道');
  });
});
