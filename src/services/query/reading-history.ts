import {
  type InfiniteData,
  type QueryKey,
  useInfiniteQuery,
  useMutation,
} from '@tanstack/react-query';

import {
  deleteReadingHistory,
  deleteReadingHistoryItem,
  getReadingHistoryList,
  reportArticleRead,
} from '@/services/api/history';
import type { EntryRef } from '@/services/api/types/common';
import { ReadMode } from '@/services/api/types/enums';
import type { ReadingHistoryItem } from '@/services/api/types/history';
import { isAuthFailure } from '@/services/http/errors';

import { markArticles } from './article-marks';
import { patchCached, refresh, usePendingChanges } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import {
  emptyHistory,
  type HistoryPage,
  historyPaging,
  withFirstPage,
  withoutItems,
} from './history-pages';
import { queryKeys } from './keys';
import { queryClient } from './query-client';

async function fetchPage(
  query?: string,
  cursor?: string,
): Promise<HistoryPage<ReadingHistoryItem>> {
  const response = await getReadingHistoryList({ cursor, limit: 20, query });
  return {
    items: response?.list ?? [],
    cursor: response?.cursor ?? '',
    hasMore: response?.has_more ?? false,
    total: response?.total ?? 0,
  };
}

const DELETING = ['deleteReadingHistoryItem'];

const withoutRecord = ({ id }: { id: string }) =>
  withoutItems<ReadingHistoryItem>((item) => item.id === id);

export function useReadingHistoryList({ query = '', enabled = true } = {}) {
  const text = query.trim() || undefined;
  return useInfiniteQuery({
    queryKey: queryKeys.readingHistory.list(text),
    queryFn: ({ pageParam }) => fetchPage(text, pageParam),
    select: usePendingChanges(DELETING, withoutRecord),
    ...historyPaging,
    enabled,
    ...cacheStrategies.readingHistory,
  });
}

export function useDeleteReadingHistoryItem() {
  return useMutation({
    mutationKey: DELETING,
    mutationFn: ({ id }: { id: string }) => deleteReadingHistoryItem({ id }),
    // The key includes searches, which show the same records.
    onSuccess: (_result, deleted, _onMutateResult, { client }) =>
      patchCached(client, queryKeys.readingHistory.all, withoutRecord(deleted)),
    onError: (error, _deleted, _onMutateResult, { client }) => {
      // Another device may have deleted or replaced the record. After the login has ended, the
      // response would be a guest's.
      if (!isAuthFailure(error)) refresh(client, queryKeys.readingHistory.all);
    },
  });
}

export function useClearReadingHistory() {
  return useMutation({
    mutationFn: deleteReadingHistory,
    onSuccess: async (_result, _variables, _onMutateResult, { client }) => {
      // The key includes searches. A running request would restore the deleted records.
      await client.cancelQueries({ queryKey: queryKeys.readingHistory.all });
      client.setQueriesData({ queryKey: queryKeys.readingHistory.all }, emptyHistory);
      client.setQueryData(queryKeys.readingHistory.list(), emptyHistory);
    },
  });
}

/**
 * Reports that the user has opened or listened to an article. The server moves it to the top of the
 * history.
 */
export async function reportOpened(entry: EntryRef): Promise<void> {
  const markAsRead = () => markArticles(queryClient, new Set([entry.entry_id]), 'has_read', true);
  markAsRead();
  try {
    await reportArticleRead({ entry_list: [entry], read_mode: ReadMode.Manual });
  } catch {
    // Errors are ignored: the article stays marked as read on the device.
    return;
  }
  // A list that was requested before the report may lack the mark.
  markAsRead();
  refreshHistories();
}

type HistoryList = InfiniteData<HistoryPage<ReadingHistoryItem>>;

const onlyFirstPage = ({ pages, pageParams }: HistoryList): HistoryList => ({
  pages: pages.slice(0, 1),
  pageParams: pageParams.slice(0, 1),
});

let refreshCount = 0;

/**
 * Updates the cached history and its searches. A refetch would request all pages that the user has
 * scrolled through, one after another.
 */
function refreshHistories(): void {
  refreshCount += 1;
  const { all } = queryKeys.readingHistory;
  for (const query of queryClient.getQueryCache().findAll({ queryKey: all })) {
    const { queryKey } = query;
    const list = query.state.data as HistoryList | undefined;
    const hasManyPages = list !== undefined && list.pages.length > 1;
    if (hasManyPages && query.isActive()) {
      void refreshFirstPage(queryKey, list);
      continue;
    }
    // A list that isn't mounted will open at its top, so it needs only the first page.
    if (hasManyPages) patchCached(queryClient, queryKey, onlyFirstPage);
    refresh(queryClient, queryKey);
  }
}

async function refreshFirstPage(queryKey: QueryKey, list: HistoryList): Promise<void> {
  const count = refreshCount;
  const [, , text] = queryKey as ReturnType<typeof queryKeys.readingHistory.list>;
  try {
    const page = await fetchPage(text);
    if (count === refreshCount) patchCached(queryClient, queryKey, withFirstPage(page, list));
  } catch {
    // The list is refetched when it is mounted next.
    void queryClient.invalidateQueries({ queryKey, refetchType: 'none' });
  }
}
