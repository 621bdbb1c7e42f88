import type { Fields } from './fields';

/** One page of a list that stays as it is; the cursor is the position after it. */
export function page<T>(list: T[], request: Fields, limit = 20) {
  const start = request.number('cursor');
  const end = start + Math.max(1, request.number('limit', limit));
  return { items: list.slice(start, end), cursor: String(end), has_more: end < list.length };
}

/**
 * One page of a list that may lose items between two pages. `rank` falls from item to item; the
 * cursor is the last item's, so that nothing is skipped.
 */
export function pageByRank<T>(list: T[], request: Fields, rank: (item: T) => string) {
  const cursor = request.number('cursor', Infinity);
  const left = list.filter((item) => Number(rank(item)) < cursor);
  const items = left.slice(0, Math.max(1, request.number('limit', 20)));
  const last = items.at(-1);
  return { items, cursor: last ? rank(last) : '', has_more: items.length < left.length };
}

/** The items in another order: one of each kind, then the second of each, and so on. */
export function takeTurns<K, T>(items: T[], key: (item: T) => K): T[] {
  const seen = new Map<K, number>();
  return items
    .map((item) => {
      const turn = seen.get(key(item)) ?? 0;
      seen.set(key(item), turn + 1);
      return { item, turn };
    })
    .sort((a, b) => a.turn - b.turn)
    .map(({ item }) => item);
}

/** The items by what `key` gives for them, the largest group first. */
export function groupBy<K, T>(items: T[], key: (item: T) => K): [K, T[]][] {
  const groups = new Map<K, T[]>();
  for (const item of items) groups.set(key(item), [...(groups.get(key(item)) ?? []), item]);
  return [...groups].sort(([, a], [, b]) => b.length - a.length);
}
