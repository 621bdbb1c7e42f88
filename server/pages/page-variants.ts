import { escapeMarkup } from '../escape';
import { type Chapter, paragraphsOf, sentencesOf } from '../world/document';
import { stripHighlights } from '../world/text';

import { plainParagraph, type ParagraphWriter } from './text';

/** How a website builds its pages. On a phone, the app must find cited passages in all variants. */
export interface PageVariant {
  writeParagraph?: ParagraphWriter;
  /** Returns the content of the page's `<article>`. `html` is the article's text. */
  buildBody?: (html: string, chapters: Chapter[], isForeign: boolean) => string;
  style?: string;
  headers?: Record<string, string>;
}

const toStringLiteral = (html: string) => JSON.stringify(html).replaceAll('<', '\\u003c');
const insertByScript = (html: string, code: string) =>
  `<div id="story"></div><script>{const html=${toStringLiteral(html)},story=document.getElementById('story');${code}}</script>`;

const toFullWidth = (text: string) =>
  text
    .replace(/[0-9A-Za-z%]/g, (sign) => String.fromCharCode(sign.charCodeAt(0) + 0xfee0))
    .replaceAll('，', ', ')
    .replaceAll('：', ':');

/** A comment section that makes the page about one megabyte large. */
function commentSection(chapters: Chapter[], isForeign: boolean): string {
  const sentences = paragraphsOf(chapters).flatMap(({ text }) =>
    sentencesOf(stripHighlights(text)),
  );
  const comment = (index: number) => {
    const sentence = (sentences[index % sentences.length] ?? '').trim();
    const text = isForeign
      ? `“${sentence.split(' ', 3 + (index % 3)).join(' ')} …” I read this part twice, and my friends and I still see it differently.`
      : `“${sentence.slice(0, 12 + (index % 9))}……”这一段我读了两遍，和朋友讨论以后还是有不同的看法。`;
    return `<li class="comment"><b>${isForeign ? 'Reader' : '读者'} ${10_000 + index}</b> <span>${escapeMarkup(text)}</span></li>`;
  };
  return `<h2>${isForeign ? 'Comments' : '评论'}</h2><ol>${Array.from({ length: 5200 }, (_, index) => comment(index)).join('')}</ol>`;
}

export const PAGE_VARIANTS = {
  plain: {},
  /** Parts of a passage are links, bold or emphasized. */
  inline: {
    writeParagraph: (text) =>
      `<p>${escapeMarkup(text)
        .replace(/[“「](.+?)[”」]/g, '“<em>$1</em>”')
        .replace(/(?<!&#)\b\d+(?!\d*;)/g, '<a href="#"><span>$&</span></a>')
        .replace(/([，：；])([\u4e00-\u9fff]+)(?=。)/g, '$1<strong>$2</strong>')}</p>`,
  },
  /** The table of contents repeats text of the article. */
  contents: {
    buildBody: (html, chapters, isForeign) =>
      `<nav><b>${isForeign ? 'In this article' : '本文内容'}</b><ol>${chapters
        .map(
          ({ paragraphs: [first] }) =>
            `<li>${escapeMarkup(stripHighlights(first?.text ?? ''))}</li>`,
        )
        .join('')}</ol></nav>${html}`,
    style: 'nav { background: #8882; padding: 12px 16px; font-size: 14px }',
  },
  /** The text is inserted some time after the page has loaded. */
  late: {
    buildBody: (html) => insertByScript(html, 'setTimeout(()=>{story.innerHTML=html},1500)'),
  },
  /** The text is laid out in tables, as on old websites. */
  table: {
    writeParagraph: (text, { id }) =>
      `<table class="layout"><tr><td width="32">${id}</td><td>${escapeMarkup(text)}</td></tr></table>`,
    style: '.layout { font-size: inherit } .layout td { border: 0; padding: 0 }',
  },
  /** Digits and letters are full-width, some punctuation is half-width. */
  width: { writeParagraph: (text, paragraph) => plainParagraph(toFullWidth(text), paragraph) },
  /** The text contains soft hyphens and zero-width spaces. */
  hyphens: {
    writeParagraph: (text) =>
      `<p>${escapeMarkup(text)
        .replace(/([a-z]{3})(?=(ing|ly|ment|ness|tion)\b)/g, '$1&shy;')
        .replace(/([\u4e00-\u9fff]{7})/g, '$1&#8203;')
        .replace(/([\u4e00-\u9fff]{5})(?=[\u4e00-\u9fff]{3})/g, '$1&shy;')}</p>`,
  },
  heavy: {
    buildBody: (html, chapters, isForeign) => `${html}${commentSection(chapters, isForeign)}`,
  },
  /** Each sentence is nested in its own elements, as editors for WeChat official accounts do it. */
  boxes: {
    writeParagraph: (text) =>
      `<section style="margin:1em 0">${sentencesOf(text)
        .map(
          (sentence) =>
            `<section><span style="letter-spacing:1px"><span>${escapeMarkup(sentence)}</span></span></section>`,
        )
        .join('')}</section>`,
  },
  /** A framework renders the text again a few seconds later. */
  redrawn: {
    buildBody: (html) =>
      insertByScript(html, 'story.innerHTML=html;setTimeout(()=>{story.innerHTML=html},2500)'),
  },
  /**
   * The article scrolls inside an element of the page. Two hidden copies of its text come before
   * it.
   */
  box: {
    buildBody: (html) =>
      `<div hidden>${html}</div><div style="display:none">${html}</div><div class="box">${html}</div>`,
    style: '.box { height: 70vh; overflow: auto; border: 1px solid #8884; padding: 0 12px }',
  },
  /** Each clause has its own line, and the page's security policy allows only its own styles. */
  strict: {
    writeParagraph: (text) =>
      `<p>${escapeMarkup(text).replace(/[，；。？！]”?(?!”|$)/g, '$&<br>\n      ')}</p>`,
    headers: { 'Content-Security-Policy': "style-src 'nonce-site'" },
  },
  /** The page doesn't allow iframes. */
  closed: { headers: { 'X-Frame-Options': 'DENY' } },
} satisfies Record<string, PageVariant>;

export type VariantName = keyof typeof PAGE_VARIANTS;
const VARIANT_NAMES = Object.keys(PAGE_VARIANTS) as VariantName[];

/**
 * Each source has one variant. "closed" is excluded: in a browser, the app shows pages in an
 * iframe, which "closed" forbids.
 */
export function variantOfSource(sourceId: string): VariantName {
  const name = VARIANT_NAMES[Number(sourceId) % VARIANT_NAMES.length];
  return name && name !== 'closed' ? name : 'plain';
}

export const isVariantName = (name: string): name is VariantName => name in PAGE_VARIANTS;
