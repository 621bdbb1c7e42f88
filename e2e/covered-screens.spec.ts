import type { Page } from '@playwright/test';

import { button } from './button';
import { expect, test } from './fixtures';

// In these tests, a response arrives after the user has opened another screen on top, or has left
// the screen that sent the request.

const API = '/api/tidewick/v1';

/** Starts playback and goes to the profile tab, which then shows the mini player. */
async function listen(page: Page) {
  await page.goto('/subscribe');
  await button(page, '播放').click();
  await expect(button(page, '暂停')).toBeVisible();
  await page.goBack();
  await page.getByRole('tab', { name: '我的' }).click();
}

async function openPlayer(page: Page) {
  await button(page, '打开播放器').click();
  await expect(page).toHaveURL(/player/);
}

interface Form {
  name: string;
  open: (page: Page) => Promise<void>;
  /** The path of the request that the submit button sends. */
  path: string;
  fill: (page: Page, text: string) => Promise<void>;
  submitLabel: string;
  toast: string;
}

const FORMS: Form[] = [
  {
    name: 'a nickname',
    open: async (page) => {
      await button(page, /，个人设置$/).click();
      await button(page, /^昵称/).click();
    },
    path: '/api/user/userinfo_update',
    fill: (page, text) => page.getByLabel('昵称').fill(text),
    submitLabel: '保存',
    toast: '昵称已更新',
  },
  {
    name: 'an introduction',
    open: (page) => button(page, /^我的介绍/).click(),
    path: `${API}/user/profile`,
    fill: async (page, text) => {
      await button(page, '清空').click();
      await button(page, '写下你的介绍').click();
      await page.getByRole('textbox', { name: '我的介绍' }).fill(text);
    },
    submitLabel: '保存',
    toast: '我的介绍已保存',
  },
  {
    name: 'feedback',
    open: (page) => button(page, '发送产品反馈').click(),
    path: `${API}/feedback/save`,
    fill: async (page, text) => {
      await page.getByLabel('问题和意见').fill(text);
      await page.getByLabel('联系方式').fill('微信 tide');
    },
    submitLabel: '提交',
    toast: '感谢您的反馈！',
  },
];

test.describe('for a member', () => {
  test.use({ reader: 'member' });

  for (const { name, open, path, fill, submitLabel, toast } of FORMS) {
    test(`${name} that is saved late closes no other screen, and shows a toast`, async ({
      page,
      server,
    }) => {
      const { control } = server;
      /** Fills in the form and submits it. The returned function releases the response. */
      const save = async (text: string) => {
        await open(page);
        await fill(page, text);
        const respond = control.holdResponse(path);
        const sent = control.count(path);
        await button(page, submitLabel).click();
        await control.waitFor(path, sent + 1);
        return () => {
          expect(control.count(path)).toBe(sent + 1);
          respond();
        };
      };
      await listen(page);
      let respond = await save('林溪');
      await openPlayer(page);
      respond();
      await page.waitForTimeout(700);
      await expect(page).toHaveURL(/player/);
      await page.goBack();
      await expect(button(page, submitLabel)).toHaveCount(0);

      await page.goto('/profile');
      respond = await save('林小溪');
      await page.goBack();
      await expect(button(page, submitLabel)).toHaveCount(0);
      respond();
      await expect(page.getByText(toast)).toBeVisible();
    });
  }

  test('a channel can be saved and confirmed beneath the player, and navigates when that closes', async ({
    page,
    server,
  }) => {
    const SAVE_PATH = `${API}/subscription_channel/upsert`;
    await listen(page);
    await button(page, /订阅的频道/).click();
    await page.getByRole('tab', { name: '我创建的频道' }).click();
    await button(page, '创建频道').click();
    await page.getByRole('tab', { name: '高级创建' }).click();
    await button(page, '添加信源').click();
    await page.getByRole('checkbox').first().click();
    await button(page, '添加(1)').click();
    await button(page, '下一步，预览效果').click();
    const beneathPlayer = async (submit: string, count: number) => {
      await expect(button(page, submit)).toBeEnabled();
      const respond = server.control.holdResponse(SAVE_PATH);
      await button(page, submit).click();
      await server.control.waitFor(SAVE_PATH, count);
      await openPlayer(page);
      respond();
      await page.waitForTimeout(700);
      await expect(page).toHaveURL(/player/);
      await page.goBack();
    };
    await beneathPlayer('继续创建频道', 1);
    await beneathPlayer('完成', 2);
    await expect(page).toHaveURL(/channel-detail/);
    expect(server.control.count(SAVE_PATH)).toBe(2);
  });

  test('a brief that finishes beneath another screen only shows a toast', async ({
    page,
    server,
  }) => {
    server.world.generationTime = 5000;
    await page.goto('/');
    await button(page, /去配置/).click();
    await button(page, /生成简报/).click();
    await expect(page.getByText('正在生成…')).toBeInViewport();
    await page.waitForTimeout(600);
    // Closes the sheet. The finished brief opens by itself only if the user stays on this page.
    await page.mouse.click(200, 60);
    await expect(page.getByText('正在生成…')).toBeHidden();
    await page.getByRole('tab', { name: '我的' }).click();
    await expect(page.getByText(/^「.*」已生成$/)).toBeVisible({ timeout: 20_000 });
    await expect(page).toHaveURL(/profile/);
  });

  test('changed subscriptions show a toast, whatever screen the user is on', async ({
    page,
    server,
  }) => {
    /** Presses the button `name`, and goes back `steps` screens before the response arrives. */
    const change = async (name: string, path: string, steps: number) => {
      const respond = server.control.holdResponse(path);
      await button(page, name).click();
      await server.control.waitFor(path);
      for (let step = 0; step < steps; step++) {
        await page.goBack();
        await page.waitForTimeout(500);
      }
      respond();
      await expect(page.getByText(`${name}成功`)).toBeVisible();
    };
    await page.goto('/profile');
    await button(page, /订阅的频道/).click();
    await page.getByText('AI 晨读').click();
    await button(page, '已订阅').click();
    await change('私密订阅', `${API}/user_subscribe/upsert`, 2);
    await expect(page).toHaveURL(/my-subscriptions/);

    await button(page, '多选').click();
    await page.getByRole('checkbox', { name: 'AI 晨读' }).click();
    await change('特别关注', `${API}/user_subscribe/batch_upsert`, 1);
    await expect(page).toHaveURL(/profile/);
  });
});

test.describe('for a new user', () => {
  test.use({ reader: 'new' });

  for (const isSentAgain of [false, true]) {
    const titleSuffix = isSentAgain ? ' and another end' : '';
    test(`the first run ends once, also after back navigation${titleSuffix}`, async ({
      page,
      server,
    }) => {
      const { control } = server;
      const SUBSCRIBE_PATH = `${API}/user_subscribe/batch_upsert`;
      await page.goto('/');
      await button(page, '同意并继续').click();
      await button(page, '开始探索').click();
      await page.getByRole('checkbox', { name: '旅行' }).click();
      await button(page, '下一步').click();
      const respond = control.holdResponse(SUBSCRIBE_PATH, 1);
      await button(page, /^下一步 · 已选/).click();
      await control.waitFor(SUBSCRIBE_PATH);
      await page.goBack();
      await expect(button(page, '下一步')).toBeEnabled();
      if (isSentAgain) {
        await button(page, '下一步').click();
        await button(page, /^下一步 · 已选/).click();
        await expect(page).toHaveURL(/\/subscribe$/);
      }
      respond();
      await expect(page).toHaveURL(/\/subscribe$/);
      await expect(page.getByRole('tab', { name: '我的' })).toBeVisible();
      await control.waitForIdle();
      expect(control.count(SUBSCRIBE_PATH)).toBe(isSentAgain ? 2 : 1);
      expect(control.count(`${API}/tidewick_daily/cal`)).toBe(1);
    });
  }
});
