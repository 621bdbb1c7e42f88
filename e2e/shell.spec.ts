import type { Page } from '@playwright/test';

import { expect, test } from './fixtures';
import { touchesEnabled } from './touch';

test.use({ build: 'dist/kit' });

async function tap(page: Page) {
  await touchesEnabled(page);
  await page.touchscreen.tap(200, 400);
}

test.beforeEach(async ({ page }) => {
  await page.goto('/shell');
});

test('a guide shows its steps one after another, and only once', async ({ page }) => {
  await expect(page.getByText('三种视图，随你挑选')).toBeVisible();
  await tap(page);
  await expect(page.getByText('跳转查看日报与专题')).toBeVisible();
  await tap(page);
  await expect(page.getByText('跳转查看日报与专题')).toBeHidden();
  await page.reload();
  await page.waitForTimeout(1000);
  await expect(page.getByText('三种视图，随你挑选')).toBeHidden();
});

test('popups are shown one after another, the most urgent first', async ({ page }) => {
  await tap(page);
  await expect(page.getByText('三种视图，随你挑选')).toBeVisible();
  await tap(page);
  await page.getByText('跳转查看日报与专题').waitFor();
  await tap(page);
  await page.getByRole('button', { name: '三个弹窗' }).click();
  for (const id of ['first', 'urgent', 'later']) {
    await expect(page.getByText(`弹窗 ${id}`)).toBeVisible();
    await expect(page.getByText(/^弹窗 /)).toHaveCount(1);
    await page.getByRole('button', { name: '知道了' }).click();
  }
  await expect(page.getByText(/^弹窗 /)).toHaveCount(0);
});
