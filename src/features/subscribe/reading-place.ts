import type { FeedEntry } from '@/services/api/types/feed';

/** The article at which the reader is; it stays when the feed is drawn in another style. */
export class ReadingPlace {
  private feed = '';
  private entryId = '';

  keep(feed: string, entryId: string): void {
    this.feed = feed;
    this.entryId = entryId;
  }

  forget(): void {
    this.keep('', '');
  }

  /** Its position in a feed; 0 where the reader was elsewhere. */
  indexIn(feed: string, entries: readonly FeedEntry[]): number {
    if (feed !== this.feed) return 0;
    return Math.max(
      entries.findIndex(({ entry_id }) => entry_id === this.entryId),
      0,
    );
  }
}
