import type { Page } from '@playwright/test';

import type { SubscriptionChannel } from '../src/services/api/types/channels';
import type { UserSubscribe } from '../src/services/api/types/subscriptions';

import { expect, test } from './fixtures';
import { logInByPassword } from './log-in';

test.use({ reader: 'member' });

const API = '/api/tidewick/v1';
const SAVE_PATH = `${API}/subscription_channel/upsert`;
const UPLOAD_PATH = `${API}/utils/file/upload`;
const NEXT = '下一步，预览效果';

/** Finds elements by their name on the visible screen, not on the screens beneath it. */
const visibleOn = (page: Page) => ({
  button: (name: string) =>
    page.getByRole('button', { name, exact: true }).filter({ visible: true }),
  field: (name: string) => page.getByLabel(name, { exact: true }).filter({ visible: true }),
});

test('a pasted link becomes a subscription, and an invalid one shows the reason', async ({
  page,
  server,
  client,
}) => {
  const { control } = server;
  const linkField = page.getByLabel('在此粘贴链接');
  const submit = async (text: string) => {
    await linkField.fill(text);
    await linkField.press('Enter');
  };
  await page.goto('/create-channel');
  await submit('news.example/feed');
  await expect(page.getByText('没找到想找的信源')).toBeVisible();
  expect(control.count(`${API}/search`)).toBe(0);
  await submit('https://not-rss.example/');
  await expect(page.getByText('这不是有效的 RSS 链接，换一个试试吧')).toBeVisible();
  await page.route(`**${API}/search`, (route) => route.abort(), { times: 1 });
  await submit('https://tide-letters.example/feed');
  await page.getByRole('alertdialog', { name: '搜索失败' }).getByRole('button').click();
  await linkField.press('Enter');
  await expect(page.getByText('tide-letters.example', { exact: true })).toBeVisible();

  const release = control.hold(`${API}/user_subscribe/upsert`);
  await page.getByRole('button', { name: /^订阅/ }).dblclick();
  release();
  await expect(page.getByRole('button', { name: /^已订阅/ })).toBeVisible();
  expect(control.count(`${API}/user_subscribe/upsert`)).toBe(1);
  const { data } = await client.call('user_subscribe/list', {});
  const names = data.user_subscribes.map((row: UserSubscribe) => row.subscription_channel?.name);
  expect(names).toContain('tide-letters.example');

  // A late response for one link's channel must not change the next link's.
  const releaseLate = control.hold(`${API}/user_subscribe/upsert`);
  await submit('https://slow-tide.example/feed');
  await page.getByRole('button', { name: '订阅slow-tide.example' }).click();
  await submit('https://next-tide.example/feed');
  const next = page.getByRole('button', { name: '订阅next-tide.example', exact: true });
  await expect(next).toBeVisible();
  releaseLate();
  await expect(page.getByText('订阅成功')).toBeVisible();
  await expect(next).toBeVisible();
});

test('a search for sources continues after the login that it opened is closed', async ({
  page,
  server,
}) => {
  await page.goto('/add-source');
  const searchField = page.getByLabel('搜索或者添加新的信源');
  await searchField.fill('茶话会');
  server.control.fail(`${API}/info_source/search`, { code: 998 });
  await searchField.press('Enter');
  await expect(page.getByText('登录后，体验完整功能')).toBeVisible();
  await expect(page.getByText('正在忙碌')).toHaveCount(0);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('checkbox').first()).toBeVisible();
  await expect(searchField).toHaveValue('茶话会');
});

test.describe('a guest', () => {
  test.use({ reader: 'guest' });

  test('can log in if the server refuses a search for sources, once for each try', async ({
    page,
    server,
  }) => {
    const login = page.getByText('登录后，体验完整功能');
    server.control.fail(`${API}/info_source/search`, { code: 998 }, Infinity);
    await page.goto('/add-source');
    for (let turn = 0; turn < 2; turn++) {
      await expect(login).toBeVisible();
      await page.keyboard.press('Escape');
      await expect(page.getByText('加载失败，请重试')).toBeVisible();
      await page.waitForTimeout(500);
      await expect(login).toBeHidden();
      await page.getByRole('button', { name: '重试' }).click();
    }
    await expect(login).toBeVisible();
    server.control.reset();
    await logInByPassword(page);
    await expect(page.getByRole('checkbox').first()).toBeVisible();
  });
});

test('a channel draft survives a reload, is previewed and confirmed', async ({
  page,
  server,
  client,
}) => {
  const { control } = server;
  const { button, field } = visibleOn(page);
  await page.goto('/create-channel');
  await page.getByRole('tab', { name: '高级创建' }).click();
  await expect(button(NEXT)).toBeDisabled();

  await button('添加信源').click();
  for (const index of [0, 1, 2]) await page.getByRole('checkbox').nth(index).click();
  await page.getByRole('tab', { name: '网站' }).click();
  for (const index of [0, 1]) await page.getByRole('checkbox').nth(index).click();
  await button('添加(5)').click();
  await expect(field('频道名称')).toHaveValue(/等 5 个信源$/);
  await expect(button(NEXT)).toBeEnabled();
  await field('频道名称').fill('清晨五点半的海边阅读时间👨‍👩‍👧');
  await expect(field('频道名称')).toHaveValue('清晨五点半的海边阅读时间');

  await page.getByRole('switch').click();
  await button('添加筛选条件').click();
  await field('关键词').fill('的');
  await page.getByRole('radio', { name: '文章正文' }).click();
  await button('保存').click();
  await expect(page.getByText('文章正文 包含 "的"')).toBeVisible();

  await button('频道头像').click();
  await page.getByRole('radio', { name: '颜色3' }).click();
  await field('头像文字').fill('潮汐早报');
  control.fail(UPLOAD_PATH, { code: 500001 });
  await button('保存').click();
  await page.getByRole('alertdialog', { name: '上传失败' }).getByRole('button').click();
  await button('保存').dblclick();
  await expect(button(NEXT)).toBeVisible();
  expect(control.count(UPLOAD_PATH)).toBe(2);

  await expect(page).toHaveURL(/create-channel$/);
  await page.reload();
  await page.getByRole('tab', { name: '高级创建' }).click();
  await expect(field('频道名称')).toHaveValue('清晨五点半的海边阅读时间');
  await field('频道描述').fill('这里有外挂');
  await button(NEXT).click();
  await page.getByRole('alertdialog', { name: '提示' }).getByRole('button').click();
  await field('频道描述').fill('慢慢读');
  const saved = control.count(SAVE_PATH);
  const release = control.hold(SAVE_PATH);
  await button(NEXT).dblclick();
  release();
  await expect(page.getByText('清晨五点半的海边阅读时间').filter({ visible: true })).toBeVisible();
  expect(control.count(SAVE_PATH)).toBe(saved + 1);

  await button('返回').dblclick();
  await field('频道名称').fill('海边阅读');
  await button(NEXT).click();
  await expect(page.getByText('海边阅读').filter({ visible: true })).toBeVisible();
  control.fail(SAVE_PATH, { code: 500001 });
  await button('完成').click();
  await page.getByRole('alertdialog', { name: '错误' }).getByRole('button').click();
  await page.reload();
  await button('完成').dblclick();
  await expect(page.getByText('频道创建成功，已自动订阅')).toBeVisible();
  await expect(page).toHaveURL(/channel-detail.*from_create=1/);

  const { data } = await client.call('subscription_channel/search', { query_self_created: true });
  const [channel, ...others] = (data.channels as SubscriptionChannel[]).filter(({ name }) =>
    name?.includes('海边'),
  );
  expect(others).toEqual([]);
  expect(channel).toMatchObject({ name: '海边阅读', description: '慢慢读', has_subscribed: true });
  expect(channel?.info_sources).toHaveLength(5);
  expect(JSON.parse(channel?.condition_groups ?? '')).toMatchObject([
    { conditions: [{ field: 'content', operator: 'include', value: '的' }] },
  ]);
  const picture = await page.request.get(
    channel?.surface_url?.replace(/^https?:\/\/[^/]+/, server.url) ?? '',
  );
  expect(picture.headers()['content-type']).toBe('image/png');
  expect((await picture.body()).length).toBeGreaterThan(1500);
});

test('back navigation from a new channel returns to where its creation began', async ({ page }) => {
  const { button } = visibleOn(page);
  await page.goto('/discover');
  await button('创建频道').click();
  await page.getByRole('tab', { name: '高级创建' }).click();
  await button('添加信源').click();
  await page.getByRole('checkbox').first().click();
  await button('添加(1)').click();
  await button(NEXT).click();
  await button('继续创建频道').click();
  await button('完成').click();
  await expect(page).toHaveURL(/channel-detail/);
  await expect(button('频道设置')).toBeVisible();
  await page.goBack();
  await expect(page).toHaveURL(/discover$/);
});

test('a slow second tap on the back button of a screen above doesn’t discard a new channel', async ({
  page,
}) => {
  const { button } = visibleOn(page);
  await page.goto('/create-channel');
  await page.getByRole('tab', { name: '高级创建' }).click();
  await button('添加信源').click();
  // In the page, because a busy machine would stretch the time between two clicks by Playwright.
  await button('返回').evaluate(async (back) => {
    const { x, y } = back.getBoundingClientRect();
    for (const pause of [400, 700]) {
      const target = document.elementFromPoint(x + 10, y + 10);
      target?.dispatchEvent(new MouseEvent('click', { bubbles: true }));
      await new Promise((resolve) => setTimeout(resolve, pause));
    }
  });
  await expect(page).toHaveURL(/create-channel$/);
  await button('返回').click();
  await expect(page).not.toHaveURL(/create-channel$/);
});

test('a channel confirmed after leaving its preview empties the form, which then keeps new input', async ({
  page,
  server,
}) => {
  const { button } = visibleOn(page);
  const addSource = async (index: number) => {
    await button('添加信源').click();
    await page.getByRole('checkbox').nth(index).click();
    await button('添加(1)').click();
  };
  const removals = page.getByRole('button', { name: /^移除/ });
  await page.goto('/create-channel');
  await page.getByRole('tab', { name: '高级创建' }).click();
  await addSource(0);
  await button(NEXT).click();
  await button('继续创建频道').click();
  await expect(button('完成')).toBeEnabled();
  const release = server.control.hold(SAVE_PATH);
  await button('完成').click();
  await button('返回').click();
  release();
  await expect(removals).toHaveCount(0);
  await addSource(1);
  await expect(removals).toHaveCount(1);
});

test('a stored channel that loads after its editor has closed doesn’t change a new draft', async ({
  page,
  server,
}) => {
  const { button, field } = visibleOn(page);
  await page.goto('/my-subscriptions?tab=created');
  await page.getByText('AI 晨读').click();
  await expect(button('频道设置')).toBeVisible();
  const release = server.control.hold(`${API}/subscription_channel/get`);
  await button('频道设置').click();
  await expect(page.getByText('编辑频道')).toBeVisible();
  await button('返回').click();
  await expect(button('频道设置')).toBeVisible();
  await button('返回').click();
  await button('创建频道').click();
  await page.getByRole('tab', { name: '高级创建' }).click();
  await field('频道名称').fill('海边');
  const response = page.waitForResponse(`**${API}/subscription_channel/get`);
  release();
  await response;
  await field('频道描述').fill('慢慢读');
  await expect(field('频道名称')).toHaveValue('海边');
});

test('unsaved edits persist, and change neither another channel nor other settings', async ({
  page,
  context,
  server,
  client,
}) => {
  const { control } = server;
  const { button, field } = visibleOn(page);
  const list = { query_self_created: true };
  const { data } = await client.call('subscription_channel/search', list);
  const [first, second]: SubscriptionChannel[] = data.channels;
  const read = async (channel_id?: string): Promise<SubscriptionChannel> =>
    (await client.call('subscription_channel/get', { channel_id })).data.subscription_channel;

  control.fail(`${API}/subscription_channel/get`, { code: 500001 }, 2);
  await page.goto(`/edit-channel?channelId=${second?.channel_id}`);
  await expect(page.getByText('加载失败，点击重试')).toHaveCount(0);
  await page.getByRole('alertdialog', { name: '错误' }).getByRole('button').click();
  await expect(button(NEXT)).toBeHidden();

  await page.goto(`/channel-detail?channel_id=${first?.channel_id}`);
  await button('频道设置').click();
  await expect(field('频道名称')).toHaveValue(first?.name ?? '');
  await field('频道名称').fill('改了一半');
  // A save whose screen has closed must not open the preview.
  const release = control.hold(SAVE_PATH);
  await button(NEXT).click();
  await expect.poll(() => control.count(SAVE_PATH)).toBe(1);
  await button('返回').click();
  release();
  await expect(button('频道设置')).toBeVisible();
  await button('频道设置').click();
  await expect(field('频道名称')).toHaveValue('改了一半');
  await expect(page.getByText('预览频道')).toBeHidden();

  await page.goto('/create-channel');
  await page.getByRole('tab', { name: '高级创建' }).click();
  await expect(field('频道名称')).toHaveValue('');

  await page.goto(`/channel-detail?channel_id=${first?.channel_id}`);
  await button('频道设置').click();
  await expect(field('频道名称')).toHaveValue(first?.name ?? '');
  await field('频道名称').fill('新的名字');
  // The form doesn't know about this change, and must not overwrite it.
  const settings = { channel_id: first?.channel_id, is_attention: true, subscribe_status: 2 };
  await client.call('user_subscribe/upsert', settings);
  await button(NEXT).click();
  await expect(button('完成')).toBeEnabled();

  const other = await context.newPage();
  await other.goto(page.url());
  const saved = control.count(SAVE_PATH);
  await visibleOn(other).button('完成').click();
  await expect(other.getByText('编辑内容已失效，请返回重新编辑')).toBeVisible();
  expect(control.count(SAVE_PATH)).toBe(saved);
  await other.close();

  await button('完成').click();
  await expect(page.getByText('修改完成')).toBeVisible();
  await expect(page).toHaveURL(/channel-detail/);
  await expect(page.getByText('新的名字').filter({ visible: true }).first()).toBeVisible();
  const changed = await read(first?.channel_id);
  expect(changed).toMatchObject({
    ...settings,
    name: '新的名字',
    condition_groups: first?.condition_groups,
  });
  expect(changed.info_sources).toHaveLength(first?.info_sources?.length ?? 0);
  expect(await read(second?.channel_id)).toMatchObject({ name: second?.name });
});

test('sources can become a group, and private subscriptions stay private', async ({
  page,
  server,
  client,
}) => {
  const { control } = server;
  const { button } = visibleOn(page);
  const GROUP_PATH = `${API}/subscription_group/upsert`;
  await page.goto('/create-channel');
  await page.getByRole('tab', { name: '高级创建' }).click();
  await button('添加信源').click();
  for (const index of [0, 1]) await page.getByRole('checkbox').nth(index).click();
  const name = await page.getByRole('checkbox').first().getAttribute('aria-label');
  await button('添加(2)').click();
  const { data } = await client.call('subscription_channel/search', { keyword: name });
  const { channel_id }: SubscriptionChannel = data.channels[0];
  await client.call('user_subscribe/upsert', { channel_id, subscribe_status: 2 });

  await button(NEXT).click();
  await button('改为创建分组').click();
  await expect(page.getByText(name ?? '', { exact: true }).filter({ visible: true })).toBeVisible();
  await button('返回').click();
  await button(NEXT).click();
  await button('改为创建分组').click();
  control.fail(GROUP_PATH, { code: 500001 });
  await button('完成创建').click();
  await page.getByRole('alertdialog', { name: '错误' }).getByRole('button').click();
  await button('完成创建').dblclick();
  await expect(page.getByText('分组创建成功')).toBeVisible();
  expect(control.count(GROUP_PATH)).toBe(2);
  await expect(page).not.toHaveURL(/create/);

  const { groups } = (await client.call('subscription_group/list')).data;
  const group = groups.find((candidate: { name: string }) =>
    candidate.name.endsWith('等 2 个信源'),
  );
  const channels: SubscriptionChannel[] = group.channels;
  expect(channels.every((channel) => channel.has_subscribed)).toBe(true);
  expect(channels.find((channel) => channel.channel_id === channel_id)).toMatchObject({
    subscribe_status: 2,
  });
});
