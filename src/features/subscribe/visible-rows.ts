import type { FlashListRef } from '@/platform/scrolling/flash-list';
import type { FeedEntry } from '@/services/api/types/feed';

import type { VisibleRow } from './feed-views';

/**
 * Returns the rows whose vertical middle is visible. `offScreen` is the height of the list's part
 * that is below the screen.
 */
export function findVisibleRows(
  list: FlashListRef<FeedEntry>,
  entries: readonly FeedEntry[],
  offScreen: number,
): VisibleRow[] {
  if (!list.getLayout(0)) return [];
  const top = list.getAbsoluteLastScrollOffset() - list.getFirstItemOffset();
  const bottom = top + list.getWindowSize().height - offScreen;
  const { startIndex, endIndex } = list.computeVisibleIndices();
  return entries.slice(startIndex, endIndex + 1).flatMap((entry, position) => {
    const index = startIndex + position;
    const layout = list.getLayout(index);
    const middle = layout && layout.y + layout.height / 2;
    return middle && middle >= top && middle <= bottom ? { entry, index } : [];
  });
}
