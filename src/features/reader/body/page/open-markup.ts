import { maskClosedMarkup } from './formula';

/** An end that could still become a heading, list item, code fence, rule or table. */
const BARE_MARKER =
  /(^|\n)[ \t]*(?:#{1,6}|[-*+_]{1,3}|\d{1,3}[.)]?|`{1,3}|>|\|[^\n]*(?:\n[ \t|:-]*)?)[ \t]*$/;
const TABLE_DELIMITER_ROW = /^[ \t]*\|?[ \t]*:?-+:?[ \t]*(?:\|.*)?\n/m;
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

  tail = tail.replace(/(^|[^*])\*$/, '$1').replace(/<(br? ?\/?)?$/i, '');
  if ((masked.slice(0, tail.length).match(/\*\*/g)?.length ?? 0) % 2 === 1) {
    tail = tail.trimEnd();
    tail = tail.endsWith('**') ? tail.slice(0, -2) : `${tail}**`;
  }
  return text.slice(0, start) + tail;
}
