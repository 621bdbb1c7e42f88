import { useInfiniteQuery, useMutation } from '@tanstack/react-query';

import {
  deleteReadingHistory,
  deleteReadingHistoryItem,
  getReadingHistoryList,
  reportArticleRead,
} from '@/services/api/history';
import type { EntryRef } from '@/services/api/types/common';
import { ReadMode } from '@/services/api/types/enums';
import type { ReadingHistoryItem } from '@/services/api/types/history';

import { markArticles } from './article-marks';
import { refresh, optimisticUpdate } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { emptyHistory, historyPaging, withoutItems } from './history-pages';
import { queryKeys } from './keys';
import { queryClient } from './query-client';

export function useReadingHistoryList({ query = '', enabled = true } = {}) {
  const text = query.trim() || undefined;
  return useInfiniteQuery({
    queryKey: queryKeys.readingHistory.list(text),
    queryFn: async ({ pageParam }) => {
      const response = await getReadingHistoryList({ cursor: pageParam, limit: 20, query: text });
      return {
        items: response?.list ?? [],
        cursor: response?.cursor ?? '',
        hasMore: response?.has_more ?? false,
        total: response?.total ?? 0,
      };
    },
    ...historyPaging,
    enabled,
    ...cacheStrategies.readingHistory,
  });
}

export function useDeleteReadingHistoryItem() {
  return useMutation({
    mutationFn: ({ id }: { id: string }) => deleteReadingHistoryItem({ id }),
    // The key includes searches, which show the same records.
    ...optimisticUpdate(queryKeys.readingHistory.all, ({ id }: { id: string }) =>
      withoutItems<ReadingHistoryItem>((item) => item.id === id),
    ),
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
  refresh(queryClient, queryKeys.readingHistory.all);
}
