import { toWellFormed } from '@/platform/text/well-formed';

const MAX_PIECES = 200;
const LENGTH_BUDGET = 4000;
/** In a text fragment, only the start and the end of a longer line are given. */
const MAX_WHOLE_LINE_LENGTH = 29;
const LINE_START_LENGTH = 20;
const LINE_END_LENGTH = 10;

/** Removes tags and links from a cited paragraph. Each one leaves a line break. */
function extractReadableText(content: string): string {
  return content
    .replace(/<[^>]*>/g, '\n')
    .replace(/<\S+/g, '\n')
    .replace(/https?:\/\/\S+/g, '\n')
    .replace(/\s+/g, (space) => (space.includes('\n') ? '\n' : space))
    .trim();
}

/** Joins cited paragraphs into the passage to find. Returns '' if none of them contains text. */
export function buildAnchor(
  positions: readonly ({ content?: unknown } | null | undefined)[] | null | undefined,
): string {
  const pieces: string[] = [];
  let length = 0;
  for (const position of positions ?? []) {
    if (pieces.length >= MAX_PIECES || length >= LENGTH_BUDGET) break;
    const content = position?.content;
    const piece = typeof content === 'string' ? extractReadableText(content) : '';
    if (!piece) continue;
    pieces.push(piece);
    length += piece.length;
  }
  return pieces.join('\n');
}

// An unescaped hyphen would mark a prefix or suffix in a text fragment.
const encodeDirective = (text: string) =>
  encodeURIComponent(toWellFormed(text)).replaceAll('-', '%2D');

/** Adds a text fragment to the URL, with which the browser finds the passage's longest line. */
export function buildTextFragmentUrl(url: string, passage: string): string {
  const lines = passage.split('\n').map((line) => line.trim());
  const longest = lines.reduce((best, line) => (line.length > best.length ? line : best), '');
  if (!longest) return url;
  const characters = Array.from(longest);
  const directive =
    characters.length <= MAX_WHOLE_LINE_LENGTH
      ? encodeDirective(longest)
      : [characters.slice(0, LINE_START_LENGTH), characters.slice(-LINE_END_LENGTH)]
          .map((part) => encodeDirective(part.join('')))
          .join(',');
  return `${url}${url.includes('#') ? '' : '#'}:~:text=${directive}`;
}

const CLAUSE_END = /(?<=[。！？；，!?;,])|\n/;

/**
 * Like `buildTextFragmentUrl`, but prefers whole clauses. Browsers match only whole words, and a
 * shortened line may start or end inside a word.
 */
export function buildPassageUrl(url: string, passage: string): string {
  const clauses = passage.split(CLAUSE_END).map((clause) => clause.trim());
  const shortClauses = clauses.filter(
    (clause) => Array.from(clause).length <= MAX_WHOLE_LINE_LENGTH,
  );
  return buildTextFragmentUrl(url, shortClauses.some(Boolean) ? shortClauses.join('\n') : passage);
}
