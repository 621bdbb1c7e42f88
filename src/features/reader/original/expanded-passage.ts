import { isSameDocument } from './original-rules';

interface Passage {
  url: string;
  text: string;
}

let expanded: Passage | undefined;

/**
 * Stores the passage to find in a page that is about to open in full screen, because it is too long
 * for a route parameter. Pass undefined if there is none, or the page may get an earlier passage.
 */
export function setExpandedPassage(passage: Passage | undefined): void {
  expanded = passage;
}

export function getExpandedPassage(url: string): string | undefined {
  return expanded && isSameDocument(expanded.url, url) ? expanded.text : undefined;
}
