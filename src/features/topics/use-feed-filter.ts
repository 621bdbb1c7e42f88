import { useRef, useState } from 'react';

import { countFilters, feedOptions, type FeedOrder, NO_FILTER } from './feed-filter';
import type { TopicFilterSheetHandle } from './TopicFilterSheet';

/** A second press so soon is taken for a part of the first. */
const TOGGLE_LOCK = 300;

/** The order and the filter of one feed, and the request that follows from them. */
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
      if (now - lastToggle.current < TOGGLE_LOCK) return;
      lastToggle.current = now;
      setAppliedFilter((filter) => ({
        ...filter,
        sourceChannel: filter.sourceChannel === 'subscribed' ? 'all' : 'subscribed',
      }));
    },
  };
}
