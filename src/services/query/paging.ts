import type { CursorPage } from '@/services/api/types/common';

/** The first page is asked with the empty text; an empty cursor later on would ask for it again. */
export const cursorPaging = {
  initialPageParam: '',
  getNextPageParam: (page: Partial<CursorPage>) => (page.has_more && page.cursor) || undefined,
};

/**
 * The items of all pages in their order, each once: what came in between two pages pushes the last
 * ones over to the next page once more.
 */
export function joinPages<Page, Item>(
  pages: readonly Page[] | undefined,
  itemsOf: (page: Page) => readonly Item[] | undefined,
  idOf: (item: Item) => string,
): Item[] {
  const byId = new Map<string, Item>();
  for (const item of (pages ?? []).flatMap((page) => itemsOf(page) ?? [])) {
    if (!byId.has(idOf(item))) byId.set(idOf(item), item);
  }
  return [...byId.values()];
}
