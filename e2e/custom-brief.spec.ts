import type { Page } from '@playwright/test';

import type { UserSubscribe } from '../src/services/api/types/subscriptions';

import { button } from './button';
import { expect, test } from './fixtures';
import { logInByPassword } from './log-in';
import { horizontalSwipe, touch } from './touch';

test.use({ reader: 'member' });

const GENERATE_PATH = '/api/tidewick/v1/custom_brief/generate';
const ESTIMATE_PATH = '/api/tidewick/v1/custom_brief/estimate';
const GROUPS_PATH = '/api/tidewick/v1/subscription_group/list';
const POLLING_PATH = '/api/tidewick/v1/custom_brief/polling';

const generateButton = (page: Page) => button(page, '生成简报');
const configOf = (request: { body: unknown }) =>
  (request.body as { config: Record<string, unknown> }).config;

async function openForm(page: Page) {
  await page.goto('/');
  await button(page, /去配置/).click();
  // The sheet blocks touches for a moment after it has opened.
  await generateButton(page).click({ trial: true });
}

test('a brief of chosen channels, with keywords and a name, is generated in the background', async ({
  page,
  server,
}) => {
  server.world.generationTime = 1500;
  await openForm(page);
  await expect(page.getByText(/精选 \d+ 篇$/).first()).toBeVisible();

  await page.getByRole('radio', { name: '指定频道' }).click();
  await page.getByPlaceholder('搜索频道名称').fill('ai');
  await page.getByRole('checkbox', { name: 'AI 晨读' }).click();
  await page.getByPlaceholder('搜索频道名称').fill('');
  await page.getByRole('checkbox', { name: '智能前沿站' }).click();
  await button(page, '确定（2 个）').click();
  await expect(page.getByText('已选 2 个')).toBeVisible();
  await page.getByRole('radio', { name: '仅标题' }).click();
  await button(page, '高级配置').click();
  await page.getByRole('textbox', { name: '名称' }).click();
  await page.keyboard.type('早间 AI');
  // The field scrolls to the top, although the sheet re-renders at each character.
  await expect(page.getByText('包含我订阅的专题')).toBeInViewport();
  const exclude = page.getByRole('textbox', { name: '排除关键字' });
  await exclude.fill('广告');
  await exclude.press('Enter');
  await exclude.fill('促销');
  await button(page, '添加到排除关键字').click();
  await page.getByRole('slider', { name: '时间' }).press('ArrowRight');
  await generateButton(page).dblclick();

  await expect(page.getByText('正在生成…')).toBeInViewport();
  expect(server.control.count(GENERATE_PATH)).toBe(1);
  expect(configOf(server.control.received(GENERATE_PATH)[0]!)).toMatchObject({
    scope: 3,
    time_range: 3,
    depth: 1,
    name: '早间 AI',
    exclude_keywords: ['广告', '促销'],
  });
  await button(page, '好的').click();
  await page.getByRole('tab', { name: '订阅' }).click();
  await expect(page.getByText('「早间 AI」已生成')).toBeVisible();
  await expect(page).toHaveURL(/subscribe/);
  await page.getByRole('tab', { name: '首页' }).click();
  await expect(button(page, /今日简报已生成/)).toContainText('早间 AI');
});

test('a typed keyword counts without a tap on its button', async ({ page, server }) => {
  await openForm(page);
  await button(page, '高级配置').click();
  await page.getByRole('textbox', { name: '包含关键字' }).fill('手机');
  await generateButton(page).click();
  await server.control.waitFor(GENERATE_PATH);
  expect(configOf(server.control.received(GENERATE_PATH)[0]!)).toMatchObject({
    include_keywords: ['手机'],
  });
});

test('a tap on a card that failed to load shows an error, and opens the form after a retry', async ({
  page,
  server,
}) => {
  const ENTRY_PATH = '/api/tidewick/v1/custom_brief/entry';
  // The request at the start and the one after the first tap, each retried once.
  server.control.fail(ENTRY_PATH, { status: 500 }, 4);
  await page.goto('/');
  await server.control.waitFor(ENTRY_PATH, 2, 20_000);
  await button(page, /去配置/).click();
  await expect(page.getByText('加载失败，请重试')).toBeVisible();
  const release = server.control.hold(ENTRY_PATH);
  await button(page, /去配置/).click();
  await expect(button(page, /去配置/).getByRole('progressbar')).toBeVisible();
  release();
  await expect(generateButton(page)).toBeInViewport({ ratio: 1 });
});

test('a tap on groups that failed to load shows an error, and shows them after a retry', async ({
  page,
  server,
}) => {
  const byGroup = page.getByRole('radio', { name: '按分组' });
  // Three requests, each retried once: the prefetch, the form's, and the one after the tap.
  server.control.fail(GROUPS_PATH, { status: 500 }, 6);
  await page.goto('/');
  await server.control.waitFor(GROUPS_PATH, 2, 20_000);
  await button(page, /去配置/).click();
  await server.control.waitFor(GROUPS_PATH, 4, 20_000);
  await byGroup.click();
  await expect(page.getByText('加载失败，请重试')).toBeVisible();
  const release = server.control.hold(GROUPS_PATH);
  await byGroup.click();
  await expect(byGroup.getByRole('progressbar')).toBeVisible();
  release();
  await button(page, '全选').click();
  await button(page, '确定（2 个）').click();
  await expect(byGroup).toContainText('已选 2 个');
});

test('a deleted group and a channel that the user has left are neither offered nor selected', async ({
  page,
  client,
  server,
}) => {
  server.world.generationTime = 0;
  const { groups } = (await client.call('subscription_group/list')).data;
  const group_ids = groups.map((group: { group_id: string }) => group.group_id);
  const others = (await client.call('user_subscribe/list', { ungrouped: true })).data;
  const channel_ids = others.user_subscribes
    .slice(0, 3)
    .map((row: UserSubscribe) => row.subscription_channel?.channel_id);
  const sent = { scope: 2, group_ids, channel_ids, time_range: 3, depth: 1 };
  const { data } = await client.call('custom_brief/generate', { config: sent });
  await page.goto(`/custom-brief-detail?brief_id=${data.brief_id}`);
  await server.control.waitFor(GROUPS_PATH, 2, 20_000);
  await server.control.waitForIdle();
  await client.call('subscription_group/delete', { group_id: group_ids[0] });
  await client.call('user_subscribe/delete', { channel_ids: [channel_ids[1]] });
  await button(page, '重新生成').click();
  await expect(page.getByRole('radio', { name: '按分组' })).toContainText('已选 1 个');
  await button(page, '更多 ›').click();
  await expect(page.getByRole('checkbox')).toHaveCount(1);
  await button(page, '返回').click();
  await page.getByRole('radio', { name: '指定频道' }).click();
  await expect(page.getByRole('radio', { name: '指定频道' })).toContainText('已选 2 个');
});

test('the slider follows finger and mouse, and updates the estimate', async ({ page, server }) => {
  await openForm(page);
  const slider = page.getByRole('slider', { name: '时间' });
  // Positions can only be measured when the sheet has stopped moving.
  await slider.click({ trial: true });
  const { x, y, width } = (await slider.boundingBox())!;
  const right = x + width - 15;
  await touch(page, horizontalSwipe(x + width / 2, right, y + 16));
  await expect(slider).toHaveAttribute('aria-valuetext', '3 天');
  await expect
    .poll(() => configOf(server.control.received(ESTIMATE_PATH).at(-1)!).time_range)
    .toBe(3);
  await page.mouse.move(right, y + 16);
  await page.mouse.down();
  await page.mouse.move(x + 10, y + 16, { steps: 6 });
  await expect(slider).toHaveAttribute('aria-valuetext', '3 天');
  await page.mouse.up();
  await expect(slider).toHaveAttribute('aria-valuetext', '当日最新');
  await page.mouse.click(x + width / 2, y + 45);
  await expect(slider).toHaveAttribute('aria-valuetext', '24 小时内');
  // A vertical drag scrolls the form, even if it begins on the slider.
  const up = Array.from({ length: 11 }, (_, step): [number, number] => [right, y + 16 - 12 * step]);
  await touch(page, up);
  await expect(slider).toHaveAttribute('aria-valuetext', '24 小时内');
  await expect.poll(async () => (await slider.boundingBox())!.y).toBeLessThan(y - 50);
});

test('a failed request keeps the form, and the next try succeeds', async ({
  page,
  context,
  server,
}) => {
  server.world.generationTime = 1500;
  await openForm(page);
  server.control.fail(GENERATE_PATH, { code: 500, msg: '今天的次数已用完' });
  await generateButton(page).click();
  await expect(page.getByText('今天的次数已用完')).toBeVisible();
  await context.setOffline(true);
  await generateButton(page).click();
  await expect(page.getByText('生成失败，请稍后再试')).toBeVisible();
  await context.setOffline(false);

  // The form asks before it closes, for Escape and for back navigation.
  await page.keyboard.press('Escape');
  await button(page, '继续编辑').click();
  await page.goBack();
  await button(page, '继续编辑').click();
  await generateButton(page).click();
  await expect(page.getByText('正在生成…')).toBeInViewport();
  // The finished brief opens, even if the user has closed the progress sheet.
  await page.mouse.click(200, 60);
  await expect(page.getByText('正在生成…')).toBeHidden();

  server.control.fail(POLLING_PATH, { status: 500 }, 2);
  await expect(page).toHaveURL(/custom-brief-detail\?brief_id=\d+&source=drawer/);
});

test('a second request shows the brief that is already being generated, also after a reload', async ({
  page,
  client,
}) => {
  await openForm(page);
  await client.call('custom_brief/generate', { config: { scope: 1, time_range: 3, depth: 2 } });
  await generateButton(page).click();
  await expect(page.getByText('正在生成…')).toBeInViewport();
  await button(page, '好的').click();
  await page.reload();
  await button(page, /正在生成你的简报/).click();
  await expect(page.getByText('正在生成…')).toBeInViewport();
});

test('the form is hidden while the login is open, and is restored after it', async ({
  page,
  server,
}) => {
  await openForm(page);
  await page.getByRole('radio', { name: '深度解析' }).click();
  // Wait for the home tab's requests, so that none of them reports the ended login first.
  await server.control.waitForIdle();
  server.control.endLogins();
  await generateButton(page).click();
  await expect(generateButton(page)).toBeHidden();
  await logInByPassword(page);
  await expect(page.getByRole('radio', { name: '深度解析' })).toBeChecked();
  await generateButton(page).click();
  await expect(page.getByText('正在生成…')).toBeInViewport();
});

test('back navigation asks before it closes the form, every time', async ({ page }) => {
  await page.goto('/discover');
  await openForm(page);
  const question = page.getByText('确定关闭吗？');
  for (let round = 0; round < 2; round++) {
    await page.goBack();
    await expect(question).toBeVisible();
    await page.goBack();
    await expect(question).toBeHidden();
    await expect(generateButton(page)).toBeVisible();
  }
  await page.getByRole('radio', { name: '指定频道' }).click();
  await page.goBack();
  await expect(generateButton(page)).toBeVisible();
  await page.goBack();
  await button(page, '关闭').last().click();
  await expect(generateButton(page)).toBeHidden();
  await page.goBack();
  await expect(page).toHaveURL(/discover/);
});

test('conditions without results can be changed at once', async ({ page }) => {
  await openForm(page);
  await button(page, '高级配置').click();
  const include = page.getByRole('textbox', { name: '包含关键字' });
  await include.fill('不存在的词');
  await include.press('Enter');
  await generateButton(page).click();
  await button(page, '调整条件重新生成').click();
  await button(page, '高级配置').click();
  await button(page, '移除不存在的词').click();
  await generateButton(page).click();
  await expect(page.getByText('正在生成…')).toBeInViewport();
});

test.describe('a guest', () => {
  test.use({ reader: 'guest' });

  test("sees the account's groups in the form after the login", async ({ page }) => {
    await page.goto('/');
    await button(page, /去配置/).click();
    await logInByPassword(page);
    await button(page, /去配置/).click();
    await expect(page.getByRole('radio', { name: '按分组' })).toContainText('共 2 个分组');
  });
});
