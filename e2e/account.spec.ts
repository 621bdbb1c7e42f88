import { SMS_CODE } from '../server/world/accounts';

import { button } from './button';
import { expect, test } from './fixtures';

test.use({ reader: 'member' });

const PIXEL = Buffer.from(
  'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
  'base64',
);

test('changes of name, picture, phone and introduction show everywhere at once, and persist', async ({
  page,
  server,
}) => {
  await page.goto('/profile-settings');
  await button(page, /昵称/).click();
  await expect(button(page, '保存')).toBeDisabled();
  server.control.fail('/api/user/userinfo_update', { status: 500 });
  await page.getByLabel('昵称').fill(' 林溪 ');
  await button(page, '保存').click();
  await expect(page.getByText('更新失败，请稍后重试')).toBeVisible();
  await page.getByLabel('昵称').press('Enter');
  await expect(button(page, '昵称 林溪')).toBeVisible();

  const choosePicture = async (file: { name: string; mimeType: string; buffer: Buffer }) => {
    await button(page, '头像').click();
    await button(page, '从相册中选择').click();
    const chooser = page.waitForEvent('filechooser');
    await button(page, '确定').click();
    await (await chooser).setFiles(file);
  };
  await choosePicture({ name: 'me.txt', mimeType: 'text/plain', buffer: PIXEL });
  await expect(page.getByText('头像设置失败，请稍后重试').first()).toBeVisible();
  await choosePicture({ name: 'me.png', mimeType: 'image/png', buffer: PIXEL });
  await expect(page.getByText('头像已更新').first()).toBeVisible();
  const picture = button(page, '头像').locator('img[src*="/uploads/"]');
  await expect(picture).toBeVisible();

  await button(page, /手机号/).click();
  await page.getByLabel('请输入新手机号').fill('13800138000');
  await button(page, '获取验证码').click();
  await expect(page.getByText('验证码已发送至 138****8000')).toBeVisible();
  const code = page.getByLabel('验证码', { exact: true });
  await expect(code).toBeFocused();
  await page.keyboard.type(SMS_CODE);
  await expect(page.getByText('不能与原手机号相同')).toBeVisible();
  await page.getByLabel('请输入新手机号').fill('13900139000');
  await button(page, '获取验证码').click();
  await expect(page.getByText('验证码已发送至 139****9000')).toBeVisible();
  await expect(code).toBeFocused();
  await page.keyboard.type('000000');
  await expect(page.getByText('验证码错误').first()).toBeVisible();
  await page.keyboard.type(SMS_CODE);
  await expect(button(page, '手机号 13900139000')).toBeVisible();

  // The browser's URL changes a moment after the screen has closed.
  await expect(page).toHaveURL(/profile-settings/);
  await page.reload();
  await expect(button(page, '昵称 林溪')).toBeVisible();
  await expect(button(page, '手机号 13900139000')).toBeVisible();
  await expect(picture).toBeVisible();

  server.control.fail('/api/tidewick/v1/user/profile', { status: 500 }, 2);
  await page.goto('/my-intro');
  await page.getByText('加载失败，点击重试').click();
  await button(page, '清空').click();
  await button(page, '写下你的介绍').click();
  await page.keyboard.type('我在海边长大');
  await button(page, '手头项目有...').click();
  await page.keyboard.type('一本潮汐的书 ');
  await button(page, '保存').click();
  await page.goto('/my-intro');
  await expect(page.getByLabel('我的介绍')).toHaveValue('我在海边长大\n我正在做一本潮汐的书');
});

test('deleting the account and logging out work after an error and with a slow server', async ({
  page,
  server,
}) => {
  await page.goto('/profile-settings');
  await page.getByText('注销账户').click();
  server.control.fail('/api/user/destroy', { code: 500001 });
  await button(page, '确认注销').click();
  await expect(page.getByText('注销失败，请稍后重试').first()).toBeVisible();
  await expect(button(page, '退出登录')).toBeVisible();

  const release = server.control.hold('/api/user/logout');
  await button(page, '退出登录').click();
  await button(page, '确认').click();
  await expect(button(page, '确认')).toHaveAttribute('aria-busy', 'true');
  release();
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible();
  await page.goto('/profile-settings');
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible();
});

test('a deletion of the account that fails because the login has expired says so', async ({
  page,
  server,
}) => {
  await page.goto('/profile-settings');
  await page.getByText('注销账户').click();
  server.control.fail('/api/user/destroy', { code: 998 });
  await button(page, '确认注销').click();
  await expect(page.getByText('注销失败，请稍后重试').first()).toBeVisible();
  await expect(page.getByLabel('请输入手机号')).toBeInViewport({ ratio: 1 });
});

test('a login that expires asks for a new one, and closing it leads home', async ({
  page,
  server,
}) => {
  await page.goto('/profile-settings');
  await button(page, /昵称/).click();
  await page.getByLabel('昵称').fill('林溪');
  // Only this request fails, so that no other one can report the ended login first.
  server.control.fail('/api/user/userinfo_update', { code: 998 });
  await button(page, '保存').click();
  await expect(page.getByLabel('请输入手机号')).toBeInViewport({ ratio: 1 });
  await button(page, '关闭').click();
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible();
});
