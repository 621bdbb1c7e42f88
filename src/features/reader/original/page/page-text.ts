import { normalizeForMatch } from '@/features/reader/original/normalize-for-match';

import type { Match } from './find-passage';

const SKIPPED_TAGS = new Set(['SCRIPT', 'STYLE', 'NOSCRIPT', 'TEMPLATE']);
/** Skipped, because tables of contents repeat the article's headings. */
const NAVIGATION = 'nav, [role=navigation]';

/** The page's visible text, normalized and joined, and the text nodes that it comes from. */
export interface PageText {
  text: string;
  nodes: Text[];
  /** Offset in `text` at which each node's text starts. */
  starts: number[];
}

export interface NodePiece {
  node: Text;
  start: number;
  end: number;
}

/** Results of `isSkipped`, so that each element is checked only once. */
type SkippedCache = Map<Element, boolean>;

/** Whether the search skips an element: scripts, navigation and hidden elements. */
function isSkipped(element: Element, cache: SkippedCache): boolean {
  const cached = cache.get(element);
  if (cached !== undefined) return cached;
  const skipped =
    SKIPPED_TAGS.has(element.tagName.toUpperCase()) ||
    element.closest(NAVIGATION) !== null ||
    !isShown(element, cache);
  cache.set(element, skipped);
  return skipped;
}

function isShown(element: Element, cache: SkippedCache): boolean {
  // The fast check. It is also false for visible elements with `display: contents`.
  if (element.checkVisibility?.({ visibilityProperty: true })) return true;
  const { display, visibility } = getComputedStyle(element);
  if (display === 'none' || visibility === 'hidden') return false;
  const { parentElement } = element;
  return !parentElement || element === document.body || !isSkipped(parentElement, cache);
}

export function readPage(body: Element): PageText {
  const walker = document.createTreeWalker(body, NodeFilter.SHOW_TEXT);
  const cache: SkippedCache = new Map();
  const texts: string[] = [];
  const nodes: Text[] = [];
  const starts: number[] = [];
  let length = 0;
  while (walker.nextNode()) {
    const node = walker.currentNode as Text;
    if (!node.parentElement || isSkipped(node.parentElement, cache)) continue;
    const text = normalizeForMatch(node.data);
    if (!text) continue;
    texts.push(text);
    nodes.push(node);
    starts.push(length);
    length += text.length;
  }
  return { text: texts.join(''), nodes, starts };
}

// `CLUSTERS` splits a text into parts that can be normalized separately. `COMBINING` characters
// stay with the character before them, because normalizing may merge the two. `SINGLE` characters
// keep their length when normalized, so a run of them can stay one part.
const COMBINING = '[\\p{M}\\u1160-\\u11ff\\uff9e\\uff9f]';
const SINGLE = '[!-~‘’“”、。\\u4e00-\\u9fff！-～]';
const CLUSTERS = new RegExp(`${SINGLE}+(?!${COMBINING})|.${COMBINING}*`, 'gsu');

/** Converts a range of a node's normalized text into a range of its original text. */
function toRawRange(raw: string, start: number, end: number) {
  let length = 0;
  let rawStart = -1;
  for (const { 0: cluster, index } of raw.matchAll(CLUSTERS)) {
    const text = normalizeForMatch(cluster);
    const isOneToOne = text.length === cluster.length;
    if (rawStart === -1 && length + text.length > start) {
      rawStart = isOneToOne ? index + start - length : index;
    }
    if (length + text.length >= end) {
      return { start: rawStart, end: index + (isOneToOne ? end - length : cluster.length) };
    }
    length += text.length;
  }
  return { start: Math.max(rawStart, 0), end: raw.length };
}

/** The parts of text nodes that a match covers. */
export function toNodePieces({ nodes, starts, text }: PageText, match: Match): NodePiece[] {
  const pieces: NodePiece[] = [];
  for (let index = nodeAt(starts, match.start); index < nodes.length; index++) {
    const nodeStart = starts[index] ?? 0;
    const node = nodes[index];
    if (!node || nodeStart >= match.end) break;
    const end = Math.min(match.end, starts[index + 1] ?? text.length) - nodeStart;
    pieces.push({ node, ...toRawRange(node.data, Math.max(match.start - nodeStart, 0), end) });
  }
  return pieces;
}

/** Returns the index of the last node that starts at or before an offset. */
function nodeAt(starts: number[], offset: number): number {
  let low = 0;
  let high = starts.length - 1;
  while (low < high) {
    const middle = Math.ceil((low + high) / 2);
    if ((starts[middle] ?? 0) <= offset) low = middle;
    else high = middle - 1;
  }
  return low;
}
