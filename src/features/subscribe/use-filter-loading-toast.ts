import { useEffect, useRef } from 'react';

import type { ReadFilter } from '@/services/query/feed';
import { toast, useToastStore } from '@/ui/toast';

/** Shows a loading toast on the visible page while the feed loads after a change of the filter. */
export function useFilterLoadingToast(
  filter: ReadFilter,
  isActive: boolean,
  isFetching: boolean,
): void {
  const lastFilter = useRef(filter);
  /** Id of this page's toast, so that it doesn't hide a newer one. */
  const messageId = useRef<number | null>(null);

  useEffect(() => {
    const hide = () => {
      if (messageId.current === useToastStore.getState().messageId) toast.hide();
      messageId.current = null;
    };
    const isChanged = lastFilter.current !== filter;
    lastFilter.current = filter;
    if (!isActive || !isFetching) hide();
    else if (isChanged) {
      toast.loading('加载中');
      messageId.current = useToastStore.getState().messageId;
    }
  }, [filter, isActive, isFetching]);

  useEffect(
    () => () => {
      if (messageId.current === useToastStore.getState().messageId) toast.hide();
    },
    [],
  );
}
