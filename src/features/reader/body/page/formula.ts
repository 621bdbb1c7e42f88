import katex from 'katex';

import { isClosingDollar } from '@/features/reader/body/closing-dollar';
import { escapeHtml } from '@/features/reader/body/html';

export interface Formula {
  tex: string;
  display: boolean;
  /** The punctuation after the formula, which must not start a line. */
  punctuation: string;
  /** The original text of the formula and its punctuation. */
  source: string;
  /** Offset at which the text continues after the formula and its punctuation. */
  end: number;
}

const DELIMITERS = [
  { open: '$$', close: '$$', display: true },
  { open: '\\[', close: '\\]', display: true },
  { open: '\\(', close: '\\)', display: false },
  { open: '$', close: '$', display: false },
];

/** Longer formulas take KaTeX seconds on a phone, and no article needs them. */
const MAX_LENGTH = 3000;

/**
 * Commands that define macros. With nested macros, a short text can grow exponentially until KaTeX
 * uses up the page's memory.
 */
const DEFINES_MACRO =
  /\\(?:[egx]?def|(?:future)?let|(?:re)?newcommand|providecommand)(?![A-Za-z@])/;

function findClose(text: string, close: string, from: number): number {
  for (let at = text.indexOf(close, from); at !== -1; at = text.indexOf(close, at + 1)) {
    let slashes = 0;
    while (text[at - 1 - slashes] === '\\') slashes++;
    if (slashes % 2 === 0) return at;
  }
  return -1;
}

/** Returns the formula that starts at `start`, if any. The dollar of a price doesn't start one. */
export function readFormula(text: string, start: number): Formula | undefined {
  const pair = DELIMITERS.find(({ open }) => text.startsWith(open, start));
  if (!pair) return undefined;
  const from = start + pair.open.length;
  const to = findClose(text, pair.close, from);
  const tex = text.slice(from, to);
  if (to === -1 || !tex.trim() || /\n[ \t]*\n/.test(tex)) return undefined;
  const end = to + pair.close.length;
  if (pair.open === '$' && !isClosingDollar(tex, text[end])) return undefined;
  const punctuation = /^[，。；：！？、）》」”’,.;:!?)]/.exec(text.slice(end, end + 1))?.[0] ?? '';
  const source = text.slice(start, end) + punctuation;
  return { tex, display: pair.display, punctuation, source, end: start + source.length };
}

/**
 * In a text that is still being streamed, replaces closed formulas and code with dots, and also
 * dollars that don't start a formula. Their characters then can't be taken for open Markdown. Spaces
 * would end bold text.
 */
export function maskClosedMarkup(text: string): string {
  const pattern = /(`+)[^`][^]*?\1|\\[^([]|[$\\]/g;
  let masked = '';
  for (let match = pattern.exec(text); match; match = pattern.exec(text)) {
    const [{ length }, code] = match;
    const start = match.index;
    if (!code) {
      // Skip escaped characters.
      if (length > 1) continue;
      const formula = readFormula(text, start);
      if (formula) {
        pattern.lastIndex = formula.end - formula.punctuation.length;
      } else {
        if (!/^\$(?!\$)/.test(text.slice(start, start + 2))) break;
        const close = findClose(text, '$', start + 1);
        if (close === -1 || close === text.length - 1) continue;
      }
    }
    masked += text.slice(masked.length, start) + '.'.repeat(pattern.lastIndex - start);
  }
  return masked + text.slice(masked.length);
}

const htmlBySource = new Map<string, string>();

/** Inline formulas with up to this many characters of TeX don't wrap. */
const SHORT_LENGTH = 24;

/** Returns undefined if the formula can't be typeset. */
function typeset({ tex, display }: Formula): string | undefined {
  if (tex.length > MAX_LENGTH || DEFINES_MACRO.test(tex)) return undefined;
  try {
    return katex.renderToString(tex, {
      displayMode: display,
      // KaTeX's default also outputs MathML, which doubles the size of the page's DOM.
      output: 'html',
      strict: false,
      trust: false,
      maxSize: 20,
    });
  } catch {
    // A syntax error, or a stack overflow from deep nesting.
    return undefined;
  }
}

/**
 * Returns the formula as HTML, or its original text if it can't be typeset. The result is cached,
 * because a stream renders its last paragraph many times.
 */
export function renderFormula(formula: Formula): string {
  const { tex, display, punctuation, source } = formula;
  let html = htmlBySource.get(source);
  if (html === undefined) {
    const typesetHtml = typeset(formula);
    const inlineClass = tex.length > SHORT_LENGTH ? 'kp-math' : 'kp-math kp-math--short';
    const label = escapeHtml(tex.trim());
    html = typesetHtml
      ? `<span class="${display ? 'kp-math-display' : inlineClass}"><span role="math" aria-label="${label}">${typesetHtml}</span>${punctuation}</span>`
      : escapeHtml(source);
    htmlBySource.set(source, html);
  }
  return html;
}
