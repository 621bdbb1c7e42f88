import { readUnits, type Unit } from './markdown';
import { morph } from './morph';
import { findSplitOffset, closeOpenMarkup } from './open-markup';

interface RenderedUnit extends Unit {
  element: Element;
}

function createElement(html: string): Element {
  const template = document.createElement('template');
  template.innerHTML = html;
  return template.content.firstElementChild!;
}

const isOrdered = ({ item }: Unit) => item?.number !== undefined;
const isHeadRow = ({ line, tableLine }: Unit) => line === tableLine;
const isParagraph = (unit: Unit | undefined) =>
  Boolean(unit && !unit.item && /^<p /.test(unit.html));

const sameContainer = (a: Unit, b: Unit) =>
  isOrdered(a) === isOrdered(b) &&
  a.item?.startsList === b.item?.startsList &&
  isHeadRow(a) === isHeadRow(b);

const sameUnit = (a: Unit | undefined, b: Unit) => a?.html === b.html && sameContainer(a, b);

/** Returns the offset at which the first `count` lines end. */
const endOfLines = (text: string, count: number) => {
  let offset = 0;
  for (let line = 0; line < count; line++) offset = text.indexOf('\n', offset) + 1;
  return offset;
};

const TABLE =
  '<div class="kp-table-wrap"><table class="kp-table"><thead></thead><tbody></tbody></table></div>';

/**
 * Renders Markdown that arrives in chunks. Blocks that later chunks can't change are final, and
 * only `unsettledText` is parsed again, so that long texts stay fast.
 */
export class KeyPointsText {
  readonly element = document.createElement('div');
  private unsettledText = '';
  private rendered: RenderedUnit[] = [];
  /**
   * The list item that `unsettledText` starts with, if it continues a list whose earlier items are
   * final.
   */
  private continuedItem: Unit | undefined;
  /** The header of the table that `unsettledText` continues. Both are parsed together. */
  private tableHead = '';
  /**
   * The start of a long paragraph, if it is final and `unsettledText` contains only the rest, and
   * the number of its DOM nodes.
   */
  private settledParagraph = { text: '', nodes: 0 };

  constructor() {
    this.element.className = 'kp-container';
  }

  clear() {
    this.element.textContent = '';
    this.unsettledText = '';
    this.rendered = [];
    this.startBlock();
  }

  append(piece: string, complete: boolean) {
    this.unsettledText += piece;
    let units = this.read(complete);
    if (this.settledParagraph.text && !isParagraph(units[0])) {
      // With the new chunk, the paragraph has become the header of a table.
      this.unsettledText = this.settledParagraph.text + this.unsettledText;
      this.startBlock();
      units = this.read(complete);
    }
    this.render(units);
    if (!complete) this.settle();
  }

  private startBlock() {
    this.continuedItem = undefined;
    this.tableHead = '';
    this.settledParagraph = { text: '', nodes: 0 };
  }

  private read(complete: boolean): Unit[] {
    const text = this.tableHead + this.unsettledText;
    const units = readUnits(
      complete ? text : closeOpenMarkup(text),
      this.continuedItem?.item?.number,
    );
    if (this.tableHead) units.shift();
    const first = units[0];
    if (first?.item && this.continuedItem && isOrdered(first) === isOrdered(this.continuedItem))
      first.item.startsList = false;
    return units;
  }

  private render(units: Unit[]) {
    let reusedCount = 0;
    while (
      reusedCount < units.length &&
      sameUnit(this.rendered[reusedCount], units[reusedCount]!)
    ) {
      Object.assign(this.rendered[reusedCount]!, units[reusedCount]);
      reusedCount++;
    }
    const [oldUnit, newUnit] = [this.rendered[reusedCount], units[reusedCount]];
    const settledNodes = reusedCount === 0 ? this.settledParagraph.nodes : 0;
    if (
      oldUnit &&
      newUnit &&
      sameContainer(oldUnit, newUnit) &&
      morph(oldUnit.element, createElement(newUnit.html), settledNodes)
    ) {
      Object.assign(oldUnit, newUnit);
      reusedCount++;
    }
    for (const { element } of this.rendered.splice(reusedCount).reverse()) this.remove(element);
    for (const unit of units.slice(reusedCount)) {
      const element = createElement(unit.html);
      this.containerFor(unit).append(element);
      this.rendered.push({ ...unit, element });
    }
  }

  private remove(element: Element) {
    let block = element;
    while (block.parentElement !== this.element) block = block.parentElement!;
    element.remove();
    if (!block.querySelector('li, tr')) block.remove();
  }

  private containerFor(unit: Unit): Element {
    if (unit.tableLine !== undefined) {
      if (isHeadRow(unit)) this.element.append(createElement(TABLE));
      return this.element.lastElementChild!.querySelector(isHeadRow(unit) ? 'thead' : 'tbody')!;
    }
    if (!unit.item) return this.element;
    if (!unit.item.startsList && this.element.lastElementChild)
      return this.element.lastElementChild;
    const list = document.createElement(isOrdered(unit) ? 'ol' : 'ul');
    list.className = 'kp-list';
    this.element.append(list);
    return list;
  }

  /** Makes blocks final. A block is final once the next one has started on a complete line. */
  private settle() {
    const text = this.tableHead + this.unsettledText;
    const completeLines = text.split('\n').length - 1;
    const index = this.rendered.filter(({ line }) => line < completeLines).length - 1;
    const next = this.rendered[index];
    if (!next || index === 0) {
      const [first, second] = this.rendered;
      if (isParagraph(first) && !second) this.settleParagraph(first!);
      return;
    }
    this.startBlock();
    if (next.tableLine !== undefined && !isHeadRow(next)) {
      const head = endOfLines(text, next.tableLine);
      this.tableHead = text.slice(head, endOfLines(text, next.tableLine + 2));
    }
    this.unsettledText = text.slice(endOfLines(text, next.line));
    this.rendered = this.rendered.slice(index);
    this.continuedItem = next.item && !next.item.startsList ? next : undefined;
  }

  /** Makes the first part of a long paragraph final while the paragraph is still growing. */
  private settleParagraph(paragraph: RenderedUnit) {
    const splitOffset = findSplitOffset(this.unsettledText);
    const [settled] = readUnits(this.unsettledText.slice(0, splitOffset));
    const [open] = readUnits(closeOpenMarkup(this.unsettledText.slice(splitOffset)));
    if (!settled || !open || !isParagraph(settled) || !isParagraph(open)) return;
    const settledElement = createElement(settled.html);
    const nodes = this.settledParagraph.nodes + settledElement.childNodes.length;
    // With a later chunk, an asterisk in the text could still become Markdown.
    if (settledElement.textContent.includes('*')) return;
    settledElement.append(...createElement(open.html).childNodes);
    morph(paragraph.element, settledElement, this.settledParagraph.nodes);
    this.settledParagraph = {
      text: this.settledParagraph.text + this.unsettledText.slice(0, splitOffset),
      nodes,
    };
    this.unsettledText = this.unsettledText.slice(splitOffset);
    Object.assign(paragraph, open);
  }
}
