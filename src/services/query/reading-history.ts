import { useInfiniteQuery, useMutation } from '@tanstack/react-query';

import {
  deleteReadingHistory,
  deleteReadingHistoryItem,
  getReadingHistoryList,
} from '@/services/api/history';
import type { ReadingHistoryItem } from '@/services/api/types/history';

import { showAhead } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { emptyHistory, historyPaging, withoutItems } from './history-pages';
import { queryKeys } from './keys';

export function useReadingHistoryList({ query = '', enabled = true } = {}) {
  const text = query.trim() || undefined;
  return useInfiniteQuery({
    queryKey: queryKeys.readingHistory.list(text),
    queryFn: async ({ pageParam }) => {
      const answer = await getReadingHistoryList({ cursor: pageParam, limit: 20, query: text });
      return {
        items: answer?.list ?? [],
        cursor: answer?.cursor ?? '',
        hasMore: answer?.has_more ?? false,
        total: answer?.total ?? 0,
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
    ...showAhead(queryKeys.readingHistory.list(), ({ id }: { id: string }) =>
      withoutItems<ReadingHistoryItem>((item) => item.id === id),
    ),
  });
}

export function useClearReadingHistory() {
  return useMutation({
    mutationFn: deleteReadingHistory,
    onSuccess: async (_result, _variables, _ahead, { client }) => {
      // Search results are parts of the same history, and a page on its way would bring it back.
      await client.cancelQueries({ queryKey: queryKeys.readingHistory.all });
      client.setQueriesData({ queryKey: queryKeys.readingHistory.all }, emptyHistory);
      client.setQueryData(queryKeys.readingHistory.list(), emptyHistory);
    },
  });
}
