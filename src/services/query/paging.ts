import type { CursorPage } from '@/services/api/types/common';

/** The first page is asked with the empty text; an empty cursor later on would ask for it again. */
export const cursorPaging = {
  initialPageParam: '',
  getNextPageParam: (page: Partial<CursorPage>) => (page.has_more && page.cursor) || undefined,
};

/** A page in which everything may be missing, as may the page itself. */
export const pageOf = async <Page extends object>(answer: Promise<Page | null>) =>
  ((await answer) ?? {}) as Partial<Page>;

/** A list without what the server repeats in it. */
export function eachOnce<Item>(items: readonly Item[], idOf: (item: Item) => string): Item[] {
  const byId = new Map<string, Item>();
  for (const item of items) {
    if (!byId.has(idOf(item))) byId.set(idOf(item), item);
  }
  return [...byId.values()];
}

/**
 * The items of all pages in their order, each once: what came in between two pages pushes the last
 * ones over to the next page once more.
 */
export const joinPages = <Page, Item>(
  pages: readonly Page[] | undefined,
  itemsOf: (page: Page) => readonly Item[] | undefined,
  idOf: (item: Item) => string,
): Item[] =>
  eachOnce(
    (pages ?? []).flatMap((page) => itemsOf(page) ?? []),
    idOf,
  );
