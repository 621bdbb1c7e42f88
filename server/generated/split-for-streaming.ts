import type { Random } from '../random';

/**
 * Splits a text into short pieces, as a model streams it. English words, LaTeX commands, `**`,
 * `<hl>` tags and escaped line breaks stay whole.
 */
export function splitForStreaming(text: string, random: Random): string[] {
  const tokens = text.match(/\\n|\\?[A-Za-z]+|\*\*|<\/?hl>|[^]/gu) ?? [];
  const pieces: string[] = [];
  for (let at = 0; at < tokens.length;) {
    const count = random.int(1, 5);
    pieces.push(tokens.slice(at, at + count).join(''));
    at += count;
  }
  return pieces;
}
