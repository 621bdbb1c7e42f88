import { toWholeText } from '@/platform/text/whole-text';

const MOST_PIECES = 200;
const LENGTH_BUDGET = 4000;
const LONGEST_WHOLE_LINE = 29;
const LINE_START = 20;
const LINE_END = 10;

/** The text of a cited paragraph without its tags and links, each of which leaves a line break. */
function extractReadableText(content: string): string {
  return content
    .replace(/<[^>]*>/g, '\n')
    .replace(/<\S+/g, '\n')
    .replace(/https?:\/\/\S+/g, '\n')
    .replace(/\s+/g, (space) => (space.includes('\n') ? '\n' : space))
    .trim();
}

/** The passage that cited paragraphs make up, one line or more for each; '' when none is readable. */
export function buildAnchor(
  positions: readonly ({ content?: unknown } | null | undefined)[] | null | undefined,
): string {
  const pieces: string[] = [];
  let length = 0;
  for (const position of positions ?? []) {
    if (pieces.length >= MOST_PIECES || length >= LENGTH_BUDGET) break;
    const content = position?.content;
    const piece = typeof content === 'string' ? extractReadableText(content) : '';
    if (!piece) continue;
    pieces.push(piece);
    length += piece.length;
  }
  return pieces.join('\n');
}

// In a text directive a hyphen would mark a prefix or a suffix.
const encodeDirective = (text: string) =>
  encodeURIComponent(toWholeText(text)).replaceAll('-', '%2D');

/** An address at which a browser itself finds the passage, by its longest line. */
export function buildTextFragmentUrl(url: string, anchor: string): string {
  const lines = anchor.split('\n').map((line) => line.trim());
  const longest = lines.reduce((best, line) => (line.length > best.length ? line : best), '');
  if (!longest) return url;
  const characters = Array.from(longest);
  const directive =
    characters.length <= LONGEST_WHOLE_LINE
      ? encodeDirective(longest)
      : [characters.slice(0, LINE_START), characters.slice(-LINE_END)]
          .map((part) => encodeDirective(part.join('')))
          .join(',');
  return `${url}${url.includes('#') ? '' : '#'}:~:text=${directive}`;
}

const CLAUSE_END = /(?<=[。！？；，!?;,])|\n/;

/** The same for browsers as they are: they find whole words only, which the cuts above may split. */
export function buildPassageUrl(url: string, anchor: string): string {
  const clauses = anchor.split(CLAUSE_END).map((clause) => clause.trim());
  const whole = clauses.filter((clause) => Array.from(clause).length <= LONGEST_WHOLE_LINE);
  return buildTextFragmentUrl(url, whole.some(Boolean) ? whole.join('\n') : anchor);
}
