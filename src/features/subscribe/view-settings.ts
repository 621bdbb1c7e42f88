import { create } from 'zustand';

import type { FeedViewStyle } from '@/components/cards/card-analytics';
import { asOneOf, storedValue } from '@/platform/storage/stored-value';
import type { ReadFilter } from '@/services/query/feed';

/** The styles that the view button goes through. */
const VIEW_STYLES: readonly FeedViewStyle[] = ['list', 'medium', 'large'];

const storedFilter = storedValue<ReadFilter>('subscribe_filter', asOneOf('all', 'unread'), 'all');
const storedViewStyle = storedValue<FeedViewStyle>(
  'subscribe_view_style',
  asOneOf(...VIEW_STYLES),
  'list',
);

interface ViewSettings {
  /** Both are absent until the device has told them. */
  filter?: ReadFilter;
  viewStyle?: FeedViewStyle;
  setFilter(filter: ReadFilter): void;
  nextViewStyle(): void;
}

/** How the reader wants the feeds of the subscribe tab; kept on the device. */
export const useViewSettings = create<ViewSettings>()((set, get) => ({
  setFilter(filter) {
    set({ filter });
    void storedFilter.set(filter);
  },
  nextViewStyle() {
    const next = VIEW_STYLES.indexOf(get().viewStyle ?? 'list') + 1;
    const viewStyle = VIEW_STYLES[next % VIEW_STYLES.length] ?? 'list';
    set({ viewStyle });
    void storedViewStyle.set(viewStyle);
  },
}));

/** What the reader has chosen meanwhile is newer than what was stored. */
void Promise.all([storedFilter.get(), storedViewStyle.get()]).then(([filter, viewStyle]) =>
  useViewSettings.setState((chosen) => ({
    filter: chosen.filter ?? filter,
    viewStyle: chosen.viewStyle ?? viewStyle,
  })),
);
