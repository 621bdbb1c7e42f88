import { maskClosedMarkup } from './formula';

/** A last line that could still become a heading, list item, code fence, rule or table. */
const BARE_MARKER = /(^|\n)[ \t]*(?:#{1,6}|[-*+_]{1,3}|\d{1,3}[.)]?|`{1,3}|>|\|[^\n]*)[ \t]*$/;
const TABLE_RULE = /^[ \t]*\|?[ \t]*:?-+:?[ \t]*(\||$)/m;
/**
 * A formula without its end. A dollar before a digit or Chinese text is usually a price or stock.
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
  let end = text.slice(start);
  if ((text.match(/^ {0,3}```/gm)?.length ?? 0) % 2 === 1) return text;

  const marker = BARE_MARKER.exec(end);
  if (marker && !(marker[0].includes('|') && TABLE_RULE.test(end))) {
    end = end.slice(0, marker.index);
  }
  const blanked = maskClosedMarkup(end);
  const formula = OPEN_FORMULA.exec(blanked);
  if (formula) end = end.slice(0, formula.index);
  const link = OPEN_LINK.exec(blanked.slice(0, end.length));
  if (link) end = end.slice(0, link.index) + link[1];

  end = end.replace(/(^|[^*])\*$/, '$1');
  if ((blanked.slice(0, end.length).match(/\*\*/g)?.length ?? 0) % 2 === 1) {
    end = end.trimEnd();
    end = end.endsWith('**') ? end.slice(0, -2) : `${end}**`;
  }
  return text.slice(0, start) + end;
}

/** Paragraphs of this length are split, at least `OPEN_END` characters before their end. */
const LONG_PARAGRAPH = 400;
const OPEN_END = 100;
const STRONG = /\*\*[^\s*]([^*]*[^\s*])?\*\*/g;

/**
 * Returns where a long, growing paragraph can be split between two letters, so that later text
 * can't change how the first part is parsed. Returns 0 if there is no such place.
 */
export function findSplitOffset(paragraph: string): number {
  if (paragraph.length < LONG_PARAGRAPH) return 0;
  const blanked = maskClosedMarkup(paragraph).replace(STRONG, (strong) =>
    ' '.repeat(strong.length),
  );
  const open = blanked.search(/[*_~`$\\[\]<&|]/);
  const certain = blanked.slice(
    0,
    open === -1 ? -OPEN_END : Math.min(open, blanked.length - OPEN_END),
  );
  return /^[^]*\p{L}(?=\p{L})/u.exec(certain)?.[0].length ?? 0;
}
