import { readUnits, type Unit } from './markdown';
import { morph } from './morph';
import { findCut, finishForNow } from './unfinished';

interface DrawnUnit extends Unit {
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

const samePlace = (a: Unit, b: Unit) =>
  isOrdered(a) === isOrdered(b) &&
  a.item?.startsList === b.item?.startsList &&
  isHeadRow(a) === isHeadRow(b);

const sameUnit = (a: Unit | undefined, b: Unit) => a?.html === b.html && samePlace(a, b);

/** Where the first lines of a text end. */
const endOfLines = (text: string, count: number) => {
  let offset = 0;
  for (let line = 0; line < count; line++) offset = text.indexOf('\n', offset) + 1;
  return offset;
};

const TABLE =
  '<div class="kp-table-wrap"><table class="kp-table"><thead></thead><tbody></tbody></table></div>';

/**
 * Draws a Markdown text that arrives in pieces. What a later piece can no longer change is settled:
 * only the rest is read again, so a piece costs the same however long the text has become.
 */
export class KeyPointsText {
  readonly element = document.createElement('div');
  private rest = '';
  private drawn: DrawnUnit[] = [];
  /** The item with which the rest begins, when the items before it are settled. */
  private goesOn: Unit | undefined;
  /** The head of the table in whose midst the rest begins; it stands before the rest once more. */
  private tableHead = '';
  /** The settled beginning of the paragraph with which the rest goes on, and how many nodes it has. */
  private beginning = { text: '', nodes: 0 };

  constructor() {
    this.element.className = 'kp-container';
  }

  clear() {
    this.element.replaceChildren();
    this.rest = '';
    this.drawn = [];
    this.startBlock();
  }

  append(piece: string, complete: boolean) {
    this.rest += piece;
    let units = this.read(complete);
    if (this.beginning.text && !isParagraph(units[0])) {
      // The paragraph has turned out to be the head of a table.
      this.rest = this.beginning.text + this.rest;
      this.startBlock();
      units = this.read(complete);
    }
    this.draw(units);
    if (!complete) this.settle();
  }

  private startBlock() {
    this.goesOn = undefined;
    this.tableHead = '';
    this.beginning = { text: '', nodes: 0 };
  }

  private read(complete: boolean): Unit[] {
    const text = this.tableHead + this.rest;
    const units = readUnits(complete ? text : finishForNow(text), this.goesOn?.item?.number);
    if (this.tableHead) units.shift();
    const first = units[0];
    if (first?.item && this.goesOn && isOrdered(first) === isOrdered(this.goesOn))
      first.item.startsList = false;
    return units;
  }

  private draw(units: Unit[]) {
    let kept = 0;
    while (kept < units.length && sameUnit(this.drawn[kept], units[kept]!)) {
      Object.assign(this.drawn[kept]!, units[kept]);
      kept++;
    }
    const [grown, next] = [this.drawn[kept], units[kept]];
    const settledNodes = kept === 0 ? this.beginning.nodes : 0;
    if (
      grown &&
      next &&
      samePlace(grown, next) &&
      morph(grown.element, createElement(next.html), settledNodes)
    ) {
      Object.assign(grown, next);
      kept++;
    }
    for (const { element } of this.drawn.splice(kept).reverse()) this.remove(element);
    for (const unit of units.slice(kept)) {
      const element = createElement(unit.html);
      this.placeFor(unit).append(element);
      this.drawn.push({ ...unit, element });
    }
  }

  private remove(element: Element) {
    let block = element;
    while (block.parentElement !== this.element) block = block.parentElement!;
    element.remove();
    if (!block.querySelector('li, tr')) block.remove();
  }

  private placeFor(unit: Unit): Element {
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

  /** A unit is settled once the next one has begun on a line that is whole. */
  private settle() {
    const text = this.tableHead + this.rest;
    const wholeLines = text.split('\n').length - 1;
    const index = this.drawn.filter(({ line }) => line < wholeLines).length - 1;
    const next = this.drawn[index];
    if (!next || index === 0) {
      const [first, second] = this.drawn;
      if (isParagraph(first) && !second) this.settleBeginning(first!);
      return;
    }
    this.startBlock();
    if (next.tableLine !== undefined && !isHeadRow(next)) {
      const head = endOfLines(text, next.tableLine);
      this.tableHead = text.slice(head, endOfLines(text, next.tableLine + 2));
    }
    this.rest = text.slice(endOfLines(text, next.line));
    this.drawn = this.drawn.slice(index);
    this.goesOn = next.item && !next.item.startsList ? next : undefined;
  }

  /** A paragraph that goes on and on is settled piece by piece. */
  private settleBeginning(paragraph: DrawnUnit) {
    const cut = findCut(this.rest);
    const [settled] = readUnits(this.rest.slice(0, cut));
    const [open] = readUnits(finishForNow(this.rest.slice(cut)));
    if (!settled || !open || !isParagraph(settled) || !isParagraph(open)) return;
    const whole = createElement(settled.html);
    const nodes = this.beginning.nodes + whole.childNodes.length;
    // A sign that marks nothing could still be closed.
    if (whole.textContent.includes('*')) return;
    whole.append(...createElement(open.html).childNodes);
    morph(paragraph.element, whole, this.beginning.nodes);
    this.beginning = { text: this.beginning.text + this.rest.slice(0, cut), nodes };
    this.rest = this.rest.slice(cut);
    Object.assign(paragraph, open);
  }
}
