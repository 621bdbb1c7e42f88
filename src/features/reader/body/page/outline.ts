import type { BodyImage, OutlineOp } from '@/features/reader/body/protocol';

import { createElement, fill } from './elements';
import { ARROW_ICON } from './icons';
import { renderRichText } from './markdown';
import { OutlineImages } from './outline-images';
import { renderTables, watchTables } from './outline-table';
import { post } from './post';

/**
 * Deeper nodes are rendered as siblings of their parent: a phone has no space for more levels, and
 * thousands of levels crash the page.
 */
const MAX_DEPTH = 10;

type LevelClass = 'ct-l1' | 'ct-l2-wrap' | 'ct-l3-wrap';

interface OutlineNode {
  op: OutlineOp;
  levelClass: LevelClass;
  /** The level at which the node is rendered, starting with 1. */
  depth: number;
  /** Determines the order among siblings. */
  rank: number;
  element: HTMLElement;
  /** The title. Only shown on the first two levels. */
  header: HTMLElement;
  text: HTMLElement;
  tables: HTMLElement;
  images: OutlineImages;
  children: HTMLElement;
}

function renderLocateButton(op: OutlineOp, className: string) {
  if (!op.hasPosition) return '';
  return `<button type="button" class="ct-mark ${className}" data-locate aria-label="查看原文出处"><span class="ct-mark-icon"></span></button>`;
}

/**
 * Adds the button after the text. If the text ends with a plain character, the two are kept
 * together, so that the button doesn't wrap alone.
 */
function withLocateButton(html: string, button: string) {
  const last = button && /[^>;\s]$/u.exec(html)?.[0];
  return last
    ? `${html.slice(0, -last.length)}<span class="ct-text-end">${last}${button}</span>`
    : html + button;
}

/** The node's theme, text and button as one run of text. Empty without theme and text. */
function renderQuoteLine(op: OutlineOp, theme = '') {
  if (!theme && !op.content) return '';
  const button = renderLocateButton(op, 'ct-locate-icon');
  const span = (part: string, html: string) => `<span class="ct-quotes-${part}">${html}</span>`;
  if (!op.content) {
    return `<div class="ct-quotes-wrapper">${span('theme', withLocateButton(renderRichText(theme), button))}</div>`;
  }
  const head = theme && span('theme', renderRichText(theme));
  return `<div class="ct-quotes-wrapper">${head}${span('text', withLocateButton(renderRichText(op.content), button))}</div>`;
}

function levelClassOf({ level = 1 }: OutlineOp): LevelClass {
  if (level <= 1) return 'ct-l1';
  return level === 2 ? 'ct-l2-wrap' : 'ct-l3-wrap';
}

/**
 * The tree of the outline tab. Nodes arrive in any order, and may arrive again with other content.
 */
export class Outline {
  readonly element = createElement('ct-root');
  private nodes = new Map<string, OutlineNode>();
  private byElement = new WeakMap<Element, OutlineNode>();
  /**
   * Nodes that can't be inserted yet, usually because their parent hasn't arrived, by parent id.
   */
  private waiting = new Map<string, OutlineNode[]>();
  private images = new Map<string, BodyImage[]>();
  private expanded = true;

  constructor() {
    this.element.addEventListener('click', (event) => this.handleTap(event.target as Element));
  }

  clear() {
    this.nodes.clear();
    this.waiting.clear();
    this.images.clear();
    this.element.textContent = '';
  }

  patch(ops: OutlineOp[]) {
    for (const op of ops) this.upsert(op);
    if (ops.length > 0) this.numberCards();
  }

  setImages(images: BodyImage[]) {
    const groups = new Map<string, BodyImage[]>();
    for (const image of images) {
      const group = groups.get(image.groupId);
      if (group) group.push(image);
      else groups.set(image.groupId, [image]);
    }
    for (const id of new Set([...this.images.keys(), ...groups.keys()])) {
      const node = this.nodes.get(id);
      node?.images.show(groups.get(id) ?? []);
      this.markLeaf(node);
    }
    this.images = groups;
  }

  expandAll(expanded: boolean) {
    this.expanded = expanded;
    for (const node of this.nodes.values()) this.setExpanded(node, expanded);
  }

  private upsert(op: OutlineOp) {
    const id = String(op.id);
    const old = this.nodes.get(id);
    const levelClass = levelClassOf(op);
    const node = old?.levelClass === levelClass ? old : this.create(op, levelClass);
    if (old && old !== node) {
      node.children.append(...old.children.childNodes);
      old.element.replaceWith(node.element);
    }
    const hasMoved = old !== node || old.op.parentId !== op.parentId || old.op.rank !== op.rank;
    node.op = op;
    this.nodes.set(id, node);
    this.render(node);
    if (hasMoved) this.insertWithWaiting(node);
    if (old !== node) node.images.show(this.images.get(id) ?? []);
    this.markLeaf(node);
  }

  private create(op: OutlineOp, levelClass: LevelClass): OutlineNode {
    const element = createElement(levelClass);
    const node: OutlineNode = {
      op,
      levelClass,
      depth: 1,
      rank: Infinity,
      element,
      header: createElement(levelClass === 'ct-l1' ? 'ct-l1-header' : 'ct-l2-header'),
      text: createElement(levelClass === 'ct-l1' ? 'ct-l1-content' : 'ct-text'),
      tables: createElement('ct-extends'),
      images: new OutlineImages(),
      children: createElement(levelClass === 'ct-l3-wrap' ? 'ct-l4-container' : 'ct-children'),
    };
    const content = [node.text, node.tables, node.images.element, node.children];
    if (levelClass === 'ct-l1') {
      element.append(node.header, ...content);
    } else if (levelClass === 'ct-l2-wrap') {
      const body = createElement('ct-l3-container');
      body.append(...content);
      element.append(node.header, body);
      this.setExpanded(node, this.expanded);
    } else {
      element.append(...content);
    }
    this.byElement.set(element, node);
    return node;
  }

  private render({ op, levelClass, header, text, tables, element }: OutlineNode) {
    if (levelClass === 'ct-l1') {
      const subject =
        op.subject && `<div class="ct-l1-subject">${renderRichText(op.subject)}</div>`;
      fill(
        header,
        `<div class="ct-l1-title-wrap"><span class="ct-l1-number"></span><div class="ct-l1-title-content">${subject}<h2 class="ct-l1-title">${withLocateButton(renderRichText(op.theme), renderLocateButton(op, 'ct-l1-quotes-btn'))}</h2></div></div>`,
      );
      const lead = withLocateButton(
        renderRichText(op.content),
        renderLocateButton(op, 'ct-quotes-btn'),
      );
      fill(text, op.content ? `<span class="ct-content-text">${lead}</span>` : '');
    } else if (levelClass === 'ct-l2-wrap') {
      const subject =
        op.subject && `<div class="ct-l2-subject">${renderRichText(op.subject)}</div>`;
      fill(
        header,
        `<div class="ct-l2-title-content">${subject}<h3 class="ct-l2-title">${withLocateButton(renderRichText(op.theme), renderLocateButton(op, 'ct-l2-quotes-btn'))}</h3></div><button type="button" class="ct-l2-arrow" aria-label="展开或收起">${ARROW_ICON}</button>`,
      );
      this.updateAriaExpanded(element);
      fill(text, renderQuoteLine(op));
    } else {
      fill(text, renderQuoteLine(op, op.theme));
    }
    fill(tables, renderTables(op.tables ?? []));
    watchTables(tables);
  }

  /** Inserts a node, then the nodes that were waiting for it. */
  private insertWithWaiting(first: OutlineNode) {
    const nodes = [first];
    for (const node of nodes) {
      // A node that has arrived again at another level has been replaced.
      const id = String(node.op.id);
      if (this.nodes.get(id) !== node || !this.insert(node)) continue;
      nodes.push(...(this.waiting.get(id) ?? []));
      this.waiting.delete(id);
    }
  }

  /**
   * Returns false if the node has to wait, because its parent is missing, is waiting, too, or is
   * one of its own descendants.
   */
  private insert(node: OutlineNode): boolean {
    const { op, element } = node;
    const parentId = String(op.parentId);
    const isCard = node.levelClass === 'ct-l1';
    const parent = isCard ? undefined : this.nodes.get(parentId);
    const isTooDeep = parent?.depth === MAX_DEPTH;
    const parentList = isTooDeep ? parent.element.parentElement : parent?.children;
    const container = isCard ? this.element : parentList;
    if (!container || !this.element.contains(container) || element.contains(container)) {
      this.waiting.set(parentId, [...(this.waiting.get(parentId) ?? []), node]);
      return false;
    }
    node.depth = isTooDeep ? MAX_DEPTH : (parent?.depth ?? 0) + 1;
    node.rank = isTooDeep ? parent.rank : (op.rank ?? 0);
    let next: Element | null = null;
    let sibling = container.lastElementChild;
    while (sibling && (sibling === element || this.byElement.get(sibling)!.rank > node.rank)) {
      if (sibling !== element) next = sibling;
      sibling = sibling.previousElementSibling;
    }
    container.insertBefore(element, next);
    this.markLeaf(parent);
    return true;
  }

  /** A second-level node without content to collapse has no arrow. */
  private markLeaf(node: OutlineNode | undefined) {
    if (node?.levelClass !== 'ct-l2-wrap') return;
    const parts = [node.text, node.tables, node.images.element, node.children];
    node.element.toggleAttribute(
      'data-leaf',
      parts.every((part) => !part.hasChildNodes()),
    );
  }

  private numberCards() {
    [...this.element.children].forEach((card, index) => {
      const number = card.querySelector('.ct-l1-number');
      const text = String(index + 1).padStart(2, '0');
      if (number && number.textContent !== text) number.textContent = text;
    });
  }

  private setExpanded({ levelClass, element }: OutlineNode, expanded: boolean) {
    if (levelClass !== 'ct-l2-wrap') return;
    element.setAttribute('data-expanded', String(expanded));
    this.updateAriaExpanded(element);
  }

  private updateAriaExpanded(element: HTMLElement) {
    const expanded = element.getAttribute('data-expanded')!;
    element.querySelector('.ct-l2-arrow')?.setAttribute('aria-expanded', expanded);
  }

  private handleTap(target: Element) {
    const element = target.closest('.ct-l1, .ct-l2-wrap, .ct-l3-wrap');
    const node = element && this.byElement.get(element);
    if (!node) return;
    const nodeId = String(node.op.id);
    if (target.closest('[data-locate]')) {
      post({ type: 'locate', nodeId, outlineContent: node.op.content ?? '' });
      return;
    }
    const image = target.closest('[data-image]');
    if (image) {
      post({ type: 'image_tap', groupId: nodeId, index: Number(image.getAttribute('data-image')) });
      return;
    }
    const table = target.closest('[data-unfold]')?.closest('.ct-table');
    if (table) table.setAttribute('data-unfolded', '');
    if (!target.closest('.ct-l2-header') || document.getSelection()?.toString()) return;
    if (node.element.hasAttribute('data-leaf')) return;
    const expanded = node.element.getAttribute('data-expanded') !== 'true';
    this.setExpanded(node, expanded);
    post({ type: 'expand_change', nodeId, expanded });
  }
}
