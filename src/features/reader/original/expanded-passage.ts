import { isSameDocument } from './original-rules';

interface Passage {
  url: string;
  anchor: string;
}

let expanded: Passage | undefined;

/**
 * Stores the passage of a page that is about to open in full screen, because it is too long for a
 * URL. Pass undefined for a page without one, or the page finds the passage stored before.
 */
export function setExpandedPassage(passage: Passage | undefined): void {
  expanded = passage;
}

export function getExpandedPassage(url: string): string | undefined {
  return expanded && isSameDocument(expanded.url, url) ? expanded.anchor : undefined;
}
