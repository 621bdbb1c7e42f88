import type { Page } from '@playwright/test';

import { READY_ACCOUNT, SMS_CODE } from '../server/world/accounts';

import { expect, test } from './fixtures';

const SEND_CODE_PATH = '/api/login/send_code';
const CODE_LOGIN_PATH = '/api/login/phone_sms';
const PASSWORD_LOGIN_PATH = '/api/login/account';

const phoneField = (page: Page) => page.getByLabel('请输入手机号');
const submitButton = (page: Page) => page.getByRole('button', { name: '验证并登录' });
const codeField = (page: Page) => page.getByRole('textbox', { name: '验证码' });

/** A guest who taps "我的" must log in first. */
async function openLogin(page: Page) {
  await page.goto('/');
  await page.getByRole('tab', { name: '我的' }).click();
  await expect(phoneField(page)).toBeInViewport({ ratio: 1 });
}

async function openCodeStep(page: Page) {
  await openLogin(page);
  await phoneField(page).fill('13900139000');
  await page.getByRole('checkbox').click();
  await submitButton(page).click();
  await expect(codeField(page)).toBeFocused();
}

async function openPassword(page: Page) {
  await openLogin(page);
  await page.getByRole('button', { name: '密码登录' }).click();
  await phoneField(page).fill(READY_ACCOUNT.phone);
  await page.getByLabel('密码', { exact: true }).fill(READY_ACCOUNT.password);
  await page.getByRole('checkbox').click();
}

test('a login by SMS continues to the requested screen, also after errors', async ({
  page,
  context,
  server,
}) => {
  await openLogin(page);
  await expect(submitButton(page)).toBeDisabled();
  await phoneField(page).fill('13900139000');
  await expect(submitButton(page)).toBeDisabled();
  await page.getByRole('checkbox').click();

  await context.setOffline(true);
  await submitButton(page).click();
  await expect(page.getByText('发送验证码失败，请重试')).toBeVisible();
  await context.setOffline(false);
  await submitButton(page).dblclick();
  await expect(codeField(page)).toBeFocused();
  expect(server.control.count(SEND_CODE_PATH)).toBe(1);

  await page.keyboard.insertText('000 000');
  await expect(page.getByText('验证码错误，请重新输入')).toBeVisible();
  server.control.fail(CODE_LOGIN_PATH, { code: 205, msg: '验证码已失效，请重新获取' });
  await page.keyboard.type(SMS_CODE);
  await expect(page.getByText('验证码已失效，请重新获取')).toBeVisible();
  await context.setOffline(true);
  await page.keyboard.type(SMS_CODE);
  await expect(page.getByText('登录失败，请重试')).toBeVisible();
  await context.setOffline(false);

  await page.keyboard.type(SMS_CODE);
  await expect(page).toHaveURL(/profile$/);
  await expect(page.getByRole('tab', { name: '我的' })).toBeEnabled();
  await page.getByRole('tab', { name: '首页' }).click();
  await expect(page).not.toHaveURL(/profile/);
});

test('another code can be requested after a minute', async ({ page, server }) => {
  await page.clock.install();
  await openCodeStep(page);
  const again = page.getByRole('button', { name: /重新获取/ });
  await expect(again).toBeDisabled();
  for (let second = 0; second < 60; second++) await page.clock.runFor(1000);
  await again.dblclick();
  await expect(again).toHaveText('没收到?重新获取(60)');
  expect(server.control.count(SEND_CODE_PATH)).toBe(2);
});

test('a login by password works after a double tap, with a wrong password and with a slow browser', async ({
  page,
  server,
}) => {
  await page.addInitScript(() => {
    const go = history.go.bind(history);
    history.go = (steps) => void setTimeout(go, 200, steps);
  });
  await openPassword(page);
  const password = page.getByLabel('密码', { exact: true });
  await password.fill('wrong-password');
  await submitButton(page).dblclick();
  await expect(page.getByText('账号或密码错误')).toBeVisible();
  expect(server.control.count(PASSWORD_LOGIN_PATH)).toBe(1);
  await password.fill(READY_ACCOUNT.password);
  await submitButton(page).click();
  await expect(page).toHaveURL(/profile$/);
  // Closing the login goes back in the history, which must not undo the navigation to the profile.
  await page.waitForTimeout(300);
  await expect(page).toHaveURL(/profile$/);
});

test('closing twice closes only the login, and a late response is ignored', async ({
  page,
  server,
}) => {
  await openPassword(page);
  const release = server.control.hold(PASSWORD_LOGIN_PATH);
  await submitButton(page).click();
  await server.control.waitFor(PASSWORD_LOGIN_PATH);
  await page.goBack();
  await expect(phoneField(page)).toHaveCount(0);
  const response = page.waitForResponse(`**${PASSWORD_LOGIN_PATH}`);
  release();
  await (await response).finished();

  await page.getByRole('tab', { name: '我的' }).click();
  await page.getByRole('button', { name: '关闭' }).dblclick();
  await expect(phoneField(page)).toHaveCount(0);
  await expect(page.getByRole('tab', { name: '首页' })).toBeVisible();
  await expect(page).not.toHaveURL(/profile/);
});

test('the login can be used and closed with the keyboard alone', async ({ page }) => {
  const { keyboard } = page;
  const press = async (...keys: string[]) => {
    for (const key of keys) await keyboard.press(key);
  };
  await openLogin(page);
  await press('Escape');
  await expect(phoneField(page)).toHaveCount(0);

  await openLogin(page);
  await press('Tab');
  await expect(page.getByRole('button', { name: '关闭' })).toBeFocused();
  await press('Tab');
  await keyboard.type('13900139000');
  await press('Tab', 'Space');
  await expect(page.getByRole('checkbox')).toBeChecked();
  await press('Tab', 'Enter');
  const agreement = page.getByRole('dialog');
  await expect(agreement.getByRole('button', { name: '关闭' })).toBeFocused();
  await press('Escape');
  await expect(agreement).toHaveCount(0);

  await phoneField(page).focus();
  await press('Enter');
  await expect(codeField(page)).toBeFocused();
  await keyboard.type(SMS_CODE);
  await expect(page).toHaveURL(/profile$/);
});
