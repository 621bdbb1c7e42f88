import { ORIGIN } from '../origin';
import { hash } from '../random';
import { chaptersOf, isShort } from '../world/article-text';
import { type Paragraph, paragraphsOf, sentencesOf, type Table } from '../world/document';
import type { Article } from '../world/records';
import { stripHighlights } from '../world/text';

interface Extend {
  extend_type: 1 | 2;
  table: { text: string }[][];
  table_merge?: { row_span: number; col_span: number; start_coordinate: [number, number] }[];
  overview_content: { text: string };
}

interface MountImage {
  img_url: string;
  caption: string;
  position_id: number;
  cropped_url?: string;
  crop_reason?: number;
}

/** A cited paragraph, with the text that the list of sources shows. */
interface Citation {
  position_id: number;
  content: string;
  translated_content?: string;
}

/** An outline node as it is sent to the app. */
export interface OutlineNode {
  id: number;
  parent_id: number;
  level: number;
  rank: number;
  theme?: string;
  headline?: string;
  content: string;
  extends?: Extend[];
  mount_images?: (MountImage | string)[];
  /** The paragraphs of the article that this node cites. */
  position_ids?: number[];
  /** For a multi-source article: groups of cited paragraphs, by the id of their source article. */
  positions?: Record<string, Citation[][]>;
}

type Draft = Omit<OutlineNode, 'id' | 'parent_id' | 'level' | 'rank'> & { children?: Draft[] };

/** Assigns ids, levels and ranks. Each node comes after its parent. */
function flattenNodes(drafts: Draft[]): OutlineNode[] {
  const nodes: OutlineNode[] = [];
  const addNodes = (siblings: Draft[], parent_id: number, level: number) =>
    siblings.forEach(({ children = [], ...draft }, rank) => {
      const id = nodes.length + 1;
      nodes.push({ id, parent_id, level, rank, ...draft });
      addNodes(children, id, level + 1);
    });
  addNodes(drafts, 0, 1);
  return nodes;
}

/** Size of a merged cell: 1 plus the number of following cells that contain `sign`. */
function span(next: (step: number) => string | undefined, sign: string): number {
  let length = 1;
  while (next(length) === sign) length += 1;
  return length;
}

function extendOf({ kind, gist: { title, rows } }: Table): Extend {
  const merges = rows.flatMap((row, y) =>
    row.flatMap((cell, x) => {
      if (cell === '<' || cell === '^') return [];
      const col_span = span((step) => row[x + step], '<');
      const row_span = span((step) => rows[y + step]?.[x], '^');
      const start_coordinate: [number, number] = [y, x];
      return col_span * row_span > 1 ? [{ col_span, row_span, start_coordinate }] : [];
    }),
  );
  return {
    extend_type: kind === 'grid' ? 1 : 2,
    table: rows.map((row) => row.map((cell) => ({ text: /^[<^]$/.test(cell) ? '' : cell }))),
    ...(merges.length > 0 && { table_merge: merges }),
    overview_content: { text: title },
  };
}

export const pictureUrl = (article: Article, caption: string) =>
  `${ORIGIN}/pictures/cover/${article.subject.id}-${hash(caption)}.jpg`;

/** Some images are sent as a plain URL, some with a cropped version. */
const imagesOf = (article: Article, { id, pictures }: Paragraph) =>
  pictures.map((caption) => {
    const img_url = pictureUrl(article, caption);
    if (hash(caption) % 4 === 0) return img_url;
    const cropped = hash(caption) % 3 === 0 && { cropped_url: img_url, crop_reason: 1 };
    return { img_url, caption, position_id: id, ...cropped };
  });

function pointDraft(article: Article, paragraph: Paragraph): Draft {
  const { id, gist, summary, point, text, tables } = paragraph;
  const cited = { position_ids: [id] };
  const remaining = (summary === text ? sentencesOf(text) : [])
    .map((sentence) => sentence.trim())
    .filter((sentence) => !point.includes(sentence));
  const details = remaining.map((content) => ({ content, ...cited }));
  // The first remaining sentence becomes a child node, the others become its children.
  const [detail, ...further] = details;
  const images = imagesOf(article, paragraph);
  return {
    theme: gist,
    content: point,
    ...cited,
    ...(tables.length > 0 && { extends: tables.map(extendOf) }),
    ...(images.length > 0 && { mount_images: images }),
    children: detail ? [{ ...detail, children: further }] : [],
  };
}

export const outlineOf = (article: Article): OutlineNode[] =>
  flattenNodes(
    chaptersOf(article).map(({ gist: heading, paragraphs }) => {
      const lead = paragraphs.find(({ gist }) => !gist);
      return {
        theme: heading,
        content: lead?.point ?? '',
        ...(lead && { position_ids: [lead.id] }),
        children: paragraphs
          .filter((paragraph) => paragraph !== lead)
          .map((paragraph) => pointDraft(article, paragraph)),
      };
    }),
  );

const citation = ({ id, text, summary }: Paragraph): Citation => ({
  position_id: id,
  content: stripHighlights(text),
  ...(summary !== text && { translated_content: stripHighlights(summary) }),
});

/** For each node of a multi-source outline. */
const MAX_CITED_SOURCES = 3;

/**
 * The outline of a multi-source article. Nodes cite source articles that contain the same
 * paragraph, but no short documents. Points below a heading are left out if they can't cite any.
 */
export function multiSourceOutlineOf(summary: Article, sources: Article[]): OutlineNode[] {
  const longSources = sources.filter((source) => !isShort(source));
  const cite = (isCited: (paragraph: Paragraph) => boolean) => {
    const found = longSources.flatMap((source) => {
      const paragraph = paragraphsOf(chaptersOf(source)).find(isCited);
      return paragraph ? [{ source, paragraph }] : [];
    });
    const positions = Object.fromEntries(
      found
        .slice(0, MAX_CITED_SOURCES)
        .map(({ source, paragraph }) => [source.id, [[citation(paragraph)]]]),
    );
    return { first: found[0], positions };
  };
  const drafts = chaptersOf(summary).map(({ heading, paragraphs }): Draft => {
    const lead = paragraphs.find(({ gist }) => !gist);
    return {
      headline: heading,
      content: lead?.point ?? '',
      positions: cite(({ text }) => text === lead?.text).positions,
      children: paragraphs
        .filter((paragraph) => paragraph !== lead)
        .flatMap(({ gist, summary, point }): Draft[] => {
          const { first, positions } = cite((paragraph) => paragraph.summary === summary);
          return first ? [{ headline: gist, content: point, positions }] : [];
        }),
    };
  });
  return flattenNodes(drafts);
}
