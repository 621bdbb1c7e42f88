import type { ViewToken } from '@/platform/scrolling/flash-list';
import type { FeedEntry } from '@/services/api/types/feed';

import { type FeedRow, isToolbarItem } from './feed-rows';

type Report = (entry: FeedEntry, index: number) => void;

/** Reports each article once, when the user has seen it. */
export class CardViews {
  /** An article counts as seen after half of its row was visible for half a second. */
  readonly rule = { itemVisiblePercentThreshold: 50, minimumViewTime: 500 };
  private readonly seen = new Set<string>();
  private report: Report = () => {};

  reportTo(report: Report): void {
    this.report = report;
  }

  onViewableItemsChanged = ({ changed }: { changed: ViewToken<FeedRow>[] }): void => {
    for (const { item, index, isViewable } of changed) {
      if (!isViewable || isToolbarItem(item) || this.seen.has(item.entry_id)) continue;
      this.seen.add(item.entry_id);
      // The toolbar is the first row.
      this.report(item, Math.max((index ?? 0) - 1, 0));
    }
  };
}
