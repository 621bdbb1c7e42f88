import type { Fields } from './fields';

/** One page of a list that doesn't change between requests. The cursor is the next item's index. */
export function pageByIndex<T>(list: T[], request: Fields, limit = 20) {
  const start = request.number('cursor');
  const end = start + Math.max(1, request.number('limit', limit));
  return { items: list.slice(start, end), cursor: String(end), has_more: end < list.length };
}

/**
 * One page of a list that may lose items between requests. `rankOf` must decrease from item to
 * item. The cursor is the rank of the page's last item, so no item is skipped.
 */
export function pageByRank<T>(list: T[], request: Fields, rankOf: (item: T) => string) {
  const cursor = request.number('cursor', Infinity);
  const remaining = list.filter((item) => Number(rankOf(item)) < cursor);
  const items = remaining.slice(0, Math.max(1, request.number('limit', 20)));
  const last = items.at(-1);
  return { items, cursor: last ? rankOf(last) : '', has_more: items.length < remaining.length };
}

/** Reorders the items: the first one of each key, then the second one of each key, and so on. */
export function interleaveByKey<K, T>(items: T[], keyOf: (item: T) => K): T[] {
  const seen = new Map<K, number>();
  return items
    .map((item) => {
      const turn = seen.get(keyOf(item)) ?? 0;
      seen.set(keyOf(item), turn + 1);
      return { item, turn };
    })
    .sort((a, b) => a.turn - b.turn)
    .map(({ item }) => item);
}

/** Groups the items by key, the largest group first. */
export function groupBy<K, T>(items: T[], keyOf: (item: T) => K): [K, T[]][] {
  const groups = new Map<K, T[]>();
  for (const item of items) groups.set(keyOf(item), [...(groups.get(keyOf(item)) ?? []), item]);
  return [...groups].sort(([, a], [, b]) => b.length - a.length);
}
