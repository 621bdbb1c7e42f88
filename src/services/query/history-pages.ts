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
