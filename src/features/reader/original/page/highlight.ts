import type { NodePiece } from './page-text';

const HIGHLIGHT = 'tw-locate';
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

/** Marks each match, given as the pieces of text that it covers. */
export function applyHighlight(matches: NodePiece[][]): void {
  const isStyled = addStyle(matches.flat());
  try {
    if (hasRegistry() && isStyled) {
      CSS.highlights.set(HIGHLIGHT, new Highlight(...matches.map(toRange)));
      return;
    }
  } catch {
    // A page may have put something of its own in the registry's place.
  }
  // Backwards, so that no split moves a place that is still to come.
  for (const piece of matches.flat().reverse()) wrap(piece);
}

/**
 * The colour, for the kinds of elements that hold the passage: a rule for all would have a long page
 * work out every element's style anew. False where the page's own policy refuses the style, so that
 * a registered highlight would have no colour.
 */
function addStyle(pieces: NodePiece[]): boolean {
  removeStyle();
  const names = new Set(pieces.map(({ node }) => CSS.escape(node.parentElement?.localName ?? '')));
  const selectors = [...names].map((name) => `${name}::highlight(${HIGHLIGHT})`);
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

/** Split texts stay split: the page's own scripts may hold on to them. */
export function clearOld(): void {
  try {
    // Some browsers repaint only when the highlight itself changes.
    CSS.highlights.get(HIGHLIGHT)?.clear();
    CSS.highlights.delete(HIGHLIGHT);
  } catch {
    // There is no registry.
  }
  for (const span of findSpans()) span.replaceWith(...span.childNodes);
}

export function removeStyle(): void {
  document.getElementById(STYLE_ID)?.remove();
}

export function highlightAlive(): boolean {
  const highlight = hasRegistry() ? CSS.highlights.get(HIGHLIGHT) : undefined;
  if (!highlight) return findSpans().length > 0;
  return [...highlight].every((range) => !range.collapsed && range.startContainer.isConnected);
}

/** Brings the beginning of a match into view. */
export function scrollToMatch(pieces: NodePiece[]): void {
  const parent = pieces[0]?.node.parentElement;
  if (!parent) return;
  if (parent.getBoundingClientRect().height <= window.innerHeight) {
    parent.scrollIntoView({ block: 'center' });
    return;
  }
  // The middle of a long element may be far from the passage.
  const root = document.scrollingElement ?? document.documentElement;
  const scroller = findScroller(parent) ?? root;
  const top = scroller === root ? 0 : scroller.getBoundingClientRect().top;
  const place = toRange(pieces).getClientRects()[0]?.top ?? top;
  scroller.scrollBy({ top: place - top - scroller.clientHeight / 3 });
  if (scroller !== root) scroller.scrollIntoView({ block: 'center' });
}

export function isInView(node: Text): boolean {
  const range = document.createRange();
  range.selectNodeContents(node);
  const { top, bottom } = range.getBoundingClientRect();
  return bottom >= 0 && top <= window.innerHeight;
}

function findScroller(element: Element): Element | null {
  for (let box: Element | null = element; box && box !== document.body; box = box.parentElement) {
    const scrolls = /auto|scroll/.test(getComputedStyle(box).overflowY);
    if (scrolls && box.scrollHeight > box.clientHeight) return box;
  }
  return null;
}
