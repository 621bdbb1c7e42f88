import type { Page } from '@playwright/test';

import { button } from './button';
import { expect, test } from './fixtures';
import { verticalSwipe, horizontalSwipe, touch } from './touch';

test.use({ reader: 'member' });

const GET_PATH = '/api/tidewick/v1/custom_brief/get';
const POLLING_PATH = '/api/tidewick/v1/custom_brief/polling';
const DEEP = { scope: 1, time_range: 3, depth: 3 };

/** A card's name begins with its number. Without "^", "4 / 15" would also find "14 / 15". */
const cardNumber = (number: number) => new RegExp(`^${number} /`);
const card = (page: Page, number: number, expanded: boolean) =>
  page.getByRole('link', { name: cardNumber(number), expanded });
const openCard = (page: Page, number: number) => card(page, number, true);

test('a deep brief turns its pages by card, by chip and by swipe', async ({
  page,
  client,
  server,
}) => {
  server.world.generationTime = 0;
  const { data } = await client.call('custom_brief/generate', { config: DEEP });
  await page.goto(`/custom-brief-detail?brief_id=${data.brief_id}`);
  const tabs = page.getByRole('tab');
  const first = await tabs.first().innerText();

  await touch(page, verticalSwipe(600, 450));
  await expect(openCard(page, 2)).toBeVisible();
  await page.mouse.move(200, 600);
  await page.mouse.down();
  await page.mouse.move(200, 480, { steps: 6 });
  await page.mouse.up();
  await expect(openCard(page, 3)).toBeVisible();
  await touch(page, verticalSwipe(350, 470));
  await expect(openCard(page, 2)).toBeVisible();
  await card(page, 4, false).click();
  const fourth = openCard(page, 4);
  await button(page, '收起').click();
  await expect(fourth).toBeHidden();
  await card(page, 4, false).click();

  await fourth.click();
  await expect(page).toHaveURL(/article-detail.*source=14/);
  await page.goBack();
  // The page blocks touches for a moment after the article has closed.
  await fourth.click({ trial: true });

  await touch(page, horizontalSwipe(330, 200, 400));
  await expect(tabs.nth(1)).toHaveAttribute('aria-selected', 'true');
  await expect(openCard(page, 1)).toBeVisible();
  await tabs.last().click();
  await expect(tabs.last()).toBeInViewport({ ratio: 1 });
  await touch(page, horizontalSwipe(330, 200, 400));
  await expect(tabs.last()).toHaveAttribute('aria-selected', 'true');
  await tabs.first().click();
  await expect(page.getByRole('tab', { selected: true })).toHaveText(first);
});

test('on a small phone, each card of a deep brief opens at its beginning and can be read to its end', async ({
  page,
}) => {
  await page.setViewportSize({ width: 360, height: 640 });
  await page.goto('/custom-brief-history');
  await page.getByRole('link', { name: '周末慢读' }).click();
  const topOf = async (number: number) => (await openCard(page, number).boundingBox())?.y;
  await openCard(page, 1).click({ trial: true });
  const top = (await topOf(1))!;
  for (const number of [2, 3, 4]) {
    // The first swipe shows the end of the card, the second one the next card.
    await touch(page, verticalSwipe(520, 200));
    await expect(button(page, '收起')).toBeInViewport({ ratio: 1 });
    await touch(page, verticalSwipe(520, 200));
    await expect.poll(() => topOf(number)).toBeCloseTo(top, 0);
  }
});

test('two groups with the same name can both be selected, by chip and by swipe', async ({
  page,
  client,
  server,
}) => {
  server.world.generationTime = 0;
  const { data } = await client.call('custom_brief/generate', { config: { ...DEEP, depth: 2 } });
  server.control.spoil<{ brief: { groups: { name: string }[] } }>(GET_PATH, ({ brief }) => ({
    brief: { ...brief, groups: brief.groups.map((group) => ({ ...group, name: '同名' })) },
  }));
  await page.goto(`/custom-brief-detail?brief_id=${data.brief_id}`);
  const tabs = page.getByRole('tab');
  const firstRow = page.getByRole('link').first();
  const text = (await firstRow.textContent())!;
  for (const step of [1, 2]) {
    await touch(page, horizontalSwipe(330, 200, 400));
    await expect(tabs.nth(step)).toHaveAttribute('aria-selected', 'true');
    await expect(page.getByRole('tab', { selected: true })).toHaveCount(1);
  }
  await tabs.first().click();
  await expect(firstRow).toHaveText(text);
  await tabs.nth(1).click();
  await expect(firstRow).not.toHaveText(text);
});

test('a brief with additional articles says so, and is replaced by one generated from it', async ({
  page,
  client,
  server,
}) => {
  server.world.generationTime = 0;
  const config = { scope: 3, channel_ids: ['410022'], time_range: 1, depth: 2, name: '仰望' };
  const { data } = await client.call('custom_brief/generate', { config });
  await page.goto('/custom-brief-history');
  await page.getByRole('link', { name: '仰望' }).click();
  await expect(page.getByText(/站内相关内容/)).toBeVisible();
  await expect(page).toHaveURL(new RegExp(data.brief_id));

  server.world.generationTime = 500;
  await button(page, '重新生成').click();
  await expect(page.getByText('已选 1 个')).toBeVisible();
  await button(page, '生成简报').click();
  await expect(page).not.toHaveURL(new RegExp(data.brief_id));
  await expect(page).toHaveURL(/source=drawer/);
  await page.goBack();
  await expect(page).toHaveURL(/history/);
  await expect(page.getByRole('link', { name: '仰望' })).toHaveCount(2);
});

test('the history loads its next page after its end was reached during a refresh', async ({
  page,
  client,
  server,
}) => {
  server.world.generationTime = 0;
  for (let count = 1; count <= 25; count++) {
    const config = { scope: 1, time_range: 1, depth: 1, name: `简报${count}` };
    await client.call('custom_brief/generate', { config });
  }
  const LIST_PATH = '/api/tidewick/v1/custom_brief/list';
  const brief = (number: number) => page.getByRole('link', { name: new RegExp(`^简报${number} `) });
  await page.goto('/custom-brief-history');
  await expect(brief(25)).toBeVisible();
  const release = server.control.hold(LIST_PATH);
  await touch(page, verticalSwipe(200, 600));
  await server.control.waitFor(LIST_PATH, 2);
  await page.mouse.move(200, 500);
  const scrollTo = (number: number) =>
    expect(async () => {
      await page.mouse.wheel(0, 3000);
      await expect(brief(number)).toBeInViewport({ timeout: 300 });
    }).toPass();
  await scrollTo(6);
  await server.control.waitForIdle();
  release();
  await server.control.waitFor(LIST_PATH, 3);
  await scrollTo(1);
});

test('a brief that is missing or fails to load shows an error', async ({
  page,
  client,
  server,
}) => {
  await page.goto('/custom-brief-detail?brief_id=1');
  await expect(page.getByText('没有找到这份简报')).toBeVisible();

  server.world.generationTime = 500;
  const { data } = await client.call('custom_brief/generate', { config: DEEP });
  server.control.fail(GET_PATH, { status: 500 }, 2);
  await page.goto(`/custom-brief-detail?brief_id=${data.brief_id}`);
  await expect(page.getByText('这份简报加载失败')).toBeVisible();
  await button(page, '重试').click();
  await expect(openCard(page, 1)).toBeVisible();
});

test('a failed brief shows its error, even if the first requests for it fail', async ({
  page,
  client,
  server,
}) => {
  server.world.generationTime = 60_000;
  const { data } = await client.call('custom_brief/generate', { config: DEEP });
  await page.goto(`/custom-brief-detail?brief_id=${data.brief_id}`);
  await expect(page.getByText('正在生成…')).toBeVisible();
  const failedStatus = { generate_status: 2 };
  server.control.fail(GET_PATH, { status: 500 }, 2);
  server.control.spoil<{ brief: object }>(GET_PATH, ({ brief }) => ({
    brief: { ...brief, ...failedStatus },
  }));
  server.control.spoil<object>(POLLING_PATH, (poll) => ({ ...poll, ...failedStatus }));
  await expect(page.getByText('生成失败')).toBeVisible({ timeout: 20_000 });
});
