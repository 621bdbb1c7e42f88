import { useEffect, useRef } from 'react';

import type { ReadFilter } from '@/services/query/feed';
import { toast } from '@/ui/toast';

/** Shows a loading toast on the visible page while the feed loads after a change of the filter. */
export function useFilterLoadingToast(
  filter: ReadFilter,
  isActive: boolean,
  isFetching: boolean,
): void {
  const lastFilter = useRef(filter);
  const isLoading = isActive && isFetching;

  useEffect(() => {
    const isChanged = lastFilter.current !== filter;
    lastFilter.current = filter;
    return isChanged && isLoading ? toast.loading('加载中') : undefined;
  }, [filter, isLoading]);
}
