import katex from 'katex';

import { endsFormula } from '../dollars';
import { escapeHtml } from '../html';

export interface Formula {
  tex: string;
  display: boolean;
  /** The punctuation behind it, which must not begin a line. */
  sign: string;
  /** The formula and its sign as they are written. */
  source: string;
  /** Where the text goes on behind the formula. */
  end: number;
}

const PAIRS = [
  { open: '$$', close: '$$', display: true },
  { open: '\\[', close: '\\]', display: true },
  { open: '\\(', close: '\\)', display: false },
  { open: '$', close: '$', display: false },
];

/** Longer formulas take seconds to typeset on a phone, and no article needs them. */
const MAX_LENGTH = 3000;

/**
 * Commands that define macros. KaTeX would expand a short text with nested macros until the page runs
 * out of memory; no other command grows exponentially.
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

/** Reads the formula that begins at a place of a text; prices and other lone dollars are none. */
export function readFormula(text: string, start: number): Formula | undefined {
  const pair = PAIRS.find(({ open }) => text.startsWith(open, start));
  if (!pair) return undefined;
  const from = start + pair.open.length;
  const to = findClose(text, pair.close, from);
  const tex = text.slice(from, to);
  if (to === -1 || !tex.trim() || /\n[ \t]*\n/.test(tex)) return undefined;
  const end = to + pair.close.length;
  if (pair.open === '$' && !endsFormula(tex, text[end])) return undefined;
  const sign = /^[，。；：！？、）》」”’,.;:!?)]/.exec(text.slice(end, end + 1))?.[0] ?? '';
  const source = text.slice(start, end) + sign;
  return { tex, display: pair.display, sign, source, end: start + source.length };
}

/**
 * Blanks what is closed in a text that still grows: formulas and code, which may hold any sign, and
 * dollars that turned out to begin no formula.
 */
export function blankClosed(text: string): string {
  const signs = /(`+)[^`][^]*?\1|\\[^([]|[$\\]/g;
  let blanked = '';
  for (let sign = signs.exec(text); sign; sign = signs.exec(text)) {
    const [{ length }, code] = sign;
    const start = sign.index;
    if (!code) {
      // An escaped sign.
      if (length > 1) continue;
      const formula = readFormula(text, start);
      if (formula) {
        signs.lastIndex = formula.end - formula.sign.length;
      } else {
        if (!/^\$(?!\$)/.test(text.slice(start, start + 2))) break;
        const close = findClose(text, '$', start + 1);
        if (close === -1 || close === text.length - 1) continue;
      }
    }
    blanked += text.slice(blanked.length, start) + ' '.repeat(signs.lastIndex - start);
  }
  return blanked + text.slice(blanked.length);
}

const drawn = new Map<string, string>();

/** Longer formulas may break inside. */
const SHORT_LENGTH = 24;

/** Returns undefined if the formula can't be typeset. */
function typeset({ tex, display }: Formula): string | undefined {
  if (tex.length > MAX_LENGTH || DEFINES_MACRO.test(tex)) return undefined;
  try {
    return katex.renderToString(tex, {
      displayMode: display,
      // Its second form, for screen readers, would double what the page draws.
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
 * The formula as HTML, or as it is written if it can't be typeset. A stream draws its last paragraph
 * many times, so each is set only once.
 */
export function drawFormula(formula: Formula): string {
  const { tex, display, sign, source } = formula;
  let html = drawn.get(source);
  if (html === undefined) {
    const set = typeset(formula);
    const inline = tex.length > SHORT_LENGTH ? 'kp-math' : 'kp-math kp-math--short';
    const label = escapeHtml(tex.trim());
    html = set
      ? `<span class="${display ? 'kp-math-display' : inline}"><span role="math" aria-label="${label}">${set}</span>${sign}</span>`
      : escapeHtml(source);
    drawn.set(source, html);
  }
  return html;
}
