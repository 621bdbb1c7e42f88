import type { EntryType } from '@/services/api/types/enums';

import { createKeyPointsFeed, type PaneFeed } from './key-points-feed';
import type { BodyCommand } from './protocol';
import type { BodyTab } from './tabs';

/** What the page shows depends on these. */
export interface FeedInputs {
  isLoggedIn: boolean;
  tab: BodyTab;
  /** Empty for the server's default. */
  modelName: string;
  expandAll: boolean;
}

export interface FeedArticle {
  /** The entry whose key points are made. */
  boundEntryId: string;
  boundEntryType: EntryType;
}

interface Page {
  send: (command: BodyCommand) => void;
}

/** Feeds the page of one article: asks for what the visible tab shows, and keeps it for a page that starts afresh. */
export class ArticleFeed {
  private ready = false;
  private inputs: FeedInputs | undefined;
  private panes: PaneFeed[] = [];
  private settled: BodyTab[] = [];

  private page: Page | null = null;

  constructor(
    private readonly article: FeedArticle,
    /** Told which tabs have all their content. */
    private readonly onSettledTabs: (tabs: readonly BodyTab[]) => void,
  ) {}

  readonly attachPage = (page: Page | null) => {
    this.page = page;
  };

  private readonly send = (command: BodyCommand) => this.page?.send(command);

  /** Takes the inputs as they are now, and does what their change asks for. */
  update(next: FeedInputs) {
    const last = this.inputs;
    this.inputs = next;
    if (last?.modelName !== next.modelName) {
      if (last) this.send({ type: 'reset_generation' });
      this.startAfresh(next.modelName);
    }
    if (!this.ready) return;
    if (last?.isLoggedIn !== next.isLoggedIn) this.sendTabStates();
    if (last?.expandAll !== next.expandAll) this.sendExpandAll();
    const asks = last?.isLoggedIn !== next.isLoggedIn || last.tab !== next.tab;
    if (asks || last.modelName !== next.modelName) this.startVisible();
  }

  /** The page has loaded, perhaps once more, and knows nothing. */
  pageReady() {
    this.ready = true;
    this.panes.forEach((pane) => pane.resend());
    this.sendTabStates();
    this.sendExpandAll();
    this.startVisible();
  }

  /** Asks for the visible tab's content, unless it has come or is on its way. */
  startVisible() {
    if (this.inputs?.isLoggedIn) this.panes[this.inputs.tab]?.start();
  }

  /** Nothing comes any more; the next update begins anew. */
  close() {
    this.panes.forEach((pane) => pane.stop());
    this.inputs = undefined;
  }

  private startAfresh(modelName: string) {
    this.panes.forEach((pane) => pane.stop());
    this.settled = [];
    this.onSettledTabs(this.settled);
    const { boundEntryId, boundEntryType } = this.article;
    const model = modelName && { model_name: modelName };
    this.panes = [
      createKeyPointsFeed(
        { entry_id: boundEntryId, entry_type: boundEntryType, media_type: 0, ...model },
        this.send,
        () => this.settle(0),
      ),
    ];
  }

  private settle(tab: BodyTab) {
    this.settled = [...this.settled, tab];
    this.onSettledTabs(this.settled);
  }

  private sendTabStates() {
    const state = this.inputs?.isLoggedIn ? 'ready' : 'gated';
    this.send({ type: 'set_tab_state', keyPoints: state, fullText: state });
  }

  private sendExpandAll() {
    const expanded = this.inputs?.expandAll ?? true;
    this.send({ type: 'set_expand_all', expanded });
  }
}
