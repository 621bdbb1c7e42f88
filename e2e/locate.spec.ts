import type { Page } from '@playwright/test';

import { HARD_PAGES } from '../server/pages/hard-pages';
import { MAKES } from '../server/pages/makes';
import { chaptersOf } from '../server/world/article-text';
import { paragraphsOf } from '../server/world/document';
import { plain } from '../server/world/text';
import { buildAnchor } from '../src/reader/original/locate-anchor';
import { normalizeForMatch } from '../src/reader/original/normalize-for-match';
import { buildWebLocateScript } from '../src/reader/original/web-locate-script';

import { expect, test } from './fixtures';

/** What is highlighted in a page, as far as its beginning is in view. */
const highlighted = (page: Page) =>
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

const normalized = async (page: Page) => normalizeForMatch(await highlighted(page));

test('a cited passage is found on pages of every make', async ({ context, server }) => {
  const article = server.world.articles.find(({ source }) => source && !source.foreign);
  if (!article) throw new Error('There is no article');
  const [, , cited] = paragraphsOf(chaptersOf(article));
  const passage = plain(cited?.text ?? '');
  const onMakes = Object.keys(MAKES).map((make) => ({
    address: `${server.url}/articles/${article.id}?make=${make}`,
    anchor: buildAnchor([{ content: `<p>${passage}</p>` }]),
    passage,
  }));
  const onHardPages = Object.entries(HARD_PAGES).map(([name, { cites, passage }]) => ({
    address: `${server.url}/hard-pages/${name}`,
    anchor: buildAnchor(cites.map((content) => ({ content }))),
    passage,
  }));

  await Promise.all(
    [...onMakes, ...onHardPages].map(async ({ address, anchor, passage }) => {
      const page = await context.newPage();
      await page.goto(address);
      await page.evaluate(buildWebLocateScript(anchor));
      await expect.poll(() => normalized(page), address).toBe(normalizeForMatch(passage));
      await page.close();
    }),
  );
});
