import { maskClosedMarkup } from './formula';

/** A last line that could still become a heading, list item, code fence, rule or table. */
const BARE_MARKER = /(^|\n)[ \t]*(?:#{1,6}|[-*+_]{1,3}|\d{1,3}[.)]?|`{1,3}|>|\|[^\n]*)[ \t]*$/;
const TABLE_DELIMITER_ROW = /^[ \t]*\|?[ \t]*:?-+:?[ \t]*(\||$)/m;
/**
 * A formula without its end. Ignores dollars before a digit or Chinese text, which usually belong
 * to a price or stock.
 */
const OPEN_FORMULA =
  /(?:\$\$|\\\[|\\\()[^]*$|\$(?![\s\d])(?:[^${\u2e80-\uffef]|\{[^$}]*(?:\}|$)){0,80}$|[$\\]$/;
const OPEN_LINK = /!?\[([^\]\n]*)\]\([^)\n]*$/;

/**
 * Prepares a text that is still being streamed for rendering. Closes or removes incomplete Markdown
 * and formulas at its end, which would be shown as raw characters.
 */
export function closeOpenMarkup(text: string): string {
  const start = text.lastIndexOf('\n\n') + 1;
  let tail = text.slice(start);
  if ((text.match(/^ {0,3}```/gm)?.length ?? 0) % 2 === 1) return text;

  const marker = BARE_MARKER.exec(tail);
  if (marker && !(marker[0].includes('|') && TABLE_DELIMITER_ROW.test(tail))) {
    tail = tail.slice(0, marker.index);
  }
  const masked = maskClosedMarkup(tail);
  const formula = OPEN_FORMULA.exec(masked);
  if (formula) tail = tail.slice(0, formula.index);
  const link = OPEN_LINK.exec(masked.slice(0, tail.length));
  if (link) tail = tail.slice(0, link.index) + link[1];

  tail = tail.replace(/(^|[^*])\*$/, '$1');
  if ((masked.slice(0, tail.length).match(/\*\*/g)?.length ?? 0) % 2 === 1) {
    tail = tail.trimEnd();
    tail = tail.endsWith('**') ? tail.slice(0, -2) : `${tail}**`;
  }
  return text.slice(0, start) + tail;
}

/**
 * Paragraphs with at least this many characters are split, at least `MIN_TAIL_LENGTH` characters
 * before their end.
 */
const LONG_PARAGRAPH = 400;
const MIN_TAIL_LENGTH = 100;
const STRONG = /\*\*[^\s*]([^*]*[^\s*])?\*\*/g;

/**
 * Returns where a long, growing paragraph can be split between two letters, so that later text
 * can't change how the first part is parsed. Returns 0 if there is no such place.
 */
export function findSplitOffset(paragraph: string): number {
  if (paragraph.length < LONG_PARAGRAPH) return 0;
  const masked = maskClosedMarkup(paragraph).replace(STRONG, (strong) => ' '.repeat(strong.length));
  const open = masked.search(/[*_~`$\\[\]<&|]/);
  const stablePart = masked.slice(
    0,
    open === -1 ? -MIN_TAIL_LENGTH : Math.min(open, masked.length - MIN_TAIL_LENGTH),
  );
  return /^[^]*\p{L}(?=\p{L})/u.exec(stablePart)?.[0].length ?? 0;
}
