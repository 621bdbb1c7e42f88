import type { FeedEntry } from '@/services/api/types/feed';

import { isRead } from './feed-entry';

// When a card of a stack counts as read, for readers who want that. The seen set holds the unread
// cards that were reported when they came and still look unread.

/** True if the card that has become current is to be reported as read. */
export function onCardArrive(entry: FeedEntry | undefined, seen: Set<string>): boolean {
  if (!entry || isRead(entry) || seen.has(entry.entry_id)) return false;
  seen.add(entry.entry_id);
  return true;
}

/** What is to be done for the card that the reader has moved on from. */
export function onCardDepart(entry: FeedEntry | undefined, seen: Set<string>) {
  if (!entry || isRead(entry)) return { report: false, markCache: false };
  return { report: !seen.delete(entry.entry_id), markCache: true };
}
