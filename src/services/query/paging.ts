import type { CursorPage } from '@/services/api/types/common';

/**
 * An empty cursor in a response ends the list. In a request, it would load the first page again.
 */
export const cursorPaging = {
  initialPageParam: '',
  getNextPageParam: (page: Partial<CursorPage>) => (page.has_more && page.cursor) || undefined,
};

/** Returns the response with all fields optional, because the server may leave them out. */
export const toPartialPage = async <Page extends object>(response: Promise<Page | null>) =>
  ((await response) ?? {}) as Partial<Page>;

/** Returns a new list that keeps only the first item with each id. */
export function uniqueBy<Item>(items: readonly Item[], idOf: (item: Item) => string): Item[] {
  const byId = new Map<string, Item>();
  for (const item of items) {
    if (!byId.has(idOf(item))) byId.set(idOf(item), item);
  }
  return [...byId.values()];
}

/**
 * Joins the items of all pages without duplicates: new items shift the server's pages, so that an
 * item can be on two of them.
 */
export const joinPages = <Page, Item>(
  pages: readonly Page[] | undefined,
  itemsOf: (page: Page) => readonly Item[] | undefined,
  idOf: (item: Item) => string,
): Item[] =>
  uniqueBy(
    (pages ?? []).flatMap((page) => itemsOf(page) ?? []),
    idOf,
  );
