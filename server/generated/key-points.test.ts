/** @jest-environment node */
import { createServer } from '../create-server';
import { chaptersOf, summaryPoints } from '../world/article-text';
import { stripHighlights } from '../world/text';

import { inspirationOf } from './inspiration';
import { keyPointsOf } from './key-points';

const { articles } = createServer().world;
const find = (title: string) => {
  const article = articles.find((candidate) =>
    `${candidate.title}${candidate.translatedTitle}`.includes(title),
  );
  if (!article) throw new Error(`No article is called ${title}`);
  return article;
};

test('a point and its heading name their subject', () => {
  const chapters = articles.flatMap(chaptersOf);
  const texts = chapters.flatMap(({ gist, paragraphs }) => [
    gist,
    // A point that is shorter than its summary is a sentence from it, and is shown without the
    // sentences around it.
    ...paragraphs.filter(({ point, summary }) => point !== summary).map(({ point }) => point),
  ]);
  const needsContext = /^(<hl>)?(它|他|她|这|那些|其中|因此|所以|不过|[两三]条)/;
  expect([...new Set(texts)].filter((text) => needsContext.test(text))).toEqual([]);
});

test('a table is in Chinese and has one header row', () => {
  expect(keyPointsOf(find('两种还法'))).toContain(
    '| 还款方式 | 每月还款：第一个月 | 每月还款：最后一个月 | 利息合计 |\n| --- | --- | --- | --- |\n| 等额本息 |',
  );
  expect(keyPointsOf(find('叶子里的时钟'))).not.toMatch(/[a-z]{3}/i);
});

test('the key points don’t repeat the summary above them', () => {
  for (const article of articles) {
    const text = keyPointsOf(article).replaceAll('**', '');
    for (const point of summaryPoints(article)) {
      expect(text).not.toContain(stripHighlights(point).split('：').at(-1));
    }
  }
  // The background chapter that repeats the same finding is left out.
  expect(keyPointsOf(find('先弄清海底住着谁'))).not.toContain('73种');
});

test('every article has a different inspiration', () => {
  const thoughts = articles.map((article) => inspirationOf(article).connection_point);
  expect(thoughts).not.toContain('');
  expect(new Set(thoughts).size).toBe(thoughts.length);
});
