import type { Entry } from '@/services/api/articles';
import type { AiStreamRequest, CitedPassages } from '@/services/api/types/ai-content';
import { EntryType } from '@/services/api/types/enums';

import { createKeyPointsFeed } from './key-points-feed';
import { createOutlineFeed, type OutlineFeed, type OutlineListener } from './outline-feed';
import type { PaneFeed } from './pane-feed';
import { type BodyCommand, type BodyTab, KEY_POINTS_TAB, OUTLINE_TAB } from './protocol';

/** The state that determines what the page shows. */
export interface FeedInputs {
  isLoggedIn: boolean;
  tab: BodyTab;
  /** Empty for the server's default model. */
  modelName: string;
  expandAll: boolean;
  /** Whether outline nodes link to their passage in the original page. */
  locateEnabled: boolean;
}

interface FeedArticle extends Entry {
  /** The entry that the key points are generated for, which may not be the article itself. */
  bound: Entry;
}

interface FeedListener extends Pick<OutlineListener, 'onImages' | 'onOutline'> {
  /** Called with the tabs that have finished loading, or stopped with part of their content. */
  onSettledTabs: (tabs: readonly BodyTab[]) => void;
}

interface Page {
  send: (command: BodyCommand) => void;
}

/**
 * Streams the AI content of the visible tab into an article's page. Keeps all content, to send it
 * again when the page reloads. When the user selects another AI model, all content is discarded and
 * the running streams are stopped.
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

  /** Applies changed inputs: sends commands to the page and starts or restarts streams. */
  update(next: FeedInputs) {
    const last = this.inputs;
    this.inputs = next;
    const changed = (...names: (keyof FeedInputs)[]) =>
      names.some((name) => last?.[name] !== next[name]);

    if (changed('modelName')) {
      if (last) this.send({ type: 'reset_generation' });
      this.resetFeeds(next.modelName);
    } else if (changed('locateEnabled')) {
      this.outline?.resend();
    }
    if (!this.ready) return;
    if (changed('isLoggedIn')) this.sendTabStates(next);
    if (changed('expandAll')) this.sendExpandAll(next);
    if (changed('isLoggedIn', 'tab', 'modelName')) this.visibleFeed()?.start();
  }

  /** Called when the page has loaded or reloaded, and is empty. */
  pageReady() {
    this.ready = true;
    this.keyPoints?.resend();
    this.outline?.resend();
    if (!this.inputs) return;
    this.sendTabStates(this.inputs);
    this.sendExpandAll(this.inputs);
    this.visibleFeed()?.start();
  }

  /** Requests the content of the visible tab again after it failed or was interrupted. */
  retry() {
    const tab = this.inputs?.tab;
    this.settled = this.settled.filter((settledTab) => settledTab !== tab);
    this.listener.onSettledTabs(this.settled);
    this.visibleFeed()?.retry();
  }

  positionsOf(nodeId: string): CitedPassages | undefined {
    return this.outline?.positionsOf(nodeId);
  }

  /** Stops all streams. The next `update` starts again from the beginning. */
  close() {
    this.stop();
    this.inputs = undefined;
  }

  private visibleFeed(): PaneFeed | undefined {
    return this.inputs?.isLoggedIn ? this.feedOf(this.inputs.tab) : undefined;
  }

  private feedOf(tab: BodyTab): PaneFeed | undefined {
    return tab === OUTLINE_TAB ? this.outline : this.keyPoints;
  }

  private stop() {
    this.keyPoints?.stop();
    this.outline?.stop();
  }

  private resetFeeds(modelName: string) {
    this.stop();
    this.settled = [];
    this.listener.onSettledTabs(this.settled);

    const { bound, ...article } = this.article;
    const buildRequest = ({ entryId, entryType }: Entry, model: string): AiStreamRequest => ({
      entry_id: entryId,
      entry_type: entryType,
      media_type: 0,
      ...(model && { model_name: model }),
    });
    this.keyPoints = createKeyPointsFeed(buildRequest(bound, modelName), this.send, () =>
      this.settle(KEY_POINTS_TAB),
    );
    this.outline = createOutlineFeed(
      // The server has only one model for outlines of multi-source articles.
      buildRequest(article, article.entryType === EntryType.Multi ? '' : modelName),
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
