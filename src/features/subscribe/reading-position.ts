import type { FeedEntry } from '@/services/api/types/feed';

/** Remembers the user's current article, so that the feed opens there in another view style. */
export class ReadingPosition {
  private feed = '';
  private entryId = '';

  save(feedName: string, entryId: string): void {
    this.feed = feedName;
    this.entryId = entryId;
  }

  forget(): void {
    this.save('', '');
  }

  /** Index of the saved article in a feed; 0 if it belongs to another feed or is gone. */
  indexIn(feedName: string, entries: readonly FeedEntry[]): number {
    if (feedName !== this.feed) return 0;
    return Math.max(
      entries.findIndex(({ entry_id }) => entry_id === this.entryId),
      0,
    );
  }
}
