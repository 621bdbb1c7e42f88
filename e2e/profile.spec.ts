import type { Page } from '@playwright/test';

import type { FeedEntry } from '../src/services/api/types/feed';

import { button } from './button';
import { expect, test } from './fixtures';
import { logInByPassword, logOut } from './log-in';

const phoneField = (page: Page) => page.getByLabel('请输入手机号');
const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

test('the profile tab asks a guest to log in, each time it is opened by its URL', async ({
  page,
}) => {
  for (const close of [() => button(page, '关闭').click(), () => page.goBack()]) {
    await page.goto('/profile');
    await expect(phoneField(page)).toBeInViewport({ ratio: 1 });
    await close();
    await expect(page.getByRole('tab', { name: '首页', selected: true })).toBeVisible();
    await expect(phoneField(page)).toBeHidden();
  }
  await page.goto('/profile');
  await expect(phoneField(page)).toBeInViewport({ ratio: 1 });
  await logInByPassword(page);
  await expect(page.getByText('发送产品反馈')).toBeInViewport();

  await logOut(page);
  await page.getByRole('tab', { name: '我的' }).click();
  await expect(phoneField(page)).toBeInViewport({ ratio: 1 });
  await logInByPassword(page);
  await expect(button(page, /，个人设置$/)).toBeInViewport();
});

test.describe('for a member', () => {
  test.use({ reader: 'member' });

  test('each setting applies everywhere, also after a reload', async ({ page, client, server }) => {
    const { feed_list } = (await client.call('feed/subscription', { limit: 100 })).data;
    const foreign = feed_list.find((entry: FeedEntry) => entry.translated_title);
    const list = `/channel-detail?channel_id=${foreign.channel.channel_id}`;
    await page.goto(list);
    await expect(page.getByText(foreign.translated_title).first()).toBeVisible();
    await page.goto('/');
    await page.getByRole('tab', { name: '我的' }).click();
    await button(page, '设置').click();
    await button(page, /^外观设置/).click();
    await page.getByRole('menuitem', { name: '深色' }).click();
    await expect(button(page, '外观设置 深色')).toBeVisible();
    await page.getByRole('switch', { name: '标题自动翻译为中文' }).click();
    await page.getByRole('switch', { name: '滑动已读' }).click();
    const sent = await server.control.waitFor('/api/tidewick/v1/user_settings/update', 2);
    expect(sent.body).toEqual({ settings: { is_slide_reader: true } });

    // Cleared data is fetched again, also on the screens beneath.
    await button(page, /^清除缓存/).dblclick();
    await button(page, '确定').click();
    await expect(page.getByText('缓存已清除')).toBeVisible();
    await page.goBack();
    await expect(button(page, /^订阅的频道 \d+$/)).toBeVisible();

    await page.goto('/settings');
    await expect(button(page, '外观设置 深色')).toBeVisible();
    await expect(page.getByRole('switch', { name: '标题自动翻译为中文' })).not.toBeChecked();
    await expect(page.getByRole('switch', { name: '滑动已读' })).toBeChecked();
    await page.goto(list);
    await expect(page.getByText(foreign.title).first()).toBeVisible();
  });

  test('a setting that was changed offline persists after a restart', async ({
    page,
    context,
    client,
  }) => {
    const translate = page.getByRole('switch', { name: '标题自动翻译为中文' });
    await page.goto('/settings');
    await expect(translate).toBeChecked();
    await context.setOffline(true);
    await translate.click();
    await context.setOffline(false);
    await page.reload();
    await expect(translate).not.toBeChecked();
    await expect
      .poll(async () => (await client.call('user_settings/get', {})).data.settings)
      .toMatchObject({ is_translated: false });
    await page.reload();
    await expect(translate).not.toBeChecked();
  });

  test('feedback is sent once, and only with all of its images', async ({ page, server }) => {
    const UPLOAD_PATH = '/api/tidewick/v1/utils/file/upload';
    const SAVE_PATH = '/api/tidewick/v1/feedback/save';
    await page.goto('/profile');
    await button(page, '发送产品反馈').click();
    await page.getByLabel('问题和意见').fill(' 日报的时间线重复了 ');
    await expect(button(page, '提交')).toBeDisabled();
    await page.getByLabel('联系方式').fill('微信 tide');
    for (const name of ['a', 'b']) {
      await button(page, '添加截图').click();
      const chooser = page.waitForEvent('filechooser');
      await button(page, '确定').click();
      await (await chooser).setFiles({ name, mimeType: 'image/png', buffer: PIXEL });
    }
    await expect(page.getByText('上传截图 (2/4)')).toBeVisible();

    server.control.fail(UPLOAD_PATH, { status: 500 });
    await button(page, '提交').click();
    await expect(page.getByText('提交失败，请稍后重试')).toBeVisible();
    expect(server.control.count(SAVE_PATH)).toBe(0);
    await expect(page.getByText('上传截图 (2/4)')).toBeVisible();

    await button(page, '提交').dblclick();
    await expect(page.getByText('感谢您的反馈！')).toBeVisible();
    const saved = server.control.received(SAVE_PATH);
    expect(saved.map(({ body }) => body)).toEqual([
      {
        channel_type: 86,
        content: '日报的时间线重复了',
        contact: '微信 tide',
        multimedia_urls: [expect.any(String), expect.any(String)],
      },
    ]);
    await button(page, '确定').click();
    await expect(button(page, '发送产品反馈')).toBeInViewport();
  });
});
