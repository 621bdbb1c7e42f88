import type { Random } from '../random';

/** Splits a text into short pieces, as a model streams it. Words and markup stay whole. */
export function splitForStreaming(text: string, random: Random): string[] {
  const marks = text.match(/\\n|\\?[A-Za-z]+|\*\*|<\/?hl>|[^]/gu) ?? [];
  const found: string[] = [];
  for (let at = 0; at < marks.length;) {
    const count = random.int(1, 5);
    found.push(marks.slice(at, at + count).join(''));
    at += count;
  }
  return found;
}
