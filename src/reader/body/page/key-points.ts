import { readUnits, type Unit } from './markdown';
import { morph } from './morph';
import { finishForNow } from './unfinished';

interface DrawnUnit extends Unit {
  element: Element;
}

function createElement(html: string): Element {
  const template = document.createElement('template');
  template.innerHTML = html;
  return template.content.firstElementChild!;
}

const isOrdered = ({ item }: Unit) => item?.number !== undefined;

const samePlace = (a: Unit, b: Unit) =>
  isOrdered(a) === isOrdered(b) && a.item?.startsList === b.item?.startsList;

const sameUnit = (a: Unit | undefined, b: Unit) => a?.html === b.html && samePlace(a, b);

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

  constructor() {
    this.element.className = 'kp-container';
  }

  clear() {
    this.element.replaceChildren();
    this.rest = '';
    this.drawn = [];
    this.goesOn = undefined;
  }

  append(piece: string, complete: boolean) {
    this.rest += piece;
    const units = readUnits(
      complete ? this.rest : finishForNow(this.rest),
      this.goesOn?.item?.number,
    );
    const first = units[0];
    if (first?.item && this.goesOn && isOrdered(first) === isOrdered(this.goesOn))
      first.item.startsList = false;
    this.draw(units);
    this.settle();
  }

  private draw(units: Unit[]) {
    let kept = 0;
    while (kept < units.length && sameUnit(this.drawn[kept], units[kept]!)) {
      this.drawn[kept]!.line = units[kept]!.line;
      kept++;
    }
    const [grown, next] = [this.drawn[kept], units[kept]];
    if (grown && next && samePlace(grown, next) && morph(grown.element, createElement(next.html))) {
      Object.assign(grown, next);
      kept++;
    }
    for (const { element } of this.drawn.splice(kept).reverse()) {
      const list = element.parentElement;
      element.remove();
      if (list !== this.element && !list?.hasChildNodes()) list?.remove();
    }
    for (const unit of units.slice(kept)) {
      const element = createElement(unit.html);
      this.placeFor(unit).append(element);
      this.drawn.push({ ...unit, element });
    }
  }

  private placeFor(unit: Unit): Element {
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
    const last = this.drawn.at(-1);
    if (!last || this.drawn.length < 2) return;
    let offset = 0;
    for (let line = 0; line < last.line; line++) offset = this.rest.indexOf('\n', offset) + 1;
    if (this.rest.indexOf('\n', offset) === -1) return;
    this.rest = this.rest.slice(offset);
    this.drawn = [last];
    this.goesOn = last.item && !last.item.startsList ? last : undefined;
  }
}
