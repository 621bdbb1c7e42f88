// Hermes has no `Intl.Segmenter`, so this matches grapheme clusters by hand.
const MARK = String.raw`[\u0300-\u036f\u20d0-\u20ff\ufe00-\ufe0f\u{1f3fb}-\u{1f3ff}\u{e0020}-\u{e007f}]`;
const CHARACTER = new RegExp(
  String.raw`\r\n|(?:[\u{1f1e6}-\u{1f1ff}]{2}|.)${MARK}*(?:\u200d.${MARK}*)*`,
  'gsu',
);

/** Splits a text into the characters that a user sees. An emoji is one, whatever its length. */
export function splitCharacters(text: string): string[] {
  return text.match(CHARACTER) ?? [];
}

/** Finds the text that an edit inserted (`typed`), and the unchanged text around it. */
export function findEdit(before: string, after: string) {
  const oldCharacters = splitCharacters(before);
  const newCharacters = splitCharacters(after);
  const shorterLength = Math.min(oldCharacters.length, newCharacters.length);
  let start = 0;
  while (start < shorterLength && oldCharacters[start] === newCharacters[start]) start++;
  let end = 0;
  while (end < shorterLength - start && oldCharacters.at(-1 - end) === newCharacters.at(-1 - end))
    end++;
  return {
    head: newCharacters.slice(0, start),
    typed: newCharacters.slice(start, newCharacters.length - end),
    tail: newCharacters.slice(newCharacters.length - end),
  };
}

/**
 * Shortens an edit that exceeds the limit: cuts the inserted text first, and the existing text only
 * if that isn't enough.
 */
export function limitEdit(
  before: string,
  after: string,
  maxLength: number,
  countBy: CountBy = 'characters',
): string {
  const [count, cut] = COUNT_AND_CUT[countBy];
  if (count(after) <= maxLength) return after;
  const { head, typed, tail } = findEdit(before, after);
  const [start, end] = [head.join(''), tail.join('')];
  const remaining = Math.max(0, maxLength - count(start) - count(end));
  return cut(start + cut(typed.join(''), remaining) + end, maxLength);
}

const countUnits = (text: string) => text.length;
export const countBytes = (text: string) => new TextEncoder().encode(text).length;

/**
 * Cuts a text to a length in UTF-16 units, or in the units that `count` returns. Never splits an
 * emoji.
 */
export function cutText(text: string, maxLength: number, count = countUnits): string {
  if (count(text) <= maxLength) return text;
  let cut = '';
  let length = 0;
  for (const character of splitCharacters(text)) {
    length += count(character);
    if (length > maxLength) break;
    cut += character;
  }
  return cut;
}

/**
 * What a length limit counts: characters as a user sees them, or UTF-16 units as the server does.
 */
export type CountBy = 'characters' | 'units';

const COUNT_AND_CUT: Record<
  CountBy,
  [count: (text: string) => number, cut: (text: string, length: number) => string]
> = {
  characters: [
    (text) => splitCharacters(text).length,
    (text, length) => splitCharacters(text).slice(0, length).join(''),
  ],
  units: [countUnits, cutText],
};
