import type { Frame, Page } from '@playwright/test';

import type { StandInServer } from '../server/create-server';
import { HARD_PAGES } from '../server/pages/hard-pages';
import { PAGE_VARIANTS, variantOfSource } from '../server/pages/page-variants';
import { chaptersOf } from '../server/world/article-text';
import { paragraphsOf } from '../server/world/document';
import { stripHighlights } from '../server/world/text';
import { buildAnchor } from '../src/features/reader/original/locate-anchor';
import { normalizeForMatch } from '../src/features/reader/original/normalize-for-match';
import { buildWebLocateScript } from '../src/features/reader/original/web-locate-script';
import { EntryType } from '../src/services/api/types/enums';

import { expect, test } from './fixtures';
import { clickInFrame } from './touch';

/** The highlighted text of a page, empty if its beginning isn't visible. */
const highlightedText = (page: Page | Frame) =>
  page.evaluate(() => {
    const ranges = [...(CSS.highlights.get('tw-locate') ?? [])] as Range[];
    for (const span of document.querySelectorAll('.__tw-locate-span')) {
      const range = document.createRange();
      range.selectNodeContents(span);
      ranges.push(range);
    }
    const top = ranges[0]?.getClientRects()[0]?.top ?? -1;
    return top >= 0 && top < innerHeight ? ranges.join('') : '';
  });

const normalizedHighlight = async (page: Page | Frame) =>
  normalizeForMatch(await highlightedText(page));

test('a cited passage is found on every kind of page', async ({ context, server }) => {
  const article = server.world.articles.find(({ source }) => source && !source.foreign);
  if (!article) throw new Error('There is no article');
  const [, , cited] = paragraphsOf(chaptersOf(article));
  const passage = stripHighlights(cited?.text ?? '');
  const variantPages = Object.keys(PAGE_VARIANTS).map((variant) => ({
    address: `${server.url}/articles/${article.id}?variant=${variant}`,
    anchor: buildAnchor([{ content: `<p>${passage}</p>` }]),
    passage,
  }));
  const hardPages = Object.entries(HARD_PAGES).map(([name, { cites, passage }]) => ({
    address: `${server.url}/hard-pages/${name}`,
    anchor: buildAnchor(cites.map((content) => ({ content }))),
    passage,
  }));

  await Promise.all(
    [...variantPages, ...hardPages].map(async ({ address, anchor, passage }) => {
      const page = await context.newPage();
      await page.goto(address);
      await page.evaluate(buildWebLocateScript(anchor));
      await expect.poll(() => normalizedHighlight(page), address).toBe(normalizeForMatch(passage));
      await page.close();
    }),
  );
});

test.describe('from an outline', () => {
  test.use({ reader: 'member' });

  /** Finds an article and two points of its outline. */
  function findArticle({ world }: StandInServer) {
    for (const article of world.articles) {
      const { source } = article;
      if (
        // Passages are highlighted by a script, which can't run in a PDF.
        article.type === EntryType.Pdf ||
        !source ||
        source.foreign ||
        variantOfSource(source.info_source_id) !== 'plain'
      )
        continue;
      const points = paragraphsOf(chaptersOf(article)).filter(({ gist }) => gist);
      const [first, second] = points;
      // `locate` finds a point by its `gist`, so no image of the first point may have the second
      // point's `gist` as its caption.
      const isNamedOnce = first && second && !first.pictures.includes(second.gist);
      if (isNamedOnce) return { id: article.id, first, second };
    }
    throw new Error('No article has two points');
  }

  async function openOutline(page: Page, id: string) {
    await page.goto(`/article-detail?entryId=${id}`);
    const body = page.frameLocator('iframe').first();
    const sourceButton = (gist: string) =>
      body.locator('.ct-l2-wrap', { hasText: gist }).getByLabel('查看原文出处').first();
    const close = page.getByLabel('关闭原文');
    async function locate({ gist }: { gist: string }) {
      await expect(async () => {
        await clickInFrame(body.getByText('文章拆解'));
        await expect(sourceButton(gist)).toBeVisible({ timeout: 2000 });
      }).toPass();
      await clickInFrame(sourceButton(gist));
    }
    return {
      close,
      locate,
      /** Closes the drawer before it has found the passage. */
      async locateBriefly(point: { gist: string }) {
        await locate(point);
        await expect(close).toBeInViewport();
        await page.keyboard.press('Escape');
        await expect(close).not.toBeInViewport();
      },
    };
  }

  const shownPassage = async (page: Page) => {
    const original = page.frames().findLast((frame) => frame.url().includes('/articles/'));
    return original ? normalizedHighlight(original).catch(() => '') : '';
  };
  const expectedPassage = ({ text }: { text: string }) => normalizeForMatch(stripHighlights(text));

  test('a point shows its passage in a drawer, in full screen and beside the article', async ({
    page,
    server,
  }) => {
    const { id, first, second } = findArticle(server);
    await page.setViewportSize({ width: 599, height: 860 });
    const outline = await openOutline(page, id);
    await outline.locate(first);
    await expect.poll(() => shownPassage(page)).toBe(expectedPassage(first));

    await page.getByLabel('展开为全屏').click();
    await expect(page.getByLabel('展开为全屏')).toBeHidden();
    await expect.poll(() => shownPassage(page)).toBe(expectedPassage(first));
    await page.goBack();

    // Opened without a cited passage, the page starts at its top.
    await page.getByRole('button', { name: '阅读原文' }).click();
    const original = page.frameLocator('iframe').last().getByRole('heading').first();
    await expect(original).toBeInViewport();
    await page.waitForTimeout(500);
    expect(await shownPassage(page)).toBe('');
    await page.goBack();

    await page.setViewportSize({ width: 600, height: 860 });
    await expect(page.getByLabel('关闭原文')).toBeVisible();
    await outline.locate(second);
    await expect.poll(() => shownPassage(page)).toBe(expectedPassage(second));
  });

  test('a closed drawer keeps its page, but stops the sound', async ({ page, server }) => {
    const { id, first } = findArticle(server);
    const outline = await openOutline(page, id);
    await outline.locate(first);
    await expect.poll(() => shownPassage(page)).toBe(expectedPassage(first));
    const original = page.frames().findLast((frame) => frame.url().includes('/articles/'))!;
    const song = await original.evaluateHandle(() => {
      const video = '<video></video>';
      const frames = `<iframe srcdoc="${video}"></iframe><iframe src="data:text/html,${video}"></iframe>`;
      document.body.insertAdjacentHTML('beforeend', video + frames);
      return new Audio();
    });
    const videos = [
      original.locator('video'),
      original.frameLocator('[srcdoc]').locator('video'),
      original.frameLocator('[src^="data:"]').locator('video'),
    ];
    // Without a source, media elements wait for one and count as playing.
    await song.evaluate((sound) => void sound.play().catch(() => {}));
    for (const video of videos) {
      await video.evaluate((sound: HTMLVideoElement) => void sound.play().catch(() => {}));
    }
    const playing = async () => {
      const paused = await Promise.all([
        song.evaluate((sound) => sound.paused),
        ...videos.map((video) => video.evaluate((sound: HTMLVideoElement) => sound.paused)),
      ]);
      return paused.filter((isPaused) => !isPaused).length;
    };
    expect(await playing()).toBe(4);

    await page.keyboard.press('Escape');
    await expect(page.getByLabel('关闭原文')).not.toBeInViewport();
    // Retry errors, too: a frame of another site is gone while it reloads.
    await expect(async () => expect(await playing()).toBe(0)).toPass();

    await outline.locate(first);
    await expect.poll(() => shownPassage(page)).toBe(expectedPassage(first));
    expect(await playing()).toBe(0);
  });

  test('a late passage is shown for the newest request only, and not after closing', async ({
    page,
    server,
  }) => {
    const { id, first, second } = findArticle(server);
    const release = server.control.hold('/api/tidewick/v1/position/list');
    const { close, locate, locateBriefly } = await openOutline(page, id);
    await locateBriefly(first);
    await locate(second);
    await expect(close).toBeInViewport();
    release();
    await expect.poll(() => shownPassage(page)).toBe(expectedPassage(second));
    await page.goBack();
    await expect(close).not.toBeInViewport();
    await locate(first);
    await expect.poll(() => shownPassage(page)).toBe(expectedPassage(first));
    // The drawer's drag area must not cover the button.
    await close.click({ position: { x: 3, y: 10 } });
    await expect(close).not.toBeInViewport();
  });

  test('a drawer that is closed before it has found its passage doesn’t shift the screen', async ({
    page,
    server,
  }) => {
    const { id, first } = findArticle(server);
    const { close, locate, locateBriefly } = await openOutline(page, id);
    await locateBriefly(first);
    await locate(first);
    await expect.poll(() => shownPassage(page)).toBe(expectedPassage(first));
    await expect(close).toBeInViewport({ ratio: 1 });
  });
});
