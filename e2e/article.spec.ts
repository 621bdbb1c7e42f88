import type { Locator, Page } from '@playwright/test';

import type { StandInServer } from '../server/create-server';
import { highlightsOf, isShort } from '../server/world/article-text';
import { EntryType } from '../src/services/api/types/enums';

import { expect, test } from './fixtures';
import { logInByPassword } from './log-in';
import { clickInFrame, horizontalSwipe, touchesEnabled, touch } from './touch';

const KEY_POINTS_PATH = '/api/tidewick/v1/model/smart_outline';
const OUTLINE_PATH = '/api/tidewick/v1/model/outline';
const INSPIRATION_PATH = '/api/tidewick/v1/model/enlightenment';
const LAST_HEADING = '值得记住的数字';

test.use({ reader: 'member' });

async function openArticle(page: Page, server: StandInServer) {
  const article = server.world.articles.find(
    (candidate) => candidate.type === EntryType.Web && !isShort(candidate) && !candidate.feature,
  );
  await page.goto(`/article-detail?entryId=${article?.id}&entryType=7`);
  const body = page.frameLocator('iframe');
  return {
    article,
    body,
    keyPoints: body.locator('#tw-pane-0'),
    outline: body.locator('#tw-pane-1'),
    selectTab: (tab: string) => clickInFrame(body.getByRole('tab', { name: tab })),
  };
}

test('another model restarts the text, and late text of the previous one is ignored', async ({
  page,
  server,
}) => {
  await page.addInitScript(() => localStorage.setItem('gen_model_switcher_enabled', '1'));
  const release = server.control.disturbStream(KEY_POINTS_PATH, 'stall', 8);
  const { keyPoints, outline, selectTab } = await openArticle(page, server);
  await expect(keyPoints.getByRole('heading').first()).toBeVisible();
  await expect(keyPoints).not.toContainText(LAST_HEADING);

  await page.getByRole('button', { name: '模型' }).click();
  await page.getByRole('radio', { name: '潮芯轻快' }).click();
  await expect(keyPoints).toContainText(LAST_HEADING);
  const text = await keyPoints.innerText();
  release();
  await selectTab('文章拆解');
  await expect(outline).toContainText('02');
  await selectTab('要点透视');
  await page.waitForTimeout(300);
  expect(await keyPoints.innerText()).toBe(text);
  expect(server.control.received(KEY_POINTS_PATH).map(({ body }) => body)).toMatchObject([
    expect.not.objectContaining({ model_name: expect.anything() }),
    { model_name: '潮芯轻快' },
  ]);
  expect(server.control.count(OUTLINE_PATH)).toBe(1);
});

test('an interrupted stream shows an error, and is complete after a retry', async ({
  page,
  context,
  server,
}) => {
  server.control.disturbStream(KEY_POINTS_PATH, 'stall', 20);
  server.control.fail(OUTLINE_PATH, { code: 500, msg: '模型忙' });
  const { article, keyPoints, outline, selectTab } = await openArticle(page, server);
  await expect(keyPoints.getByRole('heading').first()).toBeVisible();
  await context.setOffline(true);
  const retry = keyPoints.getByRole('button', { name: '重新生成' });
  await expect(keyPoints).toContainText('内容没有生成完');
  await retry.click();
  await expect(keyPoints).toContainText('生成时遇到问题');
  await context.setOffline(false);
  await retry.click();
  await expect(keyPoints).toContainText(LAST_HEADING);
  await expect(keyPoints.getByRole('heading', { name: LAST_HEADING })).toHaveCount(1);

  await selectTab('文章拆解');
  await expect(outline).toContainText('生成时遇到问题');
  server.control.expireAccessTokens();
  await outline.getByRole('button', { name: '重新生成' }).click();
  // Wait for the whole outline: while it grows, it moves the inspiration button down.
  await expect(outline).toContainText('05');
  await server.control.waitForIdle();

  server.control.disturbStream(INSPIRATION_PATH, 'break', 5);
  const inspire = page.getByRole('button', { name: '点击生成专属灵感' });
  await inspire.click();
  await expect(page.getByText('灵感生成失败，请稍后重试')).toBeVisible();
  await inspire.dblclick();
  await expect(page.getByText(article ? highlightsOf(article).thought : '')).toBeVisible();
  expect(server.control.count(INSPIRATION_PATH)).toBe(2);
});

test('after a swipe or a retry below a long text, the article scrolls to the start of the new text', async ({
  page,
  server,
}) => {
  const { body, keyPoints, outline } = await openArticle(page, server);
  const tabs = body.getByRole('tablist');
  const selected = body.getByRole('tab', { selected: true });
  const bottom = page.getByText('内容由AI生成，请注意甄别');
  const heading = keyPoints.getByRole('heading', { name: LAST_HEADING });
  await expect(heading).toHaveCount(1);
  await bottom.scrollIntoViewIfNeeded();
  await expect(tabs).not.toBeInViewport();
  const release = server.control.hold(OUTLINE_PATH);
  await touch(page, horizontalSwipe(350, 50, 150));
  await expect(selected).toHaveText('文章拆解');
  await expect(tabs).toBeInViewport({ ratio: 1 });
  await expect(outline.getByRole('status')).toBeInViewport();
  release();
  // Retry, because the outline is still growing.
  await expect(async () => {
    await bottom.scrollIntoViewIfNeeded();
    await expect(tabs).not.toBeInViewport({ timeout: 500 });
  }).toPass();
  await touch(page, horizontalSwipe(50, 350, 150));
  await expect(selected).toHaveText('要点透视');
  await expect(tabs).toBeInViewport({ ratio: 1 });

  server.control.disturbStream(KEY_POINTS_PATH, 'break', 60);
  await page.reload();
  const retry = keyPoints.getByRole('button', { name: '重新生成' });
  await retry.scrollIntoViewIfNeeded();
  await expect(tabs).not.toBeInViewport();
  // The key points must not wait for the article.
  server.control.hold('/api/tidewick/v1/novel_form/get');
  const releaseText = server.control.hold(KEY_POINTS_PATH);
  await retry.click();
  await expect(tabs).toBeInViewport({ ratio: 1 });
  await expect(keyPoints.getByRole('status')).toBeVisible();
  // The response must go to the pane that requested it.
  await body.getByRole('tab', { name: '文章拆解' }).click();
  await expect(selected).toHaveText('文章拆解');
  releaseText();
  await expect(heading).toHaveCount(1);
});

/** Scrolls the part to the top. Returns a function that measures its distance from there. */
async function scrollToTop(part: Locator) {
  const distanceFromTop = async () => Math.abs((await part.boundingBox())!.y);
  // Retry, because the article is still growing.
  await expect(async () => {
    await part.evaluate((element) => element.scrollIntoView());
    expect(await distanceFromTop()).toBeLessThan(1);
  }).toPass();
  return distanceFromTop;
}

test('the text that the user is reading stays in place when its size changes', async ({
  page,
  server,
}) => {
  const { keyPoints } = await openArticle(page, server);
  const heading = keyPoints.getByRole('heading', { name: LAST_HEADING });
  const distanceFromTop = await scrollToTop(heading);
  await page.getByRole('button', { name: '阅读设置' }).click();
  for (const name of ['放大正文文字', '放大正文文字', '减小正文文字']) {
    const { height } = (await heading.boundingBox())!;
    await page.getByRole('button', { name }).click();
    await expect.poll(async () => (await heading.boundingBox())!.height).not.toBe(height);
    await expect.poll(distanceFromTop).toBeLessThan(40);
  }

  // Quick taps: the page reports its height less often than the size changes.
  const before = await distanceFromTop();
  for (const name of ['放大正文文字', '减小正文文字']) {
    const { height } = (await heading.boundingBox())!;
    await page.getByRole('button', { name }).evaluate(async (button: HTMLElement) => {
      for (let tap = 0; tap < 3; tap++) {
        button.click();
        await new Promise((resolve) => setTimeout(resolve, 30));
      }
    });
    await expect.poll(async () => (await heading.boundingBox())!.height).not.toBe(height);
  }
  await expect.poll(async () => Math.abs((await distanceFromTop()) - before)).toBeLessThan(2);

  // A covered article gets its new size when the user returns to it.
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  const { height } = (await heading.boundingBox())!;
  await page.getByRole('link').last().dispatchEvent('click');
  await page.getByRole('button', { name: '阅读设置' }).last().click();
  await page.getByRole('button', { name: '放大正文文字' }).click();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.goBack();
  await expect.poll(async () => (await heading.boundingBox())?.height).toBeGreaterThan(height);
  await expect.poll(distanceFromTop).toBeLessThan(40);
});

test('the text also stays in place if its size changes while the rest is still arriving', async ({
  page,
  server,
}) => {
  const release = server.control.disturbStream(OUTLINE_PATH, 'stall', 7);
  const { outline, selectTab } = await openArticle(page, server);
  await selectTab('文章拆解');
  const points = outline.locator('.ct-l2-wrap');
  const point = points.nth(2);
  const distanceFromTop = await scrollToTop(point);
  const count = await points.count();
  const { height } = (await point.boundingBox())!;
  await page.getByRole('button', { name: '阅读设置' }).click();
  await page.getByRole('button', { name: '放大正文文字' }).click();
  await expect.poll(async () => (await point.boundingBox())!.height).not.toBe(height);
  release();
  await expect.poll(() => points.count()).toBeGreaterThan(count);
  await page.waitForTimeout(500);
  expect(await distanceFromTop()).toBeLessThan(40);
});

test('collapsing the outline from far below scrolls back to its tabs', async ({ page, server }) => {
  const { body, outline, selectTab } = await openArticle(page, server);
  const tabs = body.getByRole('tablist');
  await selectTab('文章拆解');
  // Retry, because the outline is still growing.
  await expect(async () => {
    await outline.evaluate((pane) => pane.scrollIntoView({ block: 'end' }));
    await expect(tabs).not.toBeInViewport({ timeout: 500 });
    await page.getByRole('button', { name: '全部收起' }).click({ timeout: 1000 });
  }).toPass();
  await expect(tabs).toBeInViewport({ ratio: 1 });
});

test('an article offers the login after it has expired, and continues after it', async ({
  page,
  server,
}) => {
  const { body, keyPoints, outline, selectTab } = await openArticle(page, server);
  await expect(keyPoints).toContainText(LAST_HEADING);
  // Hold the polling of the home tab beneath, so that the user's next request is the first to get
  // the login error.
  server.control.hold('/api/tidewick/v1/tidewick_daily/polling');
  await server.control.waitForIdle();
  server.control.endLogins();
  await selectTab('文章拆解');
  await outline.getByRole('button', { name: '重新生成' }).click();
  await page.getByRole('button', { name: '关闭' }).click();
  await expect(body.getByRole('button', { name: '立即登录' })).toHaveCount(2);
  await touchesEnabled(page);

  await outline.getByRole('button', { name: '立即登录' }).click();
  await logInByPassword(page);
  await expect(outline).toContainText('02');
});
