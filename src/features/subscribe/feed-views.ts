import {
  articleCard,
  articleEntity,
  type CardInfo,
  type ContentEntity,
  type FeedViewStyle,
} from '@/components/cards/card-analytics';
import { onCardArrive, onCardDepart } from '@/components/cards/read-on-scroll';
import type { FeedEntry } from '@/services/api/types/feed';

/**
 * A list's read reports are sent when no new article has come into view for this long, or when the
 * user leaves the feed; in milliseconds.
 */
export const REPORT_DELAY = 2000;
/** Interval at which the visible rows are checked while the list scrolls, in milliseconds. */
const ROW_CHECK_MS = 250;

export interface VisibleRow {
  entry: FeedEntry;
  index: number;
}

export interface ViewReport {
  card_info: CardInfo;
  source: string;
  duration: number;
  content_entity: ContentEntity;
}

/** The feed page's current props, and the callbacks for its view events. */
export interface ViewedPage {
  viewStyle: FeedViewStyle;
  entries: readonly FeedEntry[];
  /** The user's setting to mark articles as read while scrolling. */
  marksWhileScrolling: boolean;
  /** Reports articles as read to the server. */
  reportRead: (entries: FeedEntry[]) => void;
  /** Shows articles as read, by updating the cache. */
  markAsRead: (entryIds: ReadonlySet<string>) => void;
  reportView: (view: ViewReport) => void;
  /** Called with the first visible article, or with the current card. */
  savePosition: (entryId: string) => void;
}

/**
 * Tracks what the user sees of a feed: how long each row was visible and, if the user wants that,
 * which articles count as read. An article is reported to the server soon after it appears, but is
 * shown as read only after it has left the screen.
 */
export class FeedViews {
  /** The first visible article, at which playback of the feed starts. */
  firstVisibleId: string | undefined;
  private page: ViewedPage | undefined;
  private isCurrent = false;
  /** The list's visible rows, even while this page isn't the visible one. */
  private rows: VisibleRow[] = [];
  private visible = new Map<string, VisibleRow>();
  private timings = new Map<string, { index: number; since: number }>();
  /** Ids of the articles that were reported as read but aren't shown as read yet. */
  private readonly seen = new Set<string>();
  private getVisibleRows: () => VisibleRow[] = () => [];
  private rowCheckTimer: ReturnType<typeof setTimeout> | undefined;
  private reportQueue: FeedEntry[] = [];
  private reportTimer: ReturnType<typeof setTimeout> | undefined;

  setPage(page: ViewedPage): void {
    this.page = page;
  }

  /** Index of an article in the feed; 0 if the feed no longer contains it. */
  indexOf(entryId: string): number {
    const index = this.page?.entries.findIndex((entry) => entry.entry_id === entryId) ?? 0;
    return Math.max(index, 0);
  }

  setRowSource(getVisibleRows: () => VisibleRow[]): void {
    this.getVisibleRows = getVisibleRows;
  }

  /** Schedules a check of the visible rows. Call it when the list has scrolled or changed. */
  scheduleRowCheck = (): void => {
    this.rowCheckTimer ??= setTimeout(() => {
      this.rowCheckTimer = undefined;
      this.onVisibleRows(this.getVisibleRows());
    }, ROW_CHECK_MS);
  };

  /** Set to false for the pages next to the visible one, whose lists are mounted but not seen. */
  setCurrent(isCurrent: boolean): void {
    this.isCurrent = isCurrent;
    this.onVisibleRows(this.rows);
  }

  /** Takes all visible rows and compares them with the previous ones, by article id. */
  onVisibleRows(listed: VisibleRow[]): void {
    this.rows = listed;
    const rows = this.isCurrent ? listed : [];
    const before = this.visible;
    this.visible = new Map(rows.map((row) => [row.entry.entry_id, row]));
    this.firstVisibleId = rows[0]?.entry.entry_id;
    if (this.firstVisibleId) this.page?.savePosition(this.firstVisibleId);
    const arrived = rows.filter(({ entry }) => !before.has(entry.entry_id));
    const departed = [...before.values()].filter(({ entry }) => !this.visible.has(entry.entry_id));

    const now = Date.now();
    for (const { entry } of departed) this.endTiming(entry, now);
    for (const { entry, index } of arrived) this.timings.set(entry.entry_id, { index, since: now });

    if (!this.page?.marksWhileScrolling) return;
    this.reportSoon(arrived.flatMap(({ entry }) => (onCardArrive(entry, this.seen) ? entry : [])));
    this.markRead(departed.map(({ entry }) => entry.entry_id).filter((id) => this.seen.delete(id)));
  }

  /** Call it when the stack shows another card. */
  onCardChange(previous: number, next: number): void {
    const { page, seen } = this;
    this.onCardShown(next);
    if (!page?.marksWhileScrolling) return;
    const previousEntry = page.entries[previous];
    const { report, markCache } = onCardDepart(previousEntry, seen);
    if (previousEntry && report) page.reportRead([previousEntry]);
    if (previousEntry && markCache) this.markRead([previousEntry.entry_id]);
  }

  onCardShown(index: number): void {
    const { page, seen } = this;
    const entry = page?.entries[Math.min(index, page.entries.length - 1)];
    if (!page || !entry) return;
    page.savePosition(entry.entry_id);
    if (page.marksWhileScrolling && onCardArrive(entry, seen)) page.reportRead([entry]);
  }

  /**
   * Reports how long the visible rows have been on screen. A row is timed again only after it has
   * left the screen and come back.
   */
  flushTimings(): void {
    const now = Date.now();
    for (const entry of this.page?.entries ?? []) this.endTiming(entry, now);
    this.timings.clear();
  }

  /** Call it when the user leaves the feed: sends everything that is still pending. */
  leave(): void {
    clearTimeout(this.rowCheckTimer);
    this.rowCheckTimer = undefined;
    this.markRead([...this.seen]);
    this.seen.clear();
    this.reportNow();
    this.flushTimings();
    this.rows = [];
    this.visible.clear();
    this.firstVisibleId = undefined;
  }

  private markRead(entryIds: string[]): void {
    if (entryIds.length > 0) this.page?.markAsRead(new Set(entryIds));
  }

  private reportSoon(entries: FeedEntry[]): void {
    if (entries.length === 0) return;
    this.reportQueue.push(...entries);
    clearTimeout(this.reportTimer);
    this.reportTimer = setTimeout(() => this.reportNow(), REPORT_DELAY);
  }

  private reportNow(): void {
    clearTimeout(this.reportTimer);
    if (this.reportQueue.length > 0) this.page?.reportRead(this.reportQueue);
    this.reportQueue = [];
  }

  private endTiming(entry: FeedEntry, now: number): void {
    const timing = this.timings.get(entry.entry_id);
    this.timings.delete(entry.entry_id);
    const duration = timing ? now - timing.since : 0;
    if (!timing || duration <= 0) return;
    this.page?.reportView({
      card_info: articleCard(this.page?.viewStyle ?? 'list', timing.index),
      source: 'subscription',
      duration,
      content_entity: articleEntity(entry),
    });
  }
}
