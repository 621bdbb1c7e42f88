import type { FeedEntry } from '@/services/api/types/feed';

import { isRead } from './feed-entry';

// Rules for marking entries as read while scrolling, if the user has turned that on. An entry is
// reported to the server when it appears, but shown as read only after the user has left it. In
// between, it is in `seen`.

/** Returns whether to report an entry that has just appeared as read. */
export function onCardArrive(entry: FeedEntry | undefined, seen: Set<string>): boolean {
  if (!entry || isRead(entry) || seen.has(entry.entry_id)) return false;
  seen.add(entry.entry_id);
  return true;
}

/** Returns what to do with an entry that the user has left. */
export function onCardDepart(entry: FeedEntry | undefined, seen: Set<string>) {
  if (!entry || isRead(entry)) return { report: false, markCache: false };
  return { report: !seen.delete(entry.entry_id), markCache: true };
}
