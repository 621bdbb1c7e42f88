/** A text without halves of surrogate pairs: whoever writes one into an address fails. */
export const toWholeText = (text: string) => text.replace(/[\uD800-\uDFFF]/gu, '\uFFFD');
