import { hash } from '../random';

import { type Chapter, numberParagraphs, type Paragraph, createParagraph } from './document';
import type { Article } from './records';
import type { Piece, Story } from './stories';
import { stripHighlights } from './text';

/** Pairs of Chinese headings for the first two chapters of articles without their own headings. */
const HEADINGS: [string, string][] = [
  ['来龙去脉', '往细处看'],
  ['发生了什么', '还有几件事'],
  ['从头说起', '再往下看'],
];
const ENGLISH_HEADINGS = ['What happened', 'A closer look'] as const;
/** Number of points in an article's first chapter. */
const FIRST_POINTS = 3;

const captions = ({ id, hasCover }: Article, points: Paragraph[]) =>
  hasCover ? points.slice(0, hash(id) % 4).map(({ gist }) => gist) : [];

function createChapters(article: Article): Chapter[] {
  const { feature, piece, story, combinedArticles } = article;
  if (feature) return feature.chapters;
  if (!piece) {
    const pieces = combinedArticles.flatMap(({ piece: articlePiece }) => articlePiece ?? []);
    const paragraphs = pieces.map(({ title, summary }) =>
      createParagraph({ heading: title, gist: title, text: summary }),
    );
    return [{ heading: '各家怎么说', gist: '各家怎么说', paragraphs }, ...story.background];
  }
  const { points } = piece;
  const lead = createParagraph({
    summary: piece.summary,
    text: piece.text,
    pictures: captions(article, points),
  });
  const gists = HEADINGS[hash(piece.title) % HEADINGS.length] as [string, string];
  const headings = piece.english ? ENGLISH_HEADINGS : gists;
  const ownChapters: Chapter[] = [
    { heading: headings[0], gist: gists[0], paragraphs: [lead, ...points.slice(0, FIRST_POINTS)] },
    { heading: headings[1], gist: gists[1], paragraphs: points.slice(FIRST_POINTS) },
  ];
  if (piece.english) return ownChapters;
  return [...ownChapters, ...backgroundFor(piece, story)];
}

/** The share of a text's character pairs that another text contains, from 0 to 1. */
function similarity(text: string, other: string): number {
  const letters = text.replace(/[^\p{L}\p{N}]/gu, '');
  const pairs = Array.from({ length: letters.length - 1 }, (_, at) => letters.slice(at, at + 2));
  return pairs.filter((pair) => other.includes(pair)).length / pairs.length;
}

/** Texts with at least this similarity are treated as repetitions. */
const SIMILARITY_LIMIT = 0.22;

/**
 * Leaves out one background chapter: the one that repeats the article. If none does, the article's
 * position in the story decides, so that a story's articles differ.
 */
function backgroundFor(piece: Piece, { background, pieces }: Story): Chapter[] {
  const texts = [piece.summary, ...piece.points.map(({ summary }) => summary)].map(stripHighlights);
  const similarities = background.map(({ paragraphs }) =>
    Math.max(
      ...paragraphs.flatMap(({ point }) =>
        texts.map((text) => similarity(stripHighlights(point), text)),
      ),
    ),
  );
  const highest = Math.max(...similarities);
  const omitted =
    highest < SIMILARITY_LIMIT
      ? pieces.indexOf(piece) % background.length
      : similarities.indexOf(highest);
  return background.filter((_, index) => index !== omitted);
}

const chapterCache = new WeakMap<Article, Chapter[]>();

/** The full text of an article. Its page, key points and outline are made from it. */
export function chaptersOf(article: Article): Chapter[] {
  const chapters = chapterCache.get(article) ?? numberParagraphs(createChapters(article));
  chapterCache.set(article, chapters);
  return chapters;
}

/** The points that are shown with the article's summary. The key points leave them out. */
export const summaryPoints = ({ piece, viewpoints }: Article) =>
  piece ? viewpoints.slice(0, FIRST_POINTS) : viewpoints;

/** The article is too short to be summarized. */
export const isShort = ({ feature }: Article) => feature?.isShort ?? false;

/** A quote, a figure with its meaning, and a suggestion for the user. */
export function highlightsOf({ feature, piece, story }: Article) {
  const { quote = '', figure = ['', ''], thought = '' } = feature ?? piece ?? story.pieces[0] ?? {};
  return { quote, figure, thought };
}
