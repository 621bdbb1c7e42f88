import type { CursorPage } from '@/services/api/types/common';

/** The first page is asked with the empty text; an empty cursor later on would ask for it again. */
export const cursorPaging = {
  initialPageParam: '',
  getNextPageParam: (page: Partial<CursorPage>) => (page.has_more && page.cursor) || undefined,
};
