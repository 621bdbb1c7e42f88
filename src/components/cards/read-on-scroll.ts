import type { FeedEntry } from '@/services/api/types/feed';

import { isRead } from './feed-entry';

// Rules for marking entries as read while scrolling, if the user has turned that on. An entry is
// reported to the server when it appears, but shown as read only after the user has left it. In
// between, it is in `seen`.

/** Call this when an entry appears. Returns whether to report it to the server as read. */
export function onCardArrive(entry: FeedEntry | undefined, seen: Set<string>): boolean {
  if (!entry || isRead(entry) || seen.has(entry.entry_id)) return false;
  seen.add(entry.entry_id);
  return true;
}

/**
 * Call this when the user leaves an entry. Returns whether to report it to the server as read
 * (`report`), and whether to show it as read (`markCache`).
 */
export function onCardDepart(entry: FeedEntry | undefined, seen: Set<string>) {
  if (!entry || isRead(entry)) return { report: false, markCache: false };
  return { report: !seen.delete(entry.entry_id), markCache: true };
}
