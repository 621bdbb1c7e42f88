import type { Page } from '@playwright/test';

import { expect, test } from './fixtures';

test.use({ reader: 'member' });

/** The names of all links in the browser's accessibility tree, which screen readers use. */
async function linksOf(page: Page): Promise<string[]> {
  const session = await page.context().newCDPSession(page);
  const { nodes } = await session.send('Accessibility.getFullAXTree');
  await session.detach();
  return nodes
    .filter(({ ignored, role }) => !ignored && role?.value === 'link')
    .map(({ name }) => String(name?.value));
}

test('a toast is announced by a live region that exists before it', async ({ page }) => {
  await page.goto('/settings');
  const region = page.getByRole('status').last();
  await region.evaluate((element) => element.setAttribute('data-before', ''));
  await page.getByText('清除缓存').click();
  await page.getByRole('button', { name: /^(确定|确认|清除)$/ }).click();
  await expect(page.locator('[role=status][data-before]')).toHaveText('缓存已清除');
});

test('the arrow keys turn a stack, and only its top card is accessible', async ({
  page,
  client,
}) => {
  const { data } = await client.call('feed/subscription', { channel_ids: ['all'], limit: 3 });
  const titles = (data.feed_list as { title: string; translated_title?: string }[]).map(
    ({ title, translated_title }) => translated_title || title,
  );
  await page.addInitScript(() => localStorage.setItem('subscribe_view_style', 'large'));
  await page.goto('/subscribe');
  const shown = async () => {
    const links = await linksOf(page);
    return titles.filter((title) => links.some((name) => name.includes(title)));
  };
  await expect.poll(shown).toEqual([titles[0]]);
  await page.getByRole('group', { name: '卡片' }).focus();
  await page.keyboard.press('ArrowDown');
  await expect.poll(shown).toEqual([titles[1]]);
  await page.keyboard.press('ArrowDown');
  await expect.poll(shown).toEqual([titles[2]]);
  await page.keyboard.press('ArrowUp');
  await expect.poll(shown).toEqual([titles[1]]);
});

test('the arrow keys change the playback position', async ({ page }) => {
  await page.goto('/subscribe');
  await page.getByRole('button', { name: '播放', exact: true }).first().click();
  const bar = page.getByRole('slider', { name: '播放进度' });
  await expect(bar).toBeEnabled();
  await page.getByRole('button', { name: '暂停' }).click();
  const before = Number(await bar.getAttribute('aria-valuenow'));
  await bar.focus();
  await page.keyboard.press('ArrowRight');
  await expect(bar).toHaveAttribute('aria-valuenow', String(before + 10));
});

test('an article in a feed is a link with its read state', async ({ page }) => {
  await page.addInitScript(() => localStorage.setItem('subscribe_view_style', 'list'));
  await page.goto('/subscribe');
  const read = page.getByRole('link', { name: /已读/ });
  const rows = page.getByRole('link').filter({ has: page.getByRole('button', { name: '分享' }) });
  await expect(rows.first()).toBeVisible();
  const before = await read.count();
  const unread = rows.filter({ hasNot: page.getByLabel(/已读/) }).first();
  await unread.click({ position: { x: 60, y: 30 } });
  await expect(page).not.toHaveURL(/subscribe/);
  await page.goBack();
  await expect(read).toHaveCount(before + 1);
});
