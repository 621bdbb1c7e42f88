// White space, zero-width characters and soft hyphens: a page may break its words with any of them.
const INVISIBLE = /[\s\u00ad\u200b-\u200d\ufeff]+/g;

/** The form in which a passage and the text of its page compare equal. */
export function normalizeForMatch(text: string): string {
  return text.normalize('NFKC').replace(INVISIBLE, '').replace(/[“”]/g, '"').replace(/[‘’]/g, "'");
}
