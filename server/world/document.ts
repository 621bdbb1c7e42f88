import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { stripHighlights } from './text';

export interface Table {
  kind: 'grid' | 'compare';
  title: string;
  /** "<" merges a cell with the one on its left, "^" with the one above. */
  rows: string[][];
  /** The table in Chinese. */
  gist: Pick<Table, 'title' | 'rows'>;
}

export interface Formula {
  tex: string;
  /** The formula as plain text, for the article's web page. */
  plain: string;
  /** Explains the symbols. Formulas in this text are enclosed in "$". */
  note: string;
}

/** In all texts, `<hl>` marks the most important words. */
export interface Paragraph {
  /** The paragraph's number in the article, starting at 1. */
  id: number;
  /** The heading above the paragraph in the article's text. Empty if there is none. */
  heading: string;
  /** The paragraph's subject, in Chinese. Empty for the introduction of a chapter. */
  gist: string;
  /** What the paragraph says, in Chinese. */
  summary: string;
  /** The key sentence of `summary`, which must be clear on its own, or the whole `summary`. */
  point: string;
  text: string;
  tables: Table[];
  formulas: Formula[];
  pictures: string[];
}

export interface Chapter {
  heading: string;
  /** The heading in Chinese. */
  gist: string;
  paragraphs: Paragraph[];
}

export const createParagraph = (fields: Partial<Paragraph> & { text: string }): Paragraph => ({
  id: 0,
  heading: '',
  gist: '',
  summary: fields.text,
  point: fields.summary ?? fields.text,
  tables: [],
  formulas: [],
  pictures: [],
  ...fields,
});

export const numberParagraphs = (chapters: Chapter[]): Chapter[] => {
  let id = 0;
  return chapters.map((chapter) => ({
    ...chapter,
    paragraphs: chapter.paragraphs.map((part) => ({ ...part, id: ++id })),
  }));
};

export const paragraphsOf = (chapters: Chapter[]) =>
  chapters.flatMap(({ paragraphs }) => paragraphs);

/** Number of characters, including headings, tables and captions, but without formulas. */
export function sizeOf(chapters: Chapter[]): number {
  const texts = chapters.flatMap(({ heading, paragraphs }) => [
    heading,
    ...paragraphs.flatMap(({ heading: title, text, tables, pictures }) => [
      title,
      stripHighlights(text),
      ...pictures,
      ...tables.flatMap((table) => [table.title, ...table.rows.flat()]),
    ]),
  ]);
  return texts.join('').length;
}

/** Splits a text into sentences. `<hl>` tags stay with their sentence. */
export const sentencesOf = (text: string) =>
  text.match(/.+?(?:[。！？]+[”’]?(?:<\/hl>)?[。！？]?|\.(?:<\/hl>)?(?= |$)|$)/g) ?? [];

/** The sentence with a highlight, else the first one. */
const keySentence = (text: string) => {
  const sentences = sentencesOf(text);
  return (sentences.find((sentence) => sentence.includes('<hl>')) ?? sentences[0] ?? '').trim();
};

export const toHighlightTags = (text: string) => text.replace(/==(.+?)==/g, '<hl>$1</hl>');

const TABLE_KINDS = { '@grid': 'grid', '@compare': 'compare' } as const;

/** Splits "text｜Chinese text". A text without "｜" is Chinese already. */
const splitTranslation = (text: string) => {
  const [original = '', chinese = original] = text.split('｜');
  return [original, chinese] as const;
};

/**
 * Parses an article's text. "##" begins a chapter, with its Chinese heading after "｜". "###" gives
 * the subject of the next paragraph and, after "｜", its content in Chinese. "==" encloses
 * highlights. Lines that begin with "@" or "|" add a table, formula or picture to the previous
 * paragraph. The sentence with the highlight is also shown on its own, so it must name its subject.
 */
export function readChapters(text: string): Chapter[] {
  const chapters: Chapter[] = [];
  let headingParts: string[] = [];
  for (const line of text.split('\n')) {
    const paragraphs = chapters.at(-1)?.paragraphs;
    const last = paragraphs?.at(-1);
    const [word = '', rest = ''] = line.split(/ (.*)/);
    if (word === '##') {
      const [heading, gist] = splitTranslation(rest);
      chapters.push({ heading, gist, paragraphs: [] });
    } else if (word === '###') headingParts = toHighlightTags(rest).split('｜');
    else if (word === '@grid' || word === '@compare') {
      const [title, chinese] = splitTranslation(rest);
      const gist = { title: chinese, rows: [] };
      last?.tables.push({ kind: TABLE_KINDS[word], title, rows: [], gist });
    } else if (word === '|') {
      const cells = rest.replace(/ \|$/, '').split(' | ').map(splitTranslation);
      const table = last?.tables.at(-1);
      table?.rows.push(cells.map(([original]) => original));
      table?.gist.rows.push(cells.map(([, chinese]) => chinese));
    } else if (word === '@formula') {
      const [tex = '', plain = ''] = rest.split(' | ');
      last?.formulas.push({ tex, plain, note: '' });
    } else if (word === '@note') {
      const formula = last?.formulas.at(-1);
      if (formula) formula.note = rest;
    } else if (word === '@picture') last?.pictures.push(rest);
    else if (line) {
      const [gist = '', summary = toHighlightTags(line)] = headingParts;
      const point = keySentence(summary);
      paragraphs?.push(createParagraph({ text: toHighlightTags(line), gist, summary, point }));
      headingParts = [];
    }
  }
  return numberParagraphs(chapters);
}

export const readTextFile = (path: string) => readFileSync(join(__dirname, path), 'utf8');
