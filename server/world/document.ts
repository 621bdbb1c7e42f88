import { readFileSync } from 'node:fs';
import { join } from 'node:path';

import { plain } from './text';

export interface Table {
  kind: 'grid' | 'compare';
  title: string;
  /** A cell of "<" belongs to the one on its left, "^" to the one above. */
  rows: string[][];
  /** The same in Chinese. */
  gist: Pick<Table, 'title' | 'rows'>;
}

export interface Formula {
  tex: string;
  /** The same without typesetting, as the article's own page shows it. */
  plain: string;
  /** What its signs stand for; formulas inside stand between "$". */
  note: string;
}

/** `<hl>` marks what matters most in a text. */
export interface Paragraph {
  /** Its number in the article, from 1. */
  id: number;
  /** A title that the article itself shows. */
  heading: string;
  /** What it is about, in Chinese. Empty for the paragraph that leads its chapter. */
  gist: string;
  /** What it says, in Chinese. */
  summary: string;
  /** What it comes to, in words that need none of the others. */
  point: string;
  text: string;
  tables: Table[];
  formulas: Formula[];
  pictures: string[];
}

export interface Chapter {
  heading: string;
  /** The same in Chinese. */
  gist: string;
  paragraphs: Paragraph[];
}

export const paragraph = (known: Partial<Paragraph> & { text: string }): Paragraph => ({
  id: 0,
  heading: '',
  gist: '',
  summary: known.text,
  point: known.summary ?? known.text,
  tables: [],
  formulas: [],
  pictures: [],
  ...known,
});

export const numbered = (chapters: Chapter[]): Chapter[] => {
  let id = 0;
  return chapters.map((chapter) => ({
    ...chapter,
    paragraphs: chapter.paragraphs.map((one) => ({ ...one, id: ++id })),
  }));
};

export const paragraphsOf = (chapters: Chapter[]) =>
  chapters.flatMap(({ paragraphs }) => paragraphs);

/** How many characters there are to read, titles and tables included. */
export function sizeOf(chapters: Chapter[]): number {
  const texts = chapters.flatMap(({ heading, paragraphs }) => [
    heading,
    ...paragraphs.flatMap(({ heading: title, text, tables, pictures }) => [
      title,
      plain(text),
      ...pictures,
      ...tables.flatMap((table) => [table.title, ...table.rows.flat()]),
    ]),
  ]);
  return texts.join('').length;
}

/** The sentences of a text, each with the marks that begin or end in it. */
export const sentencesOf = (text: string) =>
  text.match(/.+?(?:[。！？]+[”’]?(?:<\/hl>)?[。！？]?|\.(?:<\/hl>)?(?= |$)|$)/g) ?? [];

/** The sentence that holds what is marked, else the first. */
const keySentence = (text: string) => {
  const sentences = sentencesOf(text);
  return (sentences.find((one) => one.includes('<hl>')) ?? sentences[0] ?? '').trim();
};

export const marked = (text: string) => text.replace(/==(.+?)==/g, '<hl>$1</hl>');

const KINDS = { '@grid': 'grid', '@compare': 'compare' } as const;

/** A text that a Chinese one may follow after "｜". */
const inBoth = (text: string) => {
  const [own = '', chinese = own] = text.split('｜');
  return [own, chinese] as const;
};

/**
 * Reads an article's text: "##" begins a chapter (with its Chinese heading after "｜"), "###" says
 * what the next paragraph is about (and, after "｜", what it says in Chinese), "==" marks, and lines
 * that begin with "@" or "|" add a table, a formula or a picture to the paragraph before them. The
 * sentence with the mark stands for its paragraph elsewhere, so it names what it speaks of.
 */
export function readChapters(text: string): Chapter[] {
  const chapters: Chapter[] = [];
  let about: string[] = [];
  for (const line of text.split('\n')) {
    const paragraphs = chapters.at(-1)?.paragraphs;
    const last = paragraphs?.at(-1);
    const [word = '', rest = ''] = line.split(/ (.*)/);
    if (word === '##') {
      const [heading, gist] = inBoth(rest);
      chapters.push({ heading, gist, paragraphs: [] });
    } else if (word === '###') about = marked(rest).split('｜');
    else if (word === '@grid' || word === '@compare') {
      const [title, chinese] = inBoth(rest);
      const gist = { title: chinese, rows: [] };
      last?.tables.push({ kind: KINDS[word], title, rows: [], gist });
    } else if (word === '|') {
      const cells = rest.replace(/ \|$/, '').split(' | ').map(inBoth);
      const table = last?.tables.at(-1);
      table?.rows.push(cells.map(([own]) => own));
      table?.gist.rows.push(cells.map(([, chinese]) => chinese));
    } else if (word === '@formula') {
      const [tex = '', written = ''] = rest.split(' | ');
      last?.formulas.push({ tex, plain: written, note: '' });
    } else if (word === '@note') {
      const formula = last?.formulas.at(-1);
      if (formula) formula.note = rest;
    } else if (word === '@picture') last?.pictures.push(rest);
    else if (line) {
      const [gist = '', summary = marked(line)] = about;
      const point = keySentence(summary);
      paragraphs?.push(paragraph({ text: marked(line), gist, summary, point }));
      about = [];
    }
  }
  return numbered(chapters);
}

export const readTextFile = (path: string) => readFileSync(join(__dirname, path), 'utf8');
