import type { NodePiece } from './page-text';

const HIGHLIGHT_NAME = 'tw-locate';
const SPAN_CLASS = '__tw-locate-span';
const STYLE_ID = '__tw-locate-style';
const COLOR = 'rgba(255, 213, 79, 0.3)';

const hasRegistry = () => typeof Highlight === 'function' && Boolean(CSS.highlights);
const findSpans = () => document.querySelectorAll(`.${SPAN_CLASS}`);

function toRange(pieces: NodePiece[]): Range {
  const range = document.createRange();
  const first = pieces[0];
  const last = pieces[pieces.length - 1];
  if (first) range.setStart(first.node, first.start);
  if (last) range.setEnd(last.node, last.end);
  return range;
}

/** Highlights matches, each given as the parts of text nodes that it covers. */
export function applyHighlight(matches: NodePiece[][]): void {
  const isStyled = addStyle(matches.flat());
  try {
    if (hasRegistry() && isStyled) {
      CSS.highlights.set(HIGHLIGHT_NAME, new Highlight(...matches.map(toRange)));
      return;
    }
  } catch {
    // The page may have overwritten `CSS.highlights`.
  }
  // In reverse order: splitting a text node would shift the offsets of the pieces after it.
  for (const piece of matches.flat().reverse()) wrap(piece);
}

/**
 * Adds the highlight's colour, only for the element types that contain the passage: a rule for all
 * elements makes the browser recalculate every style of a long page. Returns false if the page's
 * Content-Security-Policy blocks the style, because a `Highlight` would then have no colour.
 */
function addStyle(pieces: NodePiece[]): boolean {
  removeStyle();
  const names = new Set(pieces.map(({ node }) => CSS.escape(node.parentElement?.localName ?? '')));
  const selectors = [...names].map((name) => `${name}::highlight(${HIGHLIGHT_NAME})`);
  const style = document.createElement('style');
  style.id = STYLE_ID;
  style.textContent = `${selectors.join()} { background-color: ${COLOR} }
.${SPAN_CLASS} { background-color: ${COLOR} }`;
  (document.head ?? document.documentElement).append(style);
  return Boolean(style.sheet?.cssRules.length);
}

function wrap({ node, start, end }: NodePiece) {
  if (!node.isConnected || start >= end) return;
  if (end < node.length) node.splitText(end);
  const covered = start > 0 ? node.splitText(start) : node;
  const span = document.createElement('span');
  span.className = SPAN_CLASS;
  span.style.backgroundColor = COLOR;
  covered.replaceWith(span);
  span.append(covered);
}

/** Removes the highlight. Text nodes stay split, because the page's own scripts may use them. */
export function clearOld(): void {
  try {
    // Some browsers repaint only if the `Highlight` itself changes.
    CSS.highlights.get(HIGHLIGHT_NAME)?.clear();
    CSS.highlights.delete(HIGHLIGHT_NAME);
  } catch {
    // The browser doesn't support `CSS.highlights`.
  }
  for (const span of findSpans()) span.replaceWith(...span.childNodes);
}

export function removeStyle(): void {
  document.getElementById(STYLE_ID)?.remove();
}

export function highlightAlive(): boolean {
  const highlight = hasRegistry() ? CSS.highlights.get(HIGHLIGHT_NAME) : undefined;
  if (!highlight) return findSpans().length > 0;
  return [...highlight].every((range) => !range.collapsed && range.startContainer.isConnected);
}

/** Scrolls to the start of a match. */
export function scrollToMatch(pieces: NodePiece[]): void {
  const parent = pieces[0]?.node.parentElement;
  if (!parent) return;
  if (parent.getBoundingClientRect().height <= window.innerHeight) {
    parent.scrollIntoView({ block: 'center' });
    return;
  }
  // The centre of a long element may be far from the passage.
  const root = document.scrollingElement ?? document.documentElement;
  const scroller = findScroller(parent) ?? root;
  const top = scroller === root ? 0 : scroller.getBoundingClientRect().top;
  const matchTop = toRange(pieces).getClientRects()[0]?.top ?? top;
  scroller.scrollBy({ top: matchTop - top - scroller.clientHeight / 3 });
  if (scroller !== root) scroller.scrollIntoView({ block: 'center' });
}

export function isInView(node: Text): boolean {
  const range = document.createRange();
  range.selectNodeContents(node);
  const { top, bottom } = range.getBoundingClientRect();
  return bottom >= 0 && top <= window.innerHeight;
}

function findScroller(element: Element): Element | null {
  for (
    let ancestor: Element | null = element;
    ancestor && ancestor !== document.body;
    ancestor = ancestor.parentElement
  ) {
    const scrolls = /auto|scroll/.test(getComputedStyle(ancestor).overflowY);
    if (scrolls && ancestor.scrollHeight > ancestor.clientHeight) return ancestor;
  }
  return null;
}
