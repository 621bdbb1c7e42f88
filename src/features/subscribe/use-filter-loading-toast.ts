import { useNavigation } from 'expo-router';
import { useEffect, useRef } from 'react';

import { whileFocused } from '@/platform/navigation/while-focused';
import type { ReadFilter } from '@/services/query/feed';
import { toast } from '@/ui/toast';

/** Shows a loading toast on the visible page while the feed loads after a change of the filter. */
export function useFilterLoadingToast(
  filter: ReadFilter,
  isActive: boolean,
  isFetching: boolean,
): void {
  const navigation = useNavigation();
  const lastFilter = useRef(filter);
  const isLoading = isActive && isFetching;

  useEffect(() => {
    const isChanged = lastFilter.current !== filter;
    lastFilter.current = filter;
    if (!isChanged || !isLoading || !navigation.isFocused()) return;
    const hide = toast.loading('加载中');
    // The back button works during the toast, which would also block the other tab. When the user
    // returns, the page's skeleton is enough.
    return whileFocused(navigation, () => hide);
  }, [filter, isLoading, navigation]);
}
