import { escapeMarkup } from '../escape';
import { pictureUrl } from '../generated/outline';
import { themeColor } from '../pictures/color';
import { drawCover } from '../pictures/draw';
import { chaptersOf } from '../world/article-text';
import { paragraphsOf } from '../world/document';
import type { Article } from '../world/records';

import type { PageVariant } from './page-variants';
import { textHtml } from './text';

const BYLINES = ['周予', '沈一白', '顾南', '程小麦', '许知行'];
const FOREIGN_BYLINES = ['Mara Ellison', 'Tom Okafor', 'Ingrid Vale'];

export function authorOf({ id, source }: Article): string {
  const names = source?.foreign ? FOREIGN_BYLINES : BYLINES;
  return names[Number(id) % names.length] ?? '';
}

/** The article's page on the website that published it. */
export function articlePage(article: Article, others: Article[], variant: PageVariant): string {
  const { source } = article;
  const isForeign = source?.foreign ?? false;
  const site = source?.info_source_name ?? '潮芯聚合';
  const locale = isForeign ? 'en-GB' : 'zh-CN';
  const date = new Date(article.time * 1000).toLocaleString(locale, {
    dateStyle: 'long',
    timeStyle: 'short',
  });
  const color = themeColor(article.coverSeed).low_lightness_rgb;
  const chapters = chaptersOf(article);
  // Captions are in Chinese, and most of them are the Chinese heading of a paragraph.
  const headings = new Map(paragraphsOf(chapters).map(({ gist, heading }) => [gist, heading]));
  const writePicture = (caption: string) => {
    const text = isForeign ? (headings.get(caption) ?? caption) : caption;
    return `<figure><img src="${pictureUrl(article, caption)}" alt=""><figcaption>${escapeMarkup(text)}</figcaption></figure>`;
  };
  const text = textHtml(chapters, variant.writeParagraph, writePicture);
  const body = variant.buildBody?.(text, chapters, isForeign) ?? text;
  const links = others
    .map((other) => `<li><a href="/articles/${other.id}">${escapeMarkup(other.title)}</a></li>`)
    .join('');
  return `<!doctype html>
<html lang="${isForeign ? 'en' : 'zh-CN'}">
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1">
<title>${escapeMarkup(article.title)} - ${escapeMarkup(site)}</title>
<style nonce="site">
  :root { color-scheme: light dark; --accent: ${color} }
  body { margin: 0; font: 17px/1.8 ${isForeign ? '' : "'PingFang SC', 'Noto Sans CJK SC', "}Georgia, sans-serif }
  .top { background: var(--accent); color: #fff; padding: 14px 20px; font-weight: 700; letter-spacing: 0.04em }
  main { max-width: 40rem; margin: 0 auto; padding: 8px 20px 48px }
  h1 { font-size: 26px; line-height: 1.4; margin: 20px 0 8px }
  h2 { font-size: 19px; margin: 32px 0 4px }
  .meta { opacity: 0.6; font-size: 14px }
  figure { margin: 20px 0 } figure svg, img { width: 100%; height: auto; border-radius: 8px }
  aside { margin-top: 44px; border-top: 3px solid var(--accent); padding-top: 12px; font-size: 15px }
  h3 { font-size: 17px; margin: 24px 0 0 }
  figcaption, caption { font-size: 13px; opacity: 0.6; text-align: left }
  table { border-collapse: collapse; margin: 16px 0; font-size: 15px }
  td { border: 1px solid #8886; padding: 6px 10px; vertical-align: top }
  .formula { text-align: center; font-family: Georgia, serif }
  a { color: inherit } ul { padding-left: 1.2em }
${variant.style ?? ''}
</style>
</head>
<body>
<div class="top">${escapeMarkup(site)}</div>
<main>
<h1>${escapeMarkup(article.title)}</h1>
<p class="meta">${isForeign ? 'By ' : '作者 '}${authorOf(article)} · ${date}</p>
${article.hasCover ? `<figure>${drawCover(article.coverSeed)}</figure>` : ''}
<article>
${body}
</article>
<aside><strong>${isForeign ? 'More stories' : '更多报道'}</strong><ul>${links}</ul></aside>
</main>
</body>
</html>`;
}
