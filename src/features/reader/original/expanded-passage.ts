import { isSameDocument } from './original-rules';

interface Passage {
  url: string;
  anchor: string;
}

let expanded: Passage | undefined;

/**
 * Keeps the passage of a page that is about to fill the screen: it is too long for an address. A
 * page that opens without one says so, or it would find that of an earlier opening.
 */
export function keepExpandedPassage(passage: Passage | undefined): void {
  expanded = passage;
}

export function getExpandedPassage(url: string): string | undefined {
  return expanded && isSameDocument(expanded.url, url) ? expanded.anchor : undefined;
}
