import type { PaneState } from '@/features/reader/body/protocol';

import { reportPaneStart } from './pane-start';
import {
  renderInterruptedNotice,
  renderPlaceholder,
  type Placeholder,
  type PlaceholderTexts,
} from './placeholders';

/** "part" is interrupted content, with a retry button below it. */
type PaneView = Placeholder | 'content' | 'part';

const hasContent = (view: PaneView | undefined) => view === 'content' || view === 'part';

/** The content of one tab, or a placeholder if there is none or the user has to log in. */
export class Pane {
  private state: PaneState = 'ready';
  private complete = false;
  private failed = false;
  private view: PaneView | undefined;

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
    const next = this.chooseView();
    if (next === this.view) return;
    const isEmptied = hasContent(this.view) && !hasContent(next);
    this.view = next;
    if (next === 'content' || next === 'part') {
      this.element.textContent = '';
      this.element.append(this.content);
      if (next === 'part') this.element.insertAdjacentHTML('beforeend', renderInterruptedNotice());
    } else {
      this.element.innerHTML = renderPlaceholder(next, this.texts);
    }
    if (isEmptied && this.element.hasAttribute('data-visible')) reportPaneStart();
  }

  private chooseView(): PaneView {
    if (this.state === 'gated') return 'login';
    if (this.content.hasChildNodes()) return this.failed ? 'part' : 'content';
    if (this.failed) return 'failed';
    return this.complete ? 'empty' : 'loading';
  }
}
