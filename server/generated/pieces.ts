import type { Random } from '../random';

/** Cuts a text as a model gives it out: a few characters at a time, words and signs kept whole. */
export function pieces(text: string, random: Random): string[] {
  const marks = text.match(/\\n|\\?[A-Za-z]+|\*\*|<\/?hl>|[^]/gu) ?? [];
  const found: string[] = [];
  for (let at = 0; at < marks.length;) {
    const count = random.int(1, 5);
    found.push(marks.slice(at, at + count).join(''));
    at += count;
  }
  return found;
}
