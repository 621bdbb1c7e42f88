import { button } from './button';
import { expect, test } from './fixtures';
import { logInByCode, logOut } from './log-in';

// Requests that still run for one user must not affect the next user of the same device.

test.use({ reader: 'member' });

const API = '/api/tidewick/v1';

test('after a logout, a pending briefing is not stored and pending feedback is not sent', async ({
  page,
  server,
}) => {
  const { control } = server;
  const releaseList = control.holdResponse(`${API}/tidewick_daily/list`);
  await page.goto('/');
  await control.waitFor(`${API}/tidewick_daily/list`);
  await page.getByRole('tab', { name: '我的' }).click();
  await button(page, '发送产品反馈').click();
  await page.getByLabel('问题和意见').fill('我的病历打不开');
  await page.getByLabel('联系方式').fill('13800138000');
  await button(page, '添加截图').click();
  const chooser = page.waitForEvent('filechooser');
  await button(page, '确定').click();
  await (await chooser).setFiles({ name: 'a', mimeType: 'image/png', buffer: Buffer.from('a') });
  const releaseUpload = control.holdResponse(`${API}/utils/file/upload`);
  await button(page, '提交').click();
  await control.waitFor(`${API}/utils/file/upload`);
  await page.goBack();

  await logOut(page);
  await page.getByRole('tab', { name: '我的' }).click();
  await logInByCode(page, '13900139031');
  await expect(button(page, /，个人设置$/)).toBeVisible();
  releaseUpload();
  releaseList();
  await control.waitForIdle();
  expect(control.count(`${API}/feedback/save`)).toBe(0);
  await expect(page.getByText('感谢您的反馈！')).toHaveCount(0);
  const stored = await page.evaluate(() => localStorage.getItem('tidewick_daily_list'));
  expect(stored).not.toContain('60210001');
});

test('a queued favourite changes nothing for the next user', async ({ page, server }) => {
  const { control } = server;
  await page.goto('/subscribe');
  const releaseSave = control.holdResponse(`${API}/collections/add`, 1);
  await button(page, '视图').click({ trial: true });
  const stars = page.getByRole('button', { name: '收藏', exact: true });
  await stars.first().click();
  await control.waitFor(`${API}/collections/add`);
  await page.getByRole('button', { name: '取消收藏', exact: true }).first().click();
  // Only this request fails, so that no other one can open the login before the click.
  control.fail(`${API}/collections/add`, { code: 998 });
  await stars.last().click();
  await logInByCode(page, '13900139032');
  await expect(page.getByLabel('验证码', { exact: true })).toHaveCount(0);
  releaseSave();
  await control.waitForIdle();
  expect(control.count(`${API}/collections/del`)).toBe(0);
});

test('a briefing that one user has switched on doesn’t open for another', async ({
  page,
  server,
}) => {
  const { control } = server;
  await page.goto('/enable-daily');
  await control.waitFor(`${API}/tidewick_daily/list`);
  await control.waitForIdle();
  control.fail(`${API}/tidewick_daily/list`, { code: 998 });
  await button(page, '开启日报').click();
  await logInByCode(page, '13900139033');
  await expect(page.getByLabel('验证码', { exact: true })).toHaveCount(0);
  await control.waitForIdle();
  await expect(page).toHaveURL(/enable-daily/);
  await expect(button(page, '开启日报')).toBeEnabled();
});
