import { useRef, useState } from 'react';

import { countFilters, feedOptions, type FeedOrder, NO_FILTER } from './feed-filter';
import type { TopicFilterSheetHandle } from './TopicFilterSheet';

/** Milliseconds in which a second tap is ignored as part of a double tap. */
const TOGGLE_LOCK_MS = 300;

/** The sort order and filter of a topic's feed, and the request options built from them. */
export function useFeedFilter() {
  const [sortType, setSortType] = useState<FeedOrder>(1);
  const [appliedFilter, setAppliedFilter] = useState(NO_FILTER);
  const filterSheetRef = useRef<TopicFilterSheetHandle>(null);
  const lastToggle = useRef(-Infinity);
  const filterCount = countFilters(appliedFilter);

  return {
    sortType,
    setSortType,
    appliedFilter,
    hasActiveFilter: filterCount > 0,
    filterCount,
    isSubscribedOnly: appliedFilter.sourceChannel === 'subscribed',
    feedQueryOptions: feedOptions(appliedFilter, sortType),
    filterSheetRef,
    handleOpenFilter: () => filterSheetRef.current?.present(appliedFilter),
    handleFilterConfirm: setAppliedFilter,
    handleSubscribedOnlyToggle: () => {
      const now = performance.now();
      if (now - lastToggle.current < TOGGLE_LOCK_MS) return;
      lastToggle.current = now;
      setAppliedFilter((filter) => ({
        ...filter,
        sourceChannel: filter.sourceChannel === 'subscribed' ? 'all' : 'subscribed',
      }));
    },
  };
}
