import MarkdownIt from 'markdown-it';
import type { Token } from 'markdown-it';
import cjkFriendly from 'markdown-it-cjk-friendly';

import { markHighlights } from '../html';
import { renderFormula, readFormula } from './formula';
import { HEADING_ICON } from './icons';

/**
 * The smallest part of the text that is rendered and replaced as a whole: a top-level block, a list
 * item or a table row.
 */
export interface Unit {
  html: string;
  /** The line on which the unit starts. */
  line: number;
  /** For a table row: the line on which its table starts. */
  tableLine?: number;
  /** Only the items of an ordered list have a number. */
  item?: { number?: number; startsList: boolean };
}

const CLASSES: Record<string, string> = {
  paragraph_open: 'kp-paragraph',
  bullet_list_open: 'kp-list',
  ordered_list_open: 'kp-list',
  list_item_open: 'kp-list-item',
  strong_open: 'kp-hl',
  em_open: 'kp-em',
  s_open: 'kp-del',
  code_inline: 'kp-code',
  blockquote_open: 'kp-quote',
  hr: 'kp-hr',
  link_open: 'kp-link',
};

function addFormulas(md: MarkdownIt) {
  md.inline.ruler.before('escape', 'formula', (state, silent) => {
    const formula = readFormula(state.src, state.pos);
    if (!formula) return false;
    if (!silent) state.push('formula', '', 0).meta = formula;
    state.pos = formula.end;
    return true;
  });
  md.renderer.rules.formula = (tokens, index) => renderFormula(tokens[index]!.meta);
}

const md = new MarkdownIt({ html: false, breaks: true }).use(cjkFriendly).use(addFormulas);
// AI models indent text freely, put horizontal rules (`---`) right below paragraphs, and use
// "[注]: …" as visible text.
md.disable(['code', 'lheading', 'reference']);

// Without this rule, the lines of a display formula could be parsed as list items.
md.block.ruler.before(
  'table',
  'formula_lines',
  (state, line, endLine, silent) => {
    const start = state.bMarks[line]! + state.tShift[line]!;
    if (!/^(\$\$|\\\[)/.test(state.src.slice(start, start + 2))) return false;
    const formula = readFormula(state.src, start);
    if (!formula || formula.end > state.eMarks[endLine - 1]!) return false;
    if (silent) return true;
    let next = line + 1;
    while (state.bMarks[next]! < formula.end && next < endLine) next++;
    state.push('paragraph_open', 'p', 1).map = [line, next];
    const inline = state.push('inline', '', 0);
    inline.content = state.getLines(line, next, state.blkIndent, false).trim();
    inline.map = [line, next];
    inline.children = [];
    state.push('paragraph_close', 'p', -1);
    state.line = next;
    return true;
  },
  { alt: ['paragraph', 'blockquote', 'list'] },
);

md.core.ruler.push('classes', ({ tokens }) => {
  const addClass = (token: Token) => {
    const className = CLASSES[token.type];
    if (className) token.attrJoin('class', className);
    token.children?.forEach(addClass);
  };
  tokens.forEach(addClass);
});

const { rules } = md.renderer;
// markdown-it leaves out the `<p>` in lists without blank lines between the items. Always render
// it, so that all lists look the same.
rules.paragraph_open = () => '<p class="kp-paragraph">';
rules.paragraph_close = () => '</p>';
rules.heading_open = (tokens, index) => {
  const { tag } = tokens[index]!;
  return tag === 'h1'
    ? `<h1 class="kp-heading">${HEADING_ICON}<span class="kp-heading-text">`
    : `<${tag} class="kp-subheading kp-${tag}">`;
};
rules.heading_close = (tokens, index) => {
  const { tag } = tokens[index]!;
  return tag === 'h1' ? '</span></h1>' : `</${tag}>`;
};
rules.list_item_open = (tokens, index) => {
  const { meta } = tokens[index]!;
  const marker =
    meta?.number === undefined
      ? '<span class="kp-list-dot"></span>'
      : `<span class="kp-list-number">${meta.number}.</span>`;
  return `<li class="kp-list-item">${marker}<div class="kp-list-item-content">`;
};
rules.list_item_close = () => '</div></li>';
rules.fence = (tokens, index) =>
  `<pre class="kp-codeblock"><code>${md.utils.escapeHtml(tokens[index]!.content)}</code></pre>`;
// Images become links: loading one could send data from the text to a server, so the user decides.
rules.image = (tokens, index) => {
  const token = tokens[index]!;
  const href = md.utils.escapeHtml(String(token.attrGet('src')));
  return `<a class="kp-link" href="${href}">${md.utils.escapeHtml(token.content || '图片')}</a>`;
};

/** Returns the index of the token that closes the block or list item opened at `start`. */
function closingIndex(tokens: Token[], start: number): number {
  let depth = 0;
  for (let index = start; index < tokens.length; index++) {
    depth += tokens[index]!.nesting;
    if (depth === 0) return index;
  }
  return tokens.length - 1;
}

function numberItems(tokens: Token[], firstNumber?: number) {
  const nextNumbers: (number | undefined)[] = [];
  for (const token of tokens) {
    if (token.type === 'ordered_list_open') {
      const startNumber = Number(token.attrGet('start') ?? 1);
      nextNumbers.push(token.level === 0 && firstNumber !== undefined ? firstNumber : startNumber);
      firstNumber = undefined;
    } else if (token.type === 'bullet_list_open') {
      nextNumbers.push(undefined);
    } else if (token.type.endsWith('_list_close')) {
      nextNumbers.pop();
    } else if (token.type === 'list_item_open') {
      const number = nextNumbers[nextNumbers.length - 1];
      token.meta = { number };
      if (number !== undefined) nextNumbers[nextNumbers.length - 1] = number + 1;
    }
  }
}

/**
 * Parses a text into units. If the text continues an ordered list, `firstNumber` is the number of
 * the text's first item.
 */
export function readUnits(text: string, firstNumber?: number): Unit[] {
  const tokens = md.parse(text, {});
  numberItems(tokens, firstNumber);
  const units: Unit[] = [];
  const render = (from: number, to: number) =>
    md.renderer.render(tokens.slice(from, to + 1), md.options, {});
  for (let index = 0; index < tokens.length; index++) {
    const token = tokens[index]!;
    const end = closingIndex(tokens, index);
    if (token.type === 'table_open') {
      for (let row = index + 1; row < end; row++) {
        if (tokens[row]!.type !== 'tr_open') continue;
        const [line, tableLine] = [tokens[row]!.map![0], token.map![0]];
        units.push({ html: render(row, closingIndex(tokens, row)), line, tableLine });
      }
      index = end;
      continue;
    }
    if (!token.type.endsWith('_list_open')) {
      units.push({ html: render(index, end), line: token.map![0] });
      index = end;
      continue;
    }
    for (let item = index + 1; item < end; item = closingIndex(tokens, item) + 1) {
      units.push({
        html: render(item, closingIndex(tokens, item)),
        line: tokens[item]!.map![0],
        item: { number: tokens[item]!.meta.number, startsList: item === index + 1 },
      });
    }
    index = end;
  }
  return units;
}

const plainMd = new MarkdownIt('zero').use(addFormulas);

/** Renders text without Markdown: escapes it, typesets formulas and highlights marked words. */
export function renderRichText(text?: string | null): string {
  return markHighlights(plainMd.renderInline(text ?? ''));
}
