// White space, zero-width characters and soft hyphens, any of which may split a word on a page.
const INVISIBLE = /[\s\u00ad\u200b-\u200d\ufeff]+/g;

/** Normalizes a passage and the text of its page, so that they can be compared. */
export function normalizeForMatch(text: string): string {
  return text.normalize('NFKC').replace(INVISIBLE, '').replace(/[“”]/g, '"').replace(/[‘’]/g, "'");
}
