/** Replaces unpaired surrogates, such as half an emoji: `encodeURIComponent` throws for them. */
export const toWellFormed = (text: string) => text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD');
