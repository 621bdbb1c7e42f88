import { normalizeForMatch } from '@/features/reader/original/normalize-for-match';

/** A line of the passage, or a part of one. `text` is `raw` normalized; `ord` defines the order. */
export interface Segment {
  ord: number;
  raw: string;
  text: string;
}

/** A match, as a range of the page's normalized text. */
export interface Match {
  ord: number;
  start: number;
  end: number;
}

/** Shorter lines occur everywhere on a page. */
const MIN_UNIT_LENGTH = 4;
/** How many occurrences of the first line are considered as the start of the passage. */
const MAX_CANDIDATES = 10;
/** How many of the following lines are used to choose between these occurrences. */
const FILTER_STEPS = 8;
/**
 * If the page contains the passage as one block, the block starts with one of this many first lines
 * and ends with one of as many last lines.
 */
const BLOCK_END_UNITS = 3;
const BLOCK_TRIES = 5;
/** Maximum number of characters between the block and a short line that belongs to it. */
const EXTENSION_GAP = 20;
/** If neither a line nor its sentences are found, its start of this length is searched for. */
const PREFIX_LENGTH = 40;
/**
 * Maximum distance of a short text from the match before or after it, if there is only one of the
 * two.
 */
const NEIGHBOUR_REACH = 200;
const SENTENCE_ENDERS = /[。！？!?\n]/;

/** Splits the passage into lines, without empty and repeated ones. */
export function pickSegments(passage: string): Segment[] {
  const segments = new Map<string, Segment>();
  for (const raw of passage.split('\n')) {
    const text = normalizeForMatch(raw);
    if (text && !segments.has(text)) segments.set(text, { ord: segments.size, raw, text });
  }
  return [...segments.values()];
}

/**
 * Separates lines that are long enough to search for anywhere (`units`) from short ones, which are
 * only searched for next to their neighbours. If all lines are short, the longest becomes a unit.
 */
function classify(segments: Segment[]) {
  const units = segments.filter(({ text }) => text.length >= MIN_UNIT_LENGTH);
  const shortPieces = segments.filter(
    ({ text }) => text.length < MIN_UNIT_LENGTH && /[a-z0-9\u4e00-\u9fff]/i.test(text),
  );
  if (units.length === 0 && shortPieces.length > 0) {
    const longest = shortPieces.reduce((best, piece) =>
      piece.text.length > best.text.length ? piece : best,
    );
    units.push(...shortPieces.splice(shortPieces.indexOf(longest), 1));
  }
  return { units, shortPieces };
}

interface Region {
  start: number;
  end: number;
}

/** Searches a page's normalized text for the lines of a passage. */
export function findPassage(page: string, segments: Segment[]) {
  const { units, shortPieces } = classify(segments);
  const total = [...units, ...shortPieces].reduce((sum, { text }) => sum + text.length, 0);
  // The page may contain other text between the lines.
  const maxLength = 2 * total + 400;
  const start = resolveRegionStart(page, units, maxLength);
  const region = start === -1 ? { start: 0, end: page.length } : { start, end: start + maxLength };
  const block = placeBlock(page, units, shortPieces, region, maxLength);
  return block
    ? { matches: [block], complete: true }
    : placePieces(page, units, shortPieces, region);
}

/** Counts the lines that occur in a range of the page. */
function countLinesIn(page: string, units: Segment[], start: number, end: number): number {
  const excerpt = page.slice(start, end);
  return units.filter(({ text }) => excerpt.includes(text)).length;
}

/**
 * Returns where the passage starts, or -1 if no line of it occurs. Its first line may also occur in
 * a table of contents or a summary, so the occurrence that the later lines follow is chosen.
 */
function resolveRegionStart(page: string, units: Segment[], maxLength: number): number {
  const firstIndex = units.findIndex(({ text }) => page.includes(text));
  const first = units[firstIndex];
  if (!first) return -1;
  let candidates: number[] = [];
  let at = page.indexOf(first.text);
  while (at !== -1 && candidates.length < MAX_CANDIDATES) {
    candidates.push(at);
    at = page.indexOf(first.text, at + 1);
  }
  for (const { text } of units.slice(firstIndex + 1, firstIndex + 1 + FILTER_STEPS)) {
    if (candidates.length === 1) break;
    const followed = candidates.filter((candidate) =>
      page.slice(candidate + first.text.length, candidate + maxLength + text.length).includes(text),
    );
    if (followed.length > 0) candidates = followed;
  }
  // A mention shortly before the passage is followed by the later lines, too. Skip it if as many
  // lines follow the next occurrence.
  return candidates.reduce((start, next) => {
    const all = countLinesIn(page, units, start, start + maxLength);
    const isMention = countLinesIn(page, units, start, next) < all;
    return isMention && countLinesIn(page, units, next, next + maxLength) >= all ? next : start;
  });
}

/**
 * Tries the units in the given order. Returns the match of the first one that the page contains at
 * or after `from`.
 */
function findFirst(page: string, units: Segment[], from: number): Match | undefined {
  for (const { ord, text } of units) {
    const start = page.indexOf(text, from);
    if (start !== -1) return { ord, start, end: start + text.length };
  }
}

/**
 * Matches the passage as one block, including text that the page has inserted between its lines.
 */
function placeBlock(
  page: string,
  units: Segment[],
  shortPieces: Segment[],
  region: Region,
  maxLength: number,
): Match | undefined {
  if (units.length < 2) return;
  let from = region.start;
  for (let tries = 0; tries < BLOCK_TRIES; tries++) {
    const first = findFirst(page, units.slice(0, BLOCK_END_UNITS), from);
    if (!first || first.start >= region.end) return;
    from = first.start + 1;
    const endUnits = units.slice(-BLOCK_END_UNITS).filter(({ ord }) => ord > first.ord);
    const last = findFirst(page, endUnits.reverse(), first.end);
    if (!last) continue;
    const end = findBlockEnd(page, units, first.start, last, first.start + maxLength);
    const block = extend(page, first, { ...last, end }, shortPieces);
    if (block.end - block.start <= maxLength) return block;
  }
}

/**
 * The text of the last line may occur several times. Returns the end of the occurrence with which
 * the block contains the most lines.
 */
function findBlockEnd(page: string, units: Segment[], start: number, last: Match, limit: number) {
  const line = page.slice(last.start, last.end);
  const within = page.slice(0, limit);
  let end = last.end;
  let lineCount = countLinesIn(page, units, start, end);
  for (
    let at = last.start;
    at !== -1 && lineCount < units.length;
    at = within.indexOf(line, at + 1)
  ) {
    const countHere = countLinesIn(page, units, start, at + line.length);
    if (countHere > lineCount) [lineCount, end] = [countHere, at + line.length];
  }
  return end;
}

/**
 * Returns the range from the first to the last line. Includes short lines that are at most
 * `EXTENSION_GAP` characters before or after it.
 */
function extend(page: string, first: Match, last: Match, shortPieces: Segment[]): Match {
  let { start } = first;
  let { end } = last;
  for (const { ord, text } of shortPieces) {
    if (ord > last.ord) {
      const at = page.slice(end, end + EXTENSION_GAP + text.length).indexOf(text);
      if (at !== -1) end += at + text.length;
    } else if (ord < first.ord) {
      const from = Math.max(0, start - EXTENSION_GAP - text.length);
      const at = page.slice(from, start + text.length).lastIndexOf(text);
      if (at !== -1) start = from + at;
    }
  }
  return { ord: first.ord, start, end };
}

/** Matches each line separately. If a line isn't found as a whole, matches its sentences. */
function placePieces(page: string, units: Segment[], shortPieces: Segment[], region: Region) {
  const inRegion = page.slice(0, region.end);
  const matches: Match[] = [];
  const shorts = [...shortPieces];
  let cursor = region.start;

  const accept = (ord: number, start: number, { length }: string) => {
    const end = start + length;
    const isFree = matches.every((match) => match.end <= start || end <= match.start);
    if (start !== -1 && isFree) matches.push({ ord, start, end });
    return start !== -1 && isFree;
  };
  const place = (ord: number, text: string) => {
    let start = inRegion.indexOf(text, cursor);
    if (start === -1) start = inRegion.indexOf(text, region.start);
    const accepted = accept(ord, start, text);
    if (accepted) cursor = Math.max(cursor, start + text.length);
    return accepted;
  };

  for (const unit of units) {
    if (place(unit.ord, unit.text)) continue;
    let hasSentence = false;
    unit.raw.split(SENTENCE_ENDERS).forEach((raw, index, { length }) => {
      const text = normalizeForMatch(raw);
      const ord = unit.ord + (index + 1) / (length + 1);
      if (text.length >= MIN_UNIT_LENGTH) hasSentence = place(ord, text) || hasSentence;
      else if (text) shorts.push({ ord, raw, text });
    });
    if (!hasSentence && unit.text.length > PREFIX_LENGTH) {
      place(unit.ord, unit.text.slice(0, PREFIX_LENGTH));
    }
  }

  // Short texts occur everywhere on a page, so they only count next to their neighbours.
  for (const { ord, text } of shorts.sort((one, other) => one.ord - other.ord)) {
    const inOrder = [...matches].sort((one, other) => one.ord - other.ord);
    const [before] = inOrder.filter((match) => match.ord < ord).reverse();
    const after = inOrder.find((match) => match.ord > ord);
    if (!before && !after) continue;
    const from = before?.end ?? Math.max(0, (after?.start ?? 0) - NEIGHBOUR_REACH);
    const to = after?.start ?? from + NEIGHBOUR_REACH;
    const at = from < to ? page.slice(from, to).indexOf(text) : -1;
    accept(ord, at === -1 ? -1 : from + at, text);
  }

  return {
    matches: matches.sort((one, other) => one.start - other.start),
    complete: matches.length >= units.length + shorts.length,
  };
}
