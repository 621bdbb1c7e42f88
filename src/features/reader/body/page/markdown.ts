import MarkdownIt from 'markdown-it';
import type { Token } from 'markdown-it';
import cjkFriendly from 'markdown-it-cjk-friendly';

import { markHighlights } from '@/features/reader/body/html';

import { renderFormula, readFormula } from './formula';
import { HEADING_ICON } from './icons';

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

// The only HTML that AI models often use, mostly in tables.
md.inline.ruler.before('escape', 'br', (state, silent) => {
  const [tag] = /^<br ?\/?>\n?/i.exec(state.src.slice(state.pos, state.pos + 7)) ?? [];
  if (!tag) return false;
  if (!silent) state.push('hardbreak', 'br', 0);
  state.pos += tag.length;
  return true;
});

md.core.ruler.push('classes', ({ tokens }) => {
  const addClass = (token: Token) => {
    const className = CLASSES[token.type];
    if (className) token.attrJoin('class', className);
    token.children?.forEach(addClass);
  };
  tokens.forEach(addClass);
  numberItems(tokens);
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
rules.table_open = () => '<div class="kp-table-wrap"><table class="kp-table">';
rules.table_close = () => '</table></div>';
rules.fence = (tokens, index) =>
  `<pre class="kp-codeblock"><code>${md.utils.escapeHtml(tokens[index]!.content)}</code></pre>`;
// Images become links: loading one could send data from the text to a server, so the user decides.
rules.image = (tokens, index) => {
  const token = tokens[index]!;
  const href = md.utils.escapeHtml(String(token.attrGet('src')));
  return `<a class="kp-link" href="${href}">${md.utils.escapeHtml(token.content || '图片')}</a>`;
};

/** Sets each item's number, which `list_item_open` shows as text. */
function numberItems(tokens: Token[]) {
  const nextNumbers: (number | undefined)[] = [];
  for (const token of tokens) {
    if (token.type === 'ordered_list_open') {
      nextNumbers.push(Number(token.attrGet('start') ?? 1));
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

/** A single "#" may start a hashtag. */
const HEADING_WITHOUT_SPACE = /^ {0,3}#{2,6}(?=[^#\s])/gm;

/** Renders each top-level block. */
export function renderBlocks(text: string): string[] {
  const tokens = md.parse(text.replace(HEADING_WITHOUT_SPACE, '$& '), {});
  const blocks: string[] = [];
  let start = 0;
  tokens.forEach(({ level, nesting }, index) => {
    if (level > 0 || nesting > 0) return;
    blocks.push(md.renderer.render(tokens.slice(start, index + 1), md.options, {}).trim());
    start = index + 1;
  });
  return blocks;
}

const plainMd = new MarkdownIt('zero').use(addFormulas);

/** Renders text without Markdown: escapes it, typesets formulas and highlights marked words. */
export function renderRichText(text?: string | null): string {
  return markHighlights(plainMd.renderInline(text ?? ''));
}
