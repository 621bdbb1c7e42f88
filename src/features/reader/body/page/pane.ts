import type { PaneState } from '../protocol';
import { reportPaneStart } from './pane-start';
import {
  renderInterruptedNotice,
  renderPlaceholder,
  type Placeholder,
  type PlaceholderTexts,
} from './placeholders';

/** "part" is interrupted content, with a retry button below it. */
type Shown = Placeholder | 'content' | 'part';

const hasText = (shown: Shown | undefined) => shown === 'content' || shown === 'part';

/** The content of one tab, or a placeholder while there is none. */
export class Pane {
  private state: PaneState = 'ready';
  private complete = false;
  private failed = false;
  private shown: Shown | undefined;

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
    const isEmptied = hasText(this.shown) && !hasText(next);
    this.shown = next;
    if (next === 'content') {
      this.element.replaceChildren(this.content);
    } else if (next === 'part') {
      this.element.replaceChildren(this.content);
      this.element.insertAdjacentHTML('beforeend', renderInterruptedNotice());
    } else {
      this.element.innerHTML = renderPlaceholder(next, this.texts);
    }
    if (isEmptied && this.element.hasAttribute('data-visible')) reportPaneStart();
  }

  private choose(): Shown {
    if (this.state === 'gated') return 'login';
    if (this.content.hasChildNodes()) return this.failed ? 'part' : 'content';
    if (this.failed) return 'failed';
    return this.complete ? 'empty' : 'loading';
  }
}
