export interface TextPiece {
  text: string;
  isHighlight: boolean;
}

/** Splits a text at the server's `<hl>` tags. Unpaired tags stay in the text. */
export function splitHighlights(marked: string): TextPiece[] {
  return marked
    .split(/<hl>(.*?)<\/hl>/)
    .map((text, index) => ({ text, isHighlight: index % 2 === 1 }))
    .filter(({ text }) => text);
}

export const withoutHighlights = (marked: string) =>
  splitHighlights(marked)
    .map(({ text }) => text)
    .join('');
