import type { Page } from '@playwright/test';

import { UpdateType } from '../src/services/api/types/version';

import { expect, test } from './fixtures';

const tab = (page: Page, name: string) => page.getByRole('tab', { name });

test.describe('a new user', () => {
  test.use({ reader: 'new' });

  test('is asked for consent before anything is sent, and only once', async ({ page, server }) => {
    await page.goto('/');
    await expect(page.getByText('用户协议与隐私政策')).toBeVisible();
    await page.getByText('取消').click();
    await expect(page.getByText('用户协议与隐私政策')).toBeVisible();
    expect(server.control.requests).toEqual([]);

    await page.getByText('同意并继续').dblclick();
    await expect(page).toHaveURL(/welcome/);
    await page.reload();
    await expect(page).toHaveURL(/welcome/);
    await expect(page.getByText('用户协议与隐私政策')).toHaveCount(0);
  });
});

test('no request is sent twice at the start', async ({ page, server }) => {
  await page.goto('/');
  await expect(tab(page, '首页')).toBeVisible();
  await server.control.waitForIdle();
  const calls = server.control.requests.map(({ method, path }) => `${method} ${path}`);
  expect(calls).toEqual([...new Set(calls)]);
});

test('the splash image stays until the first screen is visible', async ({ page }) => {
  await page.addInitScript(() => {
    const checkScreen = () => {
      const root = document.getElementById('root');
      const shown = root?.querySelector('img') || root?.innerText.trim();
      if (root?.firstChild && !shown) document.documentElement.dataset.blank = 'true';
      requestAnimationFrame(checkScreen);
    };
    checkScreen();
  });
  const devTools = await page.context().newCDPSession(page);
  await devTools.send('Emulation.setCPUThrottlingRate', { rate: 6 });
  await page.goto('/');
  await expect(tab(page, '首页')).toBeVisible();
  await expect(page.locator('html')).not.toHaveAttribute('data-blank');
});

test('another tab also opens offline', async ({ page, context }) => {
  const fetched = page.waitForResponse(/\/document-/);
  await page.goto('/');
  await (await fetched).finished();
  await context.setOffline(true);
  await tab(page, '发现').click();
  await expect(page.getByRole('button', { name: '创建频道' })).toBeVisible();
});

test('icons appear once their font can be loaded again', async ({ page, context }) => {
  const SEARCH = '\ue8b6';
  let isReachable = false;
  await page.route('**/MaterialIcons*.ttf*', (route) =>
    isReachable ? route.continue() : route.abort(),
  );
  await page.goto('/');
  const search = page.getByRole('search');
  await expect(search).toBeVisible();
  await expect(search).not.toContainText(SEARCH);
  isReachable = true;
  await context.setOffline(true);
  await context.setOffline(false);
  await expect(search).toContainText(SEARCH);
});

test('the profile tab asks a guest to log in', async ({ page }) => {
  await page.goto('/');
  await tab(page, '我的').click();
  await expect(page).toHaveURL(/login/);
});

test.describe('a user whose access token has expired', () => {
  test.use({ reader: 'member' });

  test('continues after one token refresh', async ({ page, server }) => {
    server.control.expireAccessTokens();
    await page.goto('/my-subscriptions');
    await expect(page.getByRole('button', { name: /^更多操作/ }).first()).toBeVisible();
    expect(server.control.count('/api/user/refresh_token')).toBe(1);
  });

  test('is asked to log in once when the refresh is refused', async ({ page, server }) => {
    server.control.expireAccessTokens();
    server.control.refuseRefresh();
    await page.goto('/my-subscriptions');
    await expect(page).toHaveURL(/login/);
    await page.goBack();
    await expect(page).toHaveURL(/my-subscriptions/);
    await server.control.waitForIdle();
    await expect(page).toHaveURL(/my-subscriptions/);
  });
});

test('an optional update is offered once, a required one every time', async ({ page, server }) => {
  const offer = page.getByText('新的阅读体验');
  server.world.appVersion = {
    version: '9.0.0',
    update_type: UpdateType.Optional,
    title: '新的阅读体验',
  };
  await page.goto('/');
  await page.getByRole('button', { name: '暂不更新' }).click();
  await expect(offer).toBeHidden();
  await page.reload();
  await expect(tab(page, '首页')).toBeVisible();
  await server.control.waitForIdle();
  await expect(offer).toBeHidden();

  server.world.appVersion = {
    version: '9.0.0',
    update_type: UpdateType.Force,
    title: '新的阅读体验',
  };
  await page.reload();
  await expect(offer).toBeVisible();
  await expect(page.getByRole('button', { name: '暂不更新' })).toHaveCount(0);
});
