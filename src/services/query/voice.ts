import { type QueryClient, useInfiniteQuery, useMutation, useQuery } from '@tanstack/react-query';

import type { EntryRef } from '@/services/api/types/common';
import type { PlaylistArticle, VoiceEntries } from '@/services/api/types/voice';
import {
  batchDeleteVoicePlayHistory,
  clearVoicePlayHistory,
  getVoiceList,
  getVoicePlayHistory,
  reportVoicePlay,
} from '@/services/api/voice';

import { patchCached, usePendingChanges } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { emptyHistory, historyPaging, withItemOnTop, withoutItems } from './history-pages';
import { queryKeys } from './keys';
import { serverItemToArticle } from './playlist-article';
import { voiceListSaver } from './voice-list-saver';

/** The listening playlist that is saved on the server. */
export function useVoiceList() {
  return useQuery({
    queryKey: queryKeys.voice.list(),
    queryFn: getVoiceList,
    select: (response) => response?.entry_list ?? [],
    ...cacheStrategies.voice,
  });
}

export const fetchVoiceList = getVoiceList;

const DELETING = ['deleteVoiceHistory'];

export function useVoicePlayHistory({ enabled = true } = {}) {
  return useInfiniteQuery({
    queryKey: queryKeys.voice.history(),
    queryFn: async ({ pageParam }) => {
      const response = await getVoicePlayHistory({ cursor: pageParam, limit: 20 });
      return {
        items: (response?.entry_list ?? []).map(serverItemToArticle),
        cursor: response?.cursor ?? '',
        hasMore: response?.has_more ?? false,
        total: response?.total ?? 0,
      };
    },
    select: usePendingChanges(DELETING, withoutEntries),
    ...historyPaging,
    enabled,
    ...cacheStrategies.voice,
  });
}

export function useClearVoiceHistoryMutation() {
  return useMutation({
    mutationFn: clearVoicePlayHistory,
    onSuccess: async (_result, _variables, _onMutateResult, { client }) => {
      await client.cancelQueries({ queryKey: queryKeys.voice.history() });
      client.setQueryData(queryKeys.voice.history(), emptyHistory);
    },
  });
}

const getEntryKey = ({ entry_id, entry_type }: EntryRef | PlaylistArticle) =>
  `${entry_id}__${entry_type ?? ''}`;

function withoutEntries({ entry_list }: VoiceEntries) {
  const deleted = new Set(entry_list.map(getEntryKey));
  return withoutItems<PlaylistArticle>((item) => deleted.has(getEntryKey(item)));
}

export function useBatchDeleteVoiceHistoryMutation() {
  return useMutation({
    mutationKey: DELETING,
    mutationFn: batchDeleteVoicePlayHistory,
    onSuccess: (_result, deleted, _onMutateResult, { client }) =>
      patchCached(client, queryKeys.voice.history(), withoutEntries(deleted)),
  });
}

/** Moves an entry to the top of the cached listening history, as the server does after playback. */
export function moveToTopOfVoiceHistory(client: QueryClient, entryId: string): void {
  patchCached(
    client,
    queryKeys.voice.history(),
    withItemOnTop<PlaylistArticle>(({ entry_id }) => entry_id === entryId),
  );
}

export function useReportVoicePlayMutation() {
  return useMutation({ mutationFn: reportVoicePlay });
}

/** `save` expects the whole listening playlist, not only the changed entries. */
export function useSaveVoiceListMutation() {
  return { save: voiceListSaver.save };
}
