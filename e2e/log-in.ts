import { expect, type Page } from '@playwright/test';

import { READY_ACCOUNT, SMS_CODE } from '../server/world/accounts';

async function fillIn(page: Page, phone: string) {
  await page.getByLabel('请输入手机号').fill(phone);
  await page.getByRole('checkbox').click();
}

const submit = (page: Page) => page.getByRole('button', { name: '验证并登录' }).click();

/** The login must be open. A phone number that the server doesn't know creates an account. */
export async function logInByCode(page: Page, phone: string) {
  await fillIn(page, phone);
  await submit(page);
  await expect(page.getByLabel('验证码', { exact: true })).toBeFocused();
  await page.keyboard.type(SMS_CODE);
}

/** The login must be open. Uses the ready account. */
export async function logInByPassword(page: Page) {
  await page.getByRole('button', { name: '密码登录' }).click();
  await fillIn(page, READY_ACCOUNT.phone);
  await page.getByLabel('密码', { exact: true }).fill(READY_ACCOUNT.password);
  await submit(page);
}

/** The tabs must be visible. Ends at the home tab. */
export async function logOut(page: Page) {
  await page.getByRole('tab', { name: '我的' }).click();
  await page.getByRole('button', { name: /，个人设置$/ }).click();
  await page.getByRole('button', { name: '退出登录' }).click();
  await page.getByRole('button', { name: '确认', exact: true }).click();
  await expect(page.getByRole('tab', { name: '首页', selected: true })).toBeVisible();
}
