import type { InfiniteData } from '@tanstack/react-query';

import { mapPages, type Patch } from './cache-patches';

interface CountedPage<Item> {
  items: Item[];
  /** Length of the whole list; every page has the same value. */
  total: number;
}

export interface HistoryPage<Item> extends CountedPage<Item> {
  cursor: string;
  hasMore: boolean;
}

/** The cached data of a history that has been cleared. */
export const emptyHistory = {
  pages: [{ items: [], cursor: '', hasMore: false, total: 0 }],
  pageParams: [undefined],
};

export const historyPaging = {
  initialPageParam: undefined as string | undefined,
  getNextPageParam: (page: HistoryPage<unknown>) => (page.hasMore && page.cursor) || undefined,
};

/** Returns a patch that removes entries from all pages and updates the `total` of every page. */
export function withoutItems<Item, Page extends CountedPage<Item> = HistoryPage<Item>>(
  isRemoved: (item: Item) => boolean,
): Patch<InfiniteData<Page>> {
  return (data) => {
    const removedCount = data.pages.flatMap((page) => page.items.filter(isRemoved)).length;
    if (removedCount === 0) return data;
    return mapPages<Page>((page) => ({
      ...page,
      items: page.items.filter((item) => !isRemoved(item)),
      total: Math.max(0, page.total - removedCount),
    }))(data);
  };
}

/**
 * Returns a patch that updates a list of several pages with a new response for its first page.
 * `requestedFor` is the list at the time of the request: what was deleted since then stays deleted.
 */
export function withFirstPage<Item extends { id: string; entry_id: string }>(
  response: HistoryPage<Item>,
  requestedFor: InfiniteData<HistoryPage<Item>>,
): Patch<InfiniteData<HistoryPage<Item>>> {
  const getIds = ({ pages }: InfiniteData<HistoryPage<Item>>) =>
    new Set(pages.flatMap((page) => page.items.map(({ id }) => id)));
  const earlierIds = getIds(requestedFor);
  return (data) => {
    // The list has been cleared.
    if (data.pages.length < 2) return data;
    const ids = getIds(data);
    const first = response.items.filter(({ id }) => ids.has(id) || !earlierIds.has(id));
    const total = response.total - (response.items.length - first.length);
    // The response is the whole list, for example because another device has cleared the history.
    if (!response.hasMore) {
      return { pages: [{ ...response, items: first, total }], pageParams: [undefined] };
    }
    const firstIds = new Set(first.map(({ id }) => id));
    // The server moves an entry by deleting its record and adding a new one.
    const moved = new Set(first.filter(({ id }) => !ids.has(id)).map(({ entry_id }) => entry_id));
    return mapPages<HistoryPage<Item>>((page) => {
      const others = page.items.filter(
        ({ id, entry_id }) => !firstIds.has(id) && !moved.has(entry_id),
      );
      return { ...page, items: page === data.pages[0] ? [...first, ...others] : others, total };
    })(data);
  };
}

/** Returns a patch that moves an already loaded entry to the top and removes its duplicates. */
export function withItemOnTop<Item>(
  isWanted: (item: Item) => boolean,
): Patch<InfiniteData<HistoryPage<Item>>> {
  return (data) => {
    const [first, ...rest] = data.pages;
    const item = data.pages.flatMap(({ items }) => items).find(isWanted);
    if (!first || !item || first.items[0] === item) return data;
    const getOtherItems = (page: HistoryPage<Item>) =>
      page.items.filter((other) => !isWanted(other));
    return {
      ...data,
      pages: [
        { ...first, items: [item, ...getOtherItems(first)] },
        ...rest.map((page) => ({ ...page, items: getOtherItems(page) })),
      ],
    };
  };
}
