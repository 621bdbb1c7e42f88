import type { Page } from '@playwright/test';

import { leaveApp, returnToApp } from './app-state';
import { button } from './button';
import { expect, test } from './fixtures';
import { doubleTap, scrollingEnds, touch, touchesEnabled, verticalSwipe } from './touch';

const TOPICS_PATH = '/api/tidewick/v1/topic/list';
const RECOMMEND_PATH = '/api/tidewick/v1/recommend';

const firstTopic = (page: Page) => page.getByText(/^聚合 \d+ 篇$/).first();
const recommendations = (page: Page) => page.getByText('为你推荐', { exact: true });
const openRecommendations = async (page: Page) => {
  await button(page, /查看更多/).click();
  await expect(recommendations(page)).toBeInViewport();
};

test('scrolling stops at the end of the page, and only the next drag turns it', async ({
  page,
  server,
}) => {
  const end = page.getByText('小芯还在持续为你聚合更多专题～');
  const drag = (from: number, to: number) => touch(page, verticalSwipe(from, to));
  await page.goto('/');
  await expect(firstTopic(page)).toBeVisible();
  expect(server.control.count(RECOMMEND_PATH)).toBe(0);

  await drag(700, 200);
  await page.mouse.move(200, 400);
  await expect(async () => {
    await page.mouse.wheel(0, 1500);
    // The next turn of the wheel would turn the page if this one has reached the end.
    await scrollingEnds(page);
    await expect(end).toBeInViewport({ timeout: 300 });
  }).toPass();
  await expect(button(page, '继续滑动或点击此处，查看更多推荐')).toBeVisible();
  await expect(recommendations(page)).not.toBeInViewport();

  await drag(600, 300);
  await expect(button(page, /查看更多/)).not.toBeInViewport();
  await drag(30, 400);
  await expect(recommendations(page)).not.toBeInViewport();
  await expect(end).toBeInViewport();
});

test('pulling refreshes the list, and shows an error when offline', async ({
  page,
  context,
  server,
}) => {
  await page.goto('/');
  await expect(firstTopic(page)).toBeVisible();
  const countBefore = server.control.count(TOPICS_PATH);
  await expect(async () => {
    await touch(page, verticalSwipe(200, 600));
    expect(server.control.count(TOPICS_PATH)).toBeGreaterThan(countBefore);
  }).toPass();

  await context.setOffline(true);
  // The indicator of the first refresh may still be closing.
  await expect(async () => {
    await touch(page, verticalSwipe(200, 600));
    await expect(page.getByText('网络不可用，请检查网络连接')).toBeVisible({ timeout: 1000 });
  }).toPass();
  await expect(firstTopic(page)).toBeVisible();
});

test('a pull ends although the element under the finger has been replaced', async ({
  page,
  server,
}) => {
  const release = server.control.hold(TOPICS_PATH);
  await page.goto('/');
  const title = page.getByText('历史简报');
  await expect(title).toBeVisible();
  await touchesEnabled(page);
  const { y } = (await title.boundingBox())!;
  const session = await page.context().newCDPSession(page);
  const send = (type: 'touchStart' | 'touchMove' | 'touchEnd', ...distances: number[]) =>
    session.send('Input.dispatchTouchEvent', {
      type,
      touchPoints: distances.map((distance) => ({ x: 200, y: y + 200 + distance })),
    });
  // The finger is on the skeleton of the topics.
  await send('touchStart', 0);
  for (const distance of [20, 60, 100]) await send('touchMove', distance);
  await expect.poll(async () => (await title.boundingBox())!.y).toBeGreaterThan(y + 40);
  release();
  await expect(firstTopic(page)).toBeVisible();
  await send('touchEnd');
  await expect.poll(async () => (await title.boundingBox())!.y).toBe(y);
});

test('the next start shows the cached topics while the server is slow, and an error if there are none', async ({
  page,
  server,
}) => {
  server.control.fail(TOPICS_PATH, { status: 500 }, 2);
  await page.goto('/');
  await button(page, '专题加载失败，点击重试').click();
  await expect(firstTopic(page)).toBeVisible();

  const release = server.control.hold(TOPICS_PATH);
  await page.reload();
  await expect(firstTopic(page)).toBeVisible();

  // A user who reaches the end of the cached list gets more topics when the response arrives.
  const rows = page.getByText(/^聚合 \d+ 篇$/);
  const cachedCount = await rows.count();
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 5000);
  await page.waitForTimeout(500);
  await touch(page, verticalSwipe(600, 200));
  await expect(button(page, '点此查看更多内容推荐')).toBeInViewport();
  release();
  await expect.poll(() => rows.count()).toBeGreaterThan(cachedCount);
});

test('the list of topics can’t be swiped past its end while more topics are loading', async ({
  page,
  server,
}) => {
  const swipe = () => touch(page, verticalSwipe(600, 200));
  const end = page.getByText('小芯还在持续为你聚合更多专题～');
  await page.goto('/');
  await expect(firstTopic(page)).toBeVisible();
  await server.control.waitForIdle();
  const rows = page.getByText(/^聚合 \d+ 篇$/);
  const first = await rows.count();
  const release = server.control.hold(TOPICS_PATH);
  await page.mouse.move(200, 400);
  await page.mouse.wheel(0, 5000);
  await page.waitForTimeout(500);
  for (let time = 0; time < 2; time++) {
    await swipe();
    await page.waitForTimeout(600);
    await expect(recommendations(page)).not.toBeInViewport();
    await expect(button(page, '点此查看更多内容推荐')).toBeInViewport();
  }
  release();
  await expect.poll(() => rows.count()).toBeGreaterThan(first);

  await expect(async () => {
    await page.mouse.wheel(0, 5000);
    await expect(end).toBeInViewport({ timeout: 300 });
  }).toPass();
  await expect(button(page, '继续滑动或点击此处，查看更多推荐')).toBeVisible();
  await swipe();
  await expect(recommendations(page)).toBeInViewport();
});

test('the selected page stays after a double tap and after a resize', async ({ page }) => {
  await page.goto('/');
  await expect(firstTopic(page)).toBeVisible();
  const { x, y } = (await button(page, /查看更多/).boundingBox())!;
  await doubleTap(page, x + 100, y + 20);
  await page.setViewportSize({ width: 400, height: 700 });
  // Screen readers, and so `getByRole`, find only the visible page.
  await expect(page.getByRole('heading', { name: '为你推荐' })).toBeInViewport();
  await expect(page).toHaveURL(/\/$/);

  // The page is still the same after a visit to another screen.
  await button(page, '搜索').click();
  await expect(page).toHaveURL(/search/);
  await page.goBack();
  await expect(page.getByRole('heading', { name: '为你推荐' })).toBeInViewport();
});

test('after half an hour in the background, the first page is shown and refetched', async ({
  page,
  server,
}) => {
  await page.clock.install();
  await page.goto('/');
  await expect(firstTopic(page)).toBeVisible();
  await openRecommendations(page);
  const countBefore = server.control.count(TOPICS_PATH);
  await button(page, '搜索').click();
  await expect(page).toHaveURL(/search/);
  await page.clock.fastForward('45:00');
  await page.goBack();
  await expect(recommendations(page)).toBeInViewport();
  await page.clock.runFor(1000);
  await expect(recommendations(page)).toBeInViewport();
  expect(server.control.count(TOPICS_PATH)).toBe(countBefore);

  await leaveApp(page);
  await page.clock.fastForward('30:00');
  await returnToApp(page);
  await expect(recommendations(page)).not.toBeInViewport();
  await expect.poll(() => server.control.count(TOPICS_PATH)).toBeGreaterThan(countBefore);
});

test.describe('a logged-in user', () => {
  test.use({ reader: 'member' });

  test('removes a topic from the list without a refetch', async ({ page, server }) => {
    await page.goto('/');
    await firstTopic(page).hover();
    const row = page
      .getByRole('link')
      .filter({ has: firstTopic(page) })
      .first();
    const text = await row.innerText();
    server.control.hold(TOPICS_PATH);
    await row.click({ delay: 700 });
    await button(page, '移出我的专题').click();
    await expect(page.getByText('移出成功')).toBeVisible();
    expect(await row.innerText()).not.toBe(text);
  });

  test('saves, shares, hides and listens to cards', async ({ page, server }) => {
    const firstCardTitle = async () => {
      const { feed_list } = (
        await (
          await page.waitForResponse((response) => response.url().includes(RECOMMEND_PATH))
        ).json()
      ).data;
      const { translated_title, title } = feed_list[0].article;
      return (translated_title || title) as string;
    };
    const first = firstCardTitle();
    await page.goto('/');
    await openRecommendations(page);
    // Not an exact match, because a translated title follows a tag with its original language.
    const title = page.getByText(await first);
    await expect(title).toBeInViewport();

    await button(page, '收藏').first().click();
    await button(page, '分享').first().click();
    await expect(page.getByText('分享至')).toBeInViewport();
    await page.evaluate(() => {
      navigator.clipboard.writeText = () => Promise.reject(new Error('refused'));
      document.execCommand = () => false;
    });
    await button(page, '复制链接').click();
    await expect(page.getByText('复制失败')).toBeVisible();
    await page.keyboard.press('Escape');

    await button(page, '更多').first().click();
    await page.getByRole('checkbox', { name: '疑似广告' }).click();
    await button(page, '确定').click();
    await expect(title).toHaveCount(0);
    await button(page, '回到首页顶部').click();
    await expect(recommendations(page)).not.toBeInViewport();
    await openRecommendations(page);
    await expect(button(page, '更多').first()).toBeInViewport();
    await expect(title).toHaveCount(0);

    await button(page, '听推荐').click();
    await expect(page).toHaveURL(/player/);
    await server.control.waitFor('/api/tidewick/v1/voice/save_list');
  });
});
