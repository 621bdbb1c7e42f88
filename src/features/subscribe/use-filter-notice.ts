import { useEffect, useRef } from 'react';

import type { ReadFilter } from '@/services/query/feed';
import { toast, useToastStore } from '@/ui/toast';

/** Says that the feed is loading after a change of the filter, on the page that the reader sees. */
export function useFilterNotice(filter: ReadFilter, isActive: boolean, isFetching: boolean): void {
  const lastFilter = useRef(filter);
  /** The message that this page has put up; a newer one of someone else stays. */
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
