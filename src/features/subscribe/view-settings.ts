import { create } from 'zustand';

import type { FeedViewStyle } from '@/components/cards/card-analytics';
import { asOneOf, storedValue } from '@/platform/storage/stored-value';
import type { ReadFilter } from '@/services/query/feed';

/** In the order in which the view button switches between them. */
const VIEW_STYLES: readonly FeedViewStyle[] = ['list', 'medium', 'large'];

const storedFilter = storedValue<ReadFilter>('subscribe_filter', asOneOf('all', 'unread'), 'all');
const storedViewStyle = storedValue<FeedViewStyle>(
  'subscribe_view_style',
  asOneOf(...VIEW_STYLES),
  'list',
);

interface ViewSettings {
  /** `filter` and `viewStyle` are undefined until they have been loaded or the user sets them. */
  filter?: ReadFilter;
  viewStyle?: FeedViewStyle;
  setFilter(filter: ReadFilter): void;
  nextViewStyle(): void;
}

/** The user's filter and view style for the subscribe tab, stored on the device. */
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

/** Settings that the user has changed before the stored values are loaded stay as they are. */
void Promise.all([storedFilter.get(), storedViewStyle.get()]).then(([filter, viewStyle]) =>
  useViewSettings.setState((chosen) => ({
    filter: chosen.filter ?? filter,
    viewStyle: chosen.viewStyle ?? viewStyle,
  })),
);
