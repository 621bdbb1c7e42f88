import type { Frame, Page } from '@playwright/test';

import type { BodyCommand, BodyImage, OutlineOp } from '../src/features/reader/body/protocol';

import { expect, test } from './fixtures';
import { horizontalSwipe, touch } from './touch';

test.use({ build: 'dist/kit' });

let frame: Frame;

test.beforeEach(async ({ page }) => {
  await page.goto('/body');
  await expect.poll(() => page.evaluate(() => window.bodyPage?.events.length)).toBe(1);
  frame = page.frames()[1]!;
  await expect(frame.getByRole('tab')).toHaveCount(2);
});

const send = (page: Page, ...commands: BodyCommand[]) =>
  page.evaluate((all) => all.forEach((command) => window.bodyPage.send(command)), commands);
const events = (page: Page) => page.evaluate(() => window.bodyPage.events.slice(1));
const shownHeight = (page: Page) =>
  page.locator('iframe').evaluate((element) => element.clientHeight);

const TEXT = `# 一道门槛

**关键在于：**错误率<b>低于</b>阈值，$5 与 $6 不是公式，见[论文](https://a.test/x)。

9. 阈值 $p_{th}$，
   - 内层 **一**
   - 内层二
9. 指数下降
   $$
   a
   + b
   $$。

##另起一段
一段
---
| 码距 | 比特 |
|---|---|
| 3<br>5 | 17 |

\`\`\`
**不是重点**
\`\`\`

${'一段**很长**的话'.repeat(60)}
`;

test('key points look the same however they are split into packets', async ({ page }) => {
  const pane = frame.locator('#tw-pane-0');
  await expect(pane.getByRole('status')).toBeVisible();
  const wholeText: BodyCommand = {
    type: 'patch_keypoints',
    delta: TEXT,
    complete: true,
    replace: true,
  };
  await send(page, wholeText);
  await expect(pane.locator('.kp-hl').first()).toHaveText('关键在于：');
  await expect(pane).toContainText('<b>低于</b>阈值，$5 与 $6 不是公式');
  await expect(pane.locator('.kp-list-number')).toHaveText(['9.', '10.']);
  await expect(pane.locator('.kp-math-display .katex-html')).toHaveText(/a.*b/);
  await expect(pane.locator('.kp-hr')).toHaveCount(1);
  await expect(pane.locator('h2')).toHaveText('另起一段');
  await expect(pane.locator('td br')).toHaveCount(1);
  await expect(pane.locator('.kp-codeblock')).toHaveText('**不是重点**\n');

  const expected = await pane.innerHTML();
  for (const length of [1, 7]) {
    const pieces = TEXT.match(new RegExp(`[^]{1,${length}}`, 'g'))!;
    await send(
      page,
      { type: 'reset_generation' },
      ...pieces.map((delta): BodyCommand => ({ type: 'patch_keypoints', delta, complete: false })),
      { type: 'patch_keypoints', delta: '', complete: true },
    );
    await expect.poll(() => pane.innerHTML()).toBe(expected);
  }

  await pane.getByRole('link', { name: '论文' }).click();
  expect(await events(page)).toEqual([['link', 'https://a.test/x']]);
  expect(await frame.evaluate(() => self.origin)).toBe('null');
});

test('a formula with an error affects no other text', async ({ page }) => {
  const macro = String.raw`\def\b#1{${'#1'.repeat(9)}}${'\\b{'.repeat(9)}x${'}'.repeat(9)}`;
  const deep = `${'\\boxed{'.repeat(400)}x${'}'.repeat(400)}`;
  const text = `甲$${macro}$乙$${deep}$丙$\\nowhere$丁`;
  const delta = `${text}$x^2$`;
  await send(
    page,
    { type: 'patch_keypoints', delta, complete: true },
    patch(node(1, 0, 1, { content: delta })),
  );
  for (const selector of ['.kp-paragraph', '.ct-content-text']) {
    await expect(frame.locator(selector)).toHaveText(`${text}x2`);
  }
});

test('a formula is copied as TeX, even if it is only partly selected', async ({ page }) => {
  const delta = '动能$\\frac{1}{2}mv^2$\n\n- 速度\n- 质量$m$，单位千克';
  await send(page, { type: 'patch_keypoints', delta, complete: true });
  const copySelection = () =>
    frame.evaluate(() => {
      const clipboardData = new DataTransfer();
      document.dispatchEvent(new ClipboardEvent('copy', { clipboardData }));
      return clipboardData.getData('text/plain');
    });
  await frame.evaluate(() => {
    const numerator = document.querySelector('.mfrac .mord')!;
    const end = document.querySelector('.kp-list')!;
    getSelection()!.setBaseAndExtent(numerator, 0, end, end.childNodes.length);
  });
  expect(await copySelection()).toMatch(/^\\frac\{1\}\{2\}mv\^2\n+速度\n+质量m，单位千克$/);
  await expect(frame.locator('body > div')).toHaveCount(1);

  // "Select all" leaves out the hidden tab.
  await send(page, patch(node(1, 0, 1, { content: '密度$\\rho$\n千克' })));
  await frame.getByRole('tab', { name: '文章拆解' }).click();
  await expect(frame.getByRole('tab', { selected: true })).toHaveText('文章拆解');
  await frame.evaluate(() => document.execCommand('selectAll'));
  expect(await copySelection()).toMatch(/^导语\n[^动]*密度\\rho\n千克$/);
  await frame.evaluate(() =>
    getSelection()!.selectAllChildren(document.querySelector('.ct-content-text')!),
  );
  expect(await copySelection()).toBe('密度\\rho\n千克');
});

test('an interrupted text shows no unfinished markup', async ({ page }) => {
  const delta = '一句\n\n见[论文](https://a.te';
  await send(page, { type: 'patch_keypoints', delta, complete: true, failed: true });
  await expect(frame.locator('.kp-container')).toHaveText('一句见论文');
});

test('the article can scroll again after selected or dragged text was replaced', async ({
  page,
}) => {
  const pane = frame.locator('#tw-pane-0');
  const replace = (delta: string) =>
    send(page, { type: 'patch_keypoints', delta, complete: true, replace: true });
  await replace('选中的话');
  await pane.locator('p').evaluate((text) => getSelection()!.selectAllChildren(text));
  await expect.poll(() => events(page)).toEqual([['selection', true]]);
  await replace('# 别的');
  await expect.poll(() => events(page)).toContainEqual(['selection', false]);

  const { y } = (await pane.boundingBox())!;
  const swipe = touch(page, horizontalSwipe(350, 50, y + 10));
  await expect.poll(() => events(page)).toContainEqual(['drag', true]);
  await replace('又是别的');
  await swipe;
  await expect.poll(() => events(page)).toContainEqual(['drag', false]);
  await expect(frame.getByRole('tab', { selected: true })).toHaveText('文章拆解');
});

test('a vertical scroll continues when the finger drifts sideways', async ({ page }) => {
  await send(page, { type: 'patch_keypoints', delta: '一段\n\n'.repeat(60), complete: true });
  const top = async () => (await frame.locator('#tw-pane-0').boundingBox())!.y;
  const before = await top();
  const drift = Array.from({ length: 30 }, (_, step): [number, number] => [
    100 + step * 4,
    700 - step * 15,
  ]);
  await touch(page, drift);
  expect(await top()).toBeLessThan(before - 300);
  expect(await events(page)).toEqual([]);
});

test('a pane that is dragged past the middle but flung back stays selected', async ({ page }) => {
  // The browser would decide itself how far a simulated touch flings, so send the events directly.
  await frame.locator('#tw-swiper').evaluate(async (swiper) => {
    const dispatchTouch = (type: string, ...positions: number[]) => {
      const touches = positions.map(
        (clientX) => new Touch({ identifier: 0, target: swiper, clientX, clientY: 0 }),
      );
      swiper.dispatchEvent(new TouchEvent(type, { touches }));
    };
    const moveTo = (position: number) =>
      new Promise((resolve) => {
        swiper.addEventListener('scroll', resolve, { once: true });
        swiper.scrollLeft = position;
      });
    swiper.style.scrollSnapType = 'none';
    dispatchTouch('touchstart', 380);
    dispatchTouch('touchmove', 40);
    await moveTo(320);
    await moveTo(240);
    dispatchTouch('touchend');
    await moveTo(0);
  });
  await expect.poll(() => events(page)).toHaveLength(2);
  expect(await events(page)).toEqual([
    ['drag', true],
    ['drag', false],
  ]);
});

test('an empty pane shows the reason, and offers a retry or the login', async ({ page }) => {
  const pane = frame.locator('#tw-pane-0');
  await send(page, { type: 'patch_keypoints', delta: '', complete: true, failed: true });
  await pane.getByRole('button', { name: '重新生成' }).click();
  await expect(pane.getByRole('status')).toBeVisible();
  await send(
    page,
    { type: 'patch_keypoints', delta: '要点', complete: true },
    { type: 'set_tab_state', keyPoints: 'gated', fullText: 'gated' },
  );
  await pane.getByRole('button', { name: '立即登录' }).click();
  await send(page, { type: 'set_tab_state', keyPoints: 'ready', fullText: 'ready' });
  await expect(pane).toHaveText('要点');
  expect(await events(page)).toEqual([
    ['placeholder', 'retry'],
    ['placeholder', 'login'],
  ]);
});

const node = (id: number, parentId: number, level: number, more: Partial<OutlineOp> = {}) => ({
  op: 'upsert' as const,
  id,
  parentId,
  level,
  rank: id,
  subject: '',
  theme: `标题${id}`,
  content: `内容${id}`,
  hasPosition: false,
  ...more,
});
const patch = (...ops: OutlineOp[]): BodyCommand => ({
  type: 'patch_outline',
  ops,
  complete: true,
});
const picture = (index: number): BodyImage => ({
  groupId: '3',
  index,
  url: 'data:image/svg+xml,<svg xmlns="http://www.w3.org/2000/svg" width="16" height="9"/>',
  croppedUrl: '',
  caption: `图${index}`,
  cropReason: index,
});
const WIDE_TABLE = {
  kind: 'grid' as const,
  overview: '',
  cells: Array.from({ length: 20 }, (_, row) => ['甲', '乙', '丙', '丁', '戊'].map((c) => c + row)),
  merge: [{ startRow: 1, startCol: 0, rowSpan: 2, colSpan: 2 }],
};

test('the outline accepts nodes in any order and keeps collapsed nodes collapsed', async ({
  page,
}) => {
  await frame.getByRole('tab', { name: '文章拆解' }).click();
  const pane = frame.locator('#tw-pane-1');
  await send(page, patch(node(4, 3, 3), node(3, 1, 2), node(2, 0, 1), node(1, 0, 1)));
  await expect(pane.locator('.ct-l1-number')).toHaveText(['01', '02']);
  await expect(pane.locator('.ct-l1').first()).toContainText(/标题1.*标题3.*内容3.*标题4.*内容4/s);

  const open = await shownHeight(page);
  await pane.getByText('标题3').click();
  await expect(pane.getByText('内容4')).toBeHidden();
  await expect.poll(() => shownHeight(page)).toBeLessThan(open);
  await send(page, patch(node(3, 1, 2, { theme: '改过', hasPosition: true })));
  await expect(pane.getByText('改过')).toBeVisible();
  await expect(pane.getByText('内容4')).toBeHidden();
  await pane.getByRole('button', { name: '查看原文出处' }).first().click();
  await send(page, { type: 'set_expand_all', expanded: true });
  await expect(pane.getByText('内容4')).toBeVisible();
  expect(await events(page)).toEqual([
    ['tab', 1],
    ['expand', '3', false],
    ['locate', '3', '内容3'],
  ]);
});

test('an outline shows all its levels, in any number and order', async ({ page }) => {
  await frame.getByRole('tab', { name: '文章拆解' }).click();
  const levels = Array.from({ length: 1500 }, (_, index) => node(index + 1, index, index + 1));
  const titles = frame.locator('.ct-l1-title, .ct-l2-title, .ct-quotes-theme');
  for (const ops of [levels, [...levels].reverse()]) {
    await send(page, { type: 'reset_generation' }, patch(...ops));
    await expect(titles).toHaveText(levels.map(({ theme }) => theme));
    expect((await titles.last().boundingBox())!.width).toBeGreaterThan(40);
  }
});

test('a swipe scrolls only the element under the finger', async ({ page }) => {
  await send(
    page,
    patch(node(1, 0, 1, { tables: [WIDE_TABLE] }), node(3, 1, 2)),
    { type: 'set_images', images: [0, 1, 2].map(picture) },
    { type: 'patch_keypoints', delta: '要点', complete: true },
  );
  await expect(frame.locator('#tw-pane-0')).toHaveText('要点');
  const { y } = (await frame.locator('#tw-pane-0').boundingBox())!;
  await touch(page, horizontalSwipe(350, 50, y + 10));
  await expect(frame.getByRole('tab', { selected: true })).toHaveText('文章拆解');

  const [table, gallery] = [
    frame.locator('.ct-table-scroll'),
    frame.locator('.ct-images--gallery'),
  ];
  await expect(table.locator('td').first()).toHaveAttribute('rowspan', '2');
  await expect(table.locator('tr').nth(2).locator('td')).toHaveCount(3);
  for (const area of [table, gallery]) {
    await area.scrollIntoViewIfNeeded();
    const box = (await area.boundingBox())!;
    const y = box.y + box.height / 2;
    await touch(page, horizontalSwipe(300, 60, y));
    await expect.poll(() => area.evaluate((element) => element.scrollLeft)).toBeGreaterThan(50);
    // Swipe back, beyond the beginning.
    for (let swipe = 0; swipe < 3; swipe++) {
      await touch(page, horizontalSwipe(60, 330, y));
      await page.waitForTimeout(300);
    }
    expect(await area.evaluate((element) => element.scrollLeft)).toBe(0);
    await expect(frame.getByRole('tab', { selected: true })).toHaveText('文章拆解');
  }
  await gallery.getByRole('button').first().click();
  const log = await events(page);
  expect(log.filter(([name]) => name !== 'drag')).toEqual([
    ['tab', 1],
    ['image', '3', 0],
  ]);
  expect(log.filter(([name]) => name === 'drag').slice(0, 2)).toEqual([
    ['drag', true],
    ['drag', false],
  ]);
});
