import type { Entry } from '@/services/api/articles';
import type { AiStreamRequest, CitedPassages } from '@/services/api/types/ai-content';
import { EntryType } from '@/services/api/types/enums';

import { createKeyPointsFeed } from './key-points-feed';
import { createOutlineFeed, type OutlineFeed, type OutlineListener } from './outline-feed';
import type { PaneFeed } from './pane-feed';
import type { BodyCommand } from './protocol';
import { type BodyTab, KEY_POINTS_TAB, OUTLINE_TAB } from './tabs';

/** What the page shows depends on these. */
export interface FeedInputs {
  isLoggedIn: boolean;
  tab: BodyTab;
  /** Empty for the server's default. */
  modelName: string;
  expandAll: boolean;
  /** Outline nodes can be shown in the original. */
  locateEnabled: boolean;
}

interface FeedArticle extends Entry {
  /** The entry whose key points are made, where that isn't the article. */
  bound: Entry;
}

interface FeedListener extends Pick<OutlineListener, 'onImages' | 'onOutline'> {
  /** Told which tabs have all their content. */
  onSettledTabs: (tabs: readonly BodyTab[]) => void;
}

interface Page {
  send: (command: BodyCommand) => void;
}

/**
 * Feeds the page of one article: asks the server for what the visible tab shows, and keeps what has
 * come for a page that starts afresh. Streams of an earlier model are stopped, so that nothing of
 * them reaches the page.
 */
export class ArticleFeed {
  private page: Page | null = null;
  private ready = false;
  private inputs: FeedInputs | undefined;
  private keyPoints: PaneFeed | undefined;
  private outline: OutlineFeed | undefined;
  private settled: BodyTab[] = [];

  constructor(
    private readonly article: FeedArticle,
    private readonly listener: FeedListener,
  ) {}

  readonly attachPage = (page: Page | null) => {
    this.page = page;
  };

  private readonly send = (command: BodyCommand) => this.page?.send(command);

  /** Takes the inputs as they are now, and does what their change asks for. */
  update(next: FeedInputs) {
    const last = this.inputs;
    this.inputs = next;
    const changed = (...names: (keyof FeedInputs)[]) =>
      names.some((name) => last?.[name] !== next[name]);

    if (changed('modelName')) {
      if (last) this.send({ type: 'reset_generation' });
      this.startAfresh(next.modelName);
    } else if (changed('locateEnabled')) {
      this.outline?.resend();
    }
    if (!this.ready) return;
    if (changed('isLoggedIn')) this.sendTabStates(next);
    if (changed('expandAll')) this.sendExpandAll(next);
    if (changed('isLoggedIn', 'tab', 'modelName')) this.visible()?.start();
  }

  /** The page has loaded, perhaps once more, and knows nothing. */
  pageReady() {
    this.ready = true;
    this.keyPoints?.resend();
    this.outline?.resend();
    if (!this.inputs) return;
    this.sendTabStates(this.inputs);
    this.sendExpandAll(this.inputs);
    this.visible()?.start();
  }

  /**
   * The reader wants what didn't come, or not all of it. What came is dropped at once, and the
   * returned function asks for the whole, whichever tab is visible by then.
   */
  beginAnew(): () => void {
    const tab = this.inputs?.tab;
    if (tab === undefined) return () => {};
    this.settled = this.settled.filter((one) => one !== tab);
    this.listener.onSettledTabs(this.settled);
    this.feedOf(tab)?.giveUp();
    return () => {
      if (this.inputs?.isLoggedIn) this.feedOf(tab)?.start();
    };
  }

  positionsOf(nodeId: string): CitedPassages | undefined {
    return this.outline?.positionsOf(nodeId);
  }

  /** Nothing comes any more; the next update begins anew. */
  close() {
    this.stop();
    this.inputs = undefined;
  }

  private visible(): PaneFeed | undefined {
    return this.inputs?.isLoggedIn ? this.feedOf(this.inputs.tab) : undefined;
  }

  private feedOf(tab: BodyTab): PaneFeed | undefined {
    return tab === OUTLINE_TAB ? this.outline : this.keyPoints;
  }

  private stop() {
    this.keyPoints?.stop();
    this.outline?.stop();
  }

  private startAfresh(modelName: string) {
    this.stop();
    this.settled = [];
    this.listener.onSettledTabs(this.settled);

    const { bound, ...article } = this.article;
    const ask = ({ entryId, entryType }: Entry, model: string): AiStreamRequest => ({
      entry_id: entryId,
      entry_type: entryType,
      media_type: 0,
      ...(model && { model_name: model }),
    });
    this.keyPoints = createKeyPointsFeed(ask(bound, modelName), this.send, () =>
      this.settle(KEY_POINTS_TAB),
    );
    this.outline = createOutlineFeed(
      // The outline of a gathered article has one model only.
      ask(article, article.entryType === EntryType.Multi ? '' : modelName),
      () => this.inputs?.locateEnabled ?? false,
      this.send,
      { ...this.listener, onSettled: () => this.settle(OUTLINE_TAB) },
    );
  }

  private settle(tab: BodyTab) {
    if (!this.settled.includes(tab)) this.settled = [...this.settled, tab];
    this.listener.onSettledTabs(this.settled);
  }

  private sendTabStates({ isLoggedIn }: FeedInputs) {
    const state = isLoggedIn ? 'ready' : 'gated';
    this.send({ type: 'set_tab_state', keyPoints: state, fullText: state });
  }

  private sendExpandAll({ expandAll }: FeedInputs) {
    this.send({ type: 'set_expand_all', expanded: expandAll });
  }
}
