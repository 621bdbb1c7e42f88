import type { PaneState } from '../protocol';
import {
  drawInterruption,
  drawPlaceholder,
  type Placeholder,
  type PlaceholderTexts,
} from './placeholders';

/** One of the two panes: shows its content, or what stands for it meanwhile. */
export class Pane {
  private state: PaneState = 'ready';
  private complete = false;
  private failed = false;
  private shown: Placeholder | 'content' | 'part' | undefined;

  constructor(
    private readonly element: HTMLElement,
    private readonly content: HTMLElement,
    private readonly texts: PlaceholderTexts,
  ) {}

  contains(element: Element): boolean {
    return this.element.contains(element);
  }

  setState(state: PaneState) {
    this.state = state;
    this.show();
  }

  update({ complete, failed = false }: { complete: boolean; failed?: boolean }) {
    this.complete = complete;
    this.failed = failed;
    this.show();
  }

  restart() {
    this.update({ complete: false });
  }

  show() {
    const next = this.choose();
    if (next === this.shown) return;
    this.shown = next;
    if (next === 'content') {
      this.element.replaceChildren(this.content);
    } else if (next === 'part') {
      this.element.replaceChildren(this.content);
      this.element.insertAdjacentHTML('beforeend', drawInterruption());
    } else {
      this.element.innerHTML = drawPlaceholder(next, this.texts);
    }
  }

  private choose(): Placeholder | 'content' | 'part' {
    if (this.state === 'gated') return 'login';
    if (this.content.hasChildNodes()) return this.failed ? 'part' : 'content';
    if (this.failed) return 'failed';
    return this.complete ? 'empty' : 'loading';
  }
}
