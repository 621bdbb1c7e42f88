import type { Page } from '@playwright/test';

import { TidewickDailyGenerateStatus as Status } from '../src/services/api/types/daily';

import { expect, test } from './fixtures';
import { verticalSwipe, horizontalSwipe, touch } from './touch';

const HOME = '/';
const API = '/api/tidewick/v1/tidewick_daily';
const DAY = 86_400_000;

test.use({ reader: 'member' });

const day = (page: Page, ago: number) => {
  const date = new Date(Date.now() - ago * DAY);
  const [month, number] = new Intl.DateTimeFormat('en', {
    timeZone: 'Asia/Shanghai',
    month: 'numeric',
    day: 'numeric',
  })
    .format(date)
    .split('/');
  return page.getByRole('button', { name: new RegExp(`^${month}月${number}日 周.，`) });
};

const firstText = (page: Page, text: string | RegExp) => page.getByText(text).first();

/**
 * Checks that a day is selected in the strip and centred in the carousel. Today's card has number
 * 13.
 */
async function expectChosen(page: Page, ago: number, cardNumber = 13 - ago) {
  await expect(day(page, ago)).toHaveAttribute('aria-selected', 'true');
  await expect(day(page, ago)).toBeInViewport({ ratio: 0.9 });
  const card = page.getByTestId(`daily-card-${cardNumber}`);
  const offCentre = () =>
    card.evaluate((element) => {
      const { left, right } = element.getBoundingClientRect();
      return Math.abs((left + right - window.innerWidth) / 2);
    });
  await expect.poll(offCentre).toBeLessThan(3);
}

const swipe = (page: Page, direction: 'back' | 'forward') =>
  touch(page, direction === 'back' ? horizontalSwipe(60, 340, 240) : horizontalSwipe(340, 60, 240));

test('carousel and strip stay in sync after swipes, taps and a resize', async ({ page }) => {
  await page.goto(HOME);
  await expectChosen(page, 0);
  for (const direction of ['back', 'back', 'forward', 'back', 'back'] as const)
    await swipe(page, direction);
  await expectChosen(page, 3);

  // A swipe during the scroll animation may select any day, but that day must be visible.
  await day(page, 12).click();
  await swipe(page, 'forward');
  await page.waitForTimeout(1000);
  await expect(page.locator('button[aria-selected=true]')).toBeInViewport();
  await day(page, 7).click();
  await expectChosen(page, 7);
  await page.setViewportSize({ width: 360, height: 740 });
  await expectChosen(page, 7);
  await page.setViewportSize({ width: 900, height: 740 });
  await expectChosen(page, 7);

  await page.setViewportSize({ width: 400, height: 860 });
  await day(page, 13).click();
  await day(page, 8).click();
  await expectChosen(page, 8);
});

test('is switched on, generated in the background, read and marked as read', async ({
  page,
  server,
  client,
}) => {
  const [reader] = [...server.world.readers.values()];
  reader!.milestones.delete(4);
  reader!.dailies.clear();
  server.world.generationTime = 12_000;
  await page.goto(HOME);
  await page.getByText('立即开启').click();

  server.control.fail('*/op_status/report', { code: 500001, msg: '服务繁忙' });
  await page.getByRole('button', { name: '开启日报' }).click();
  await expect(page.getByText('开启失败，请稍后重试')).toBeVisible();
  const release = server.control.hold(`${API}/list`);
  await page.getByRole('button', { name: '开启日报' }).click();
  await page.getByText('正在生成专属日报').waitFor();
  await page.getByRole('button', { name: '知道了' }).click();
  await expect(firstText(page, '点击立即生成')).toBeVisible();
  release();

  await expect(firstText(page, /正在总结/)).toBeVisible();
  await expect(page).toHaveURL(HOME);
  await page.reload();
  await expect(firstText(page, /正在总结/)).toBeVisible();
  const card = page.getByRole('button', { name: /点击查看/ });
  await card.click({ timeout: 20_000 });
  await expect(page.getByText('内容由AI生成，请注意甄别')).toBeAttached();
  expect(server.control.count(`${API}/cal`)).toBe(1);

  await page.getByRole('button', { name: '返回' }).last().click();
  await expect(page.getByRole('button', { name: /再去看看/ })).toBeVisible();
  await expect(day(page, 0)).toHaveAccessibleName(/已读/);
  const { data } = await client.call('tidewick_daily/list');
  const [{ has_read, generate_status = Status.Completed }] = data.daily_list;
  expect([has_read, generate_status]).toEqual([true, Status.Completed]);
});

test('a double tap generates a missing day once, and a failure can be retried', async ({
  page,
  server,
}) => {
  server.world.generationTime = 0;
  await page.goto(HOME);
  await day(page, 6).click();
  await expectChosen(page, 6);
  const generate = page.getByTestId('daily-card-7').getByText('点击立即生成');

  server.control.fail(`${API}/cal`, { code: 500001, msg: '小芯累了' });
  await generate.click();
  await expect(page.getByText('小芯累了')).toBeVisible();

  const release = server.control.hold(`${API}/cal`);
  await generate.dblclick();
  await expect(page.getByTestId('daily-card-7').getByText(/正在总结/)).toBeVisible();
  release();
  await expect(page.getByTestId('daily-card-7').getByText('点击查看')).toBeVisible();
  expect(server.control.count(`${API}/cal`)).toBe(2);
});

test('a list that fails to load shows an error at first, and keeps loaded data later', async ({
  page,
  server,
}) => {
  server.control.fail(`${API}/list`, { status: 500 }, 2);
  await page.goto(HOME);
  await page.getByText('加载失败，点击重试').click();
  await expectChosen(page, 0);
  server.control.fail(`${API}/list`, { status: 500 }, 2);
  const before = server.control.count(`${API}/list`);
  await touch(page, verticalSwipe(120, 420));
  await server.control.waitFor(`${API}/list`, before + 2);
  await page.waitForTimeout(500);
  await expectChosen(page, 0);
});

test('audio opens the player, and shows an error if there is no file', async ({ page, server }) => {
  await page.goto(HOME);
  const play = page
    .getByTestId('daily-card-13')
    .getByRole('button', { name: '播放日报', exact: true });
  server.control.fail(`${API}/get_voice_info`, { code: 0 });
  await play.click();
  await expect(page.getByText('播放失败，请稍后重试')).toBeVisible();
  await expect(page).toHaveURL(/^[^?]*:\d+\/$/);
  await play.click();
  await expect(page).toHaveURL(/player/);
  await expect(page.getByText(/^\d\d\/\d\d专属日报$/)).toBeVisible();
});

test.describe('a briefing', () => {
  const open = async (page: Page, id: string) => page.goto(`/daily-detail?daily_id=${id}`);
  const end = (page: Page) => page.getByText('内容由AI生成，请注意甄别');

  test('opens its articles, also twice, and can be shared', async ({ page, client }) => {
    const { data } = await client.call('tidewick_daily/list');
    const { daily_id, blocks } = data.daily_list[0];
    const entry = blocks[2].contents[0].entry_list[0];
    await page.goto(`/daily-detail?dailyId=${daily_id}&entry_id=${entry.entry_id}`);
    const theme = page.getByRole('heading', { name: blocks[2].theme });
    await expect.poll(async () => (await theme.boundingBox())?.y).toBeLessThan(140);

    for (let round = 0; round < 2; round++) {
      await page.getByRole('link', { name: '查看文章' }).nth(round).dblclick();
      await expect(page).toHaveURL(/article-detail.*source=12/);
      await page.goBack();
      await expect(end(page)).toBeAttached();
    }
    await page.getByRole('button', { name: '分享' }).last().click();
    await expect(page.getByText('复制链接')).toBeVisible();
  });

  test('that fails to load can be retried, and then shows the newest one', async ({
    page,
    server,
  }) => {
    await page.goto(HOME);
    server.control.fail(`${API}/cal`, { status: 500 });
    await open(page, 'unknown');
    await page.getByRole('button', { name: '加载失败，请重试' }).click();
    await expect(end(page)).toBeAttached();
    await expect(page).not.toHaveURL(/unknown/);
    await page.goBack();
    await expect(page).toHaveURL(/^[^?]*:\d+\/$/);
  });

  test('says so while its audio is being generated', async ({ page, server, client }) => {
    const { data } = await client.call('tidewick_daily/list');
    await open(page, data.daily_list[0].daily_id);
    server.world.readers.forEach(({ dailies }) =>
      dailies.forEach((job) => (job.record = { ...job.record, voice_play_address: '' })),
    );
    await page.getByRole('button', { name: '播放日报' }).click();
    await page.getByRole('button', { name: '我知道了' }).click();
    await expect(end(page)).toBeAttached();
  });
});

test('a new day appears with the first refresh, and ends the pending state of the old one', async ({
  page,
  server,
}) => {
  server.world.generationTime = 3_600_000;
  server.world.readers.forEach(({ dailies }) => dailies.clear());
  await page.clock.install({ time: Date.now() });
  await page.goto(HOME);
  await page.getByTestId('daily-card-13').getByText('点击立即生成').click();
  await expect(page.getByTestId('daily-card-13').getByText(/正在总结/)).toBeVisible();

  await page.clock.fastForward(DAY);
  await expectChosen(page, 0);
  await touch(page, verticalSwipe(150, 450));
  await page.clock.runFor(1000);
  await expectChosen(page, -1, 13);
  await expect(page.getByTestId('daily-card-13').getByText('点击立即生成')).toBeVisible();
  await expect(page.getByTestId('daily-card-12').getByText(/正在总结/)).toBeAttached();
});

test('a new user is notified once that the first briefing is ready', async ({ page, server }) => {
  server.world.generationTime = 0;
  const notice = page.getByText(/专属日报，5分钟即可读完/);
  await page.goto(HOME);
  await expectChosen(page, 0);
  await page.evaluate(() =>
    localStorage.setItem('tidewick_daily_report_notification_pending', String(Date.now())),
  );
  server.control.fail(`${API}/polling`, { status: 500 }, 2);
  await page.reload();
  await expect(notice).toBeVisible({ timeout: 15_000 });
  await page.getByRole('button', { name: '立即阅读' }).dblclick();
  await expect(page).toHaveURL(/daily-detail/);
  await expect(page.getByText('内容由AI生成，请注意甄别')).toBeAttached();

  const countBefore = server.control.count(`${API}/polling`);
  await page.goto(HOME);
  await expectChosen(page, 0);
  await page.waitForTimeout(1500);
  await expect(notice).toBeHidden();
  expect(server.control.count(`${API}/polling`) - countBefore).toBeLessThanOrEqual(1);
});

test('the first briefing replaces the dialog that waits for it', async ({ page, server }) => {
  const [reader] = [...server.world.readers.values()];
  reader!.milestones.delete(4);
  reader!.dailies.clear();
  server.world.generationTime = 6000;
  await page.goto(HOME);
  await page.evaluate(() =>
    localStorage.setItem('tidewick_daily_report_notification_pending', String(Date.now())),
  );
  await page.reload();
  await page.getByText('立即开启').click();
  await page.getByRole('button', { name: '开启日报' }).click();
  const waiting = page.getByText('正在生成专属日报');
  await waiting.waitFor();
  await page.getByRole('button', { name: '立即阅读' }).click({ timeout: 20_000 });
  await expect(page).toHaveURL(/daily-detail/);
  await expect(page.getByText('内容由AI生成，请注意甄别')).toBeAttached();
  await expect(waiting).toBeHidden();
  await page.goBack();
  await expect(page).toHaveURL(/enable-daily/);
  await expect(waiting).toBeHidden();
});
