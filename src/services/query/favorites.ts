import {
  type InfiniteData,
  useInfiniteQuery,
  useMutation,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';

import { copyToPersonalLibrary } from '@/services/api/articles';
import { addCollection, listCollections, toggleFavorite } from '@/services/api/collections';
import { CopyType } from '@/services/api/types/articles';
import type { CollectionItem, TagId } from '@/services/api/types/collections';
import { EntryType } from '@/services/api/types/enums';

import { markArticles } from './article-marks';
import { mapPages, type Patch, patchCached, refresh, refreshOnSuccess } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { withoutItems } from './history-pages';
import { queryKeys } from './keys';

interface FavoriteState {
  entryId: string;
  entryType: EntryType;
  channelId?: string;
  isFavorited: boolean;
}

/** Mutation that adds or removes a favourite. `isFavorited` is the state before the change. */
export function useToggleFavorite() {
  return useMutation({
    mutationFn: async ({ entryId, entryType, channelId, isFavorited }: FavoriteState) => {
      await toggleFavorite({
        entry_id: entryId,
        entry_type: entryType,
        channel_id: channelId,
        star: !isFavorited,
      });
      return { entryId, entryType, favorited: !isFavorited };
    },
    onSuccess: ({ entryId, entryType, favorited }, _variables, _onMutateResult, { client }) => {
      if (!favorited) patchCached(client, queryKeys.favorites.lists(), withoutEntry(entryId));
      refresh(
        client,
        queryKeys.favorites.status(entryId, entryType),
        // Refetch only the unfiltered list. The others show a new favourite after their next fetch.
        queryKeys.favorites.list(),
        queryKeys.user.extra(),
      );
    },
  });
}

/** Mutation that saves an entry as a favourite if it isn't one yet, and adds tags to it. */
export function useAddTags() {
  return useMutation({
    mutationFn: (entry: Omit<FavoriteState, 'isFavorited'> & { tagIds: TagId[] }) =>
      addCollection({
        entry_id: entry.entryId,
        entry_type: entry.entryType,
        channel_id: entry.channelId,
        tag_ids: entry.tagIds.length > 0 ? entry.tagIds : undefined,
      }),
    onSuccess: refreshOnSuccess(queryKeys.favorites.all, queryKeys.user.extra()),
    // Another device may have deleted one of the tags.
    onError: (_error, _entry, _onMutateResult, { client }) => refresh(client, queryKeys.tags.all),
  });
}

interface SavedPage {
  items: CollectionItem[];
  total: number;
  hasMore: boolean;
  nextOffset: number;
}

function withoutEntry(entryId: string): Patch<InfiniteData<SavedPage>> {
  const remove = withoutItems<CollectionItem, SavedPage>(({ entry_id }) => entry_id === entryId);
  return (data) => {
    const remaining = remove(data);
    if (remaining === data) return data;
    // The server's list has become shorter, too, so the next page starts one entry earlier.
    return mapPages<SavedPage>((page) => ({ ...page, nextOffset: page.nextOffset - 1 }))(remaining);
  };
}

/** Returns a function that updates the favourite state of an article in the cache. */
export function useUpdateCachedFavorite() {
  const client = useQueryClient();
  return (entryId: string, isFavorited: boolean) =>
    markArticles(client, new Set([entryId]), 'has_collected', isFavorited);
}

interface SavedArticlesOptions {
  query?: string;
  tagId?: TagId;
  enabled?: boolean;
  pageSize?: number;
  /** The first page to load, counted from 1. */
  pageNum?: number;
}

export function useSavedArticles(options: SavedArticlesOptions = {}) {
  const { query = '', tagId, enabled = true, pageSize = 30, pageNum = 1 } = options;
  const text = query.trim() || undefined;
  return useInfiniteQuery({
    queryKey: queryKeys.favorites.list(tagId, text),
    queryFn: async ({ pageParam: offset, signal }): Promise<SavedPage> => {
      // TanStack Query can stop a refetch of several pages only if `signal` has been read.
      if (offset > 0) signal.throwIfAborted?.();
      const response = await listCollections({
        offset,
        limit: pageSize,
        tag_ids: tagId === undefined ? undefined : [tagId],
        query: text,
      });
      return {
        items: response?.items ?? [],
        total: response?.total ?? 0,
        hasMore: response?.has_more ?? false,
        nextOffset: offset + pageSize,
      };
    },
    initialPageParam: pageNum > 1 ? (pageNum - 1) * pageSize : 0,
    getNextPageParam: (page) => (page.hasMore ? page.nextOffset : undefined),
    enabled,
    ...cacheStrategies.savedArticles,
  });
}

interface LibraryCopy {
  entryId?: string;
  entryType?: EntryType;
  channelType?: number;
}

/** Copies the entry into the user's own library each time a screen mounts with this hook. */
export function useCopyToLibrary(copy: LibraryCopy) {
  const { entryId = '', entryType = EntryType.Web, channelType = 90 } = copy;
  return useQuery({
    queryKey: queryKeys.articles.copy(entryId),
    queryFn: async () => {
      const request = {
        entry_id: entryId,
        entry_type: entryType,
        copy_source: CopyType.Copy,
        channel_type: channelType,
      };
      console.log('[useCopyToLibrary] 请求参数:', request);
      const response = await copyToPersonalLibrary(request);
      console.log('[useCopyToLibrary] 响应数据:', response);
      return response;
    },
    enabled: entryId !== '',
    ...cacheStrategies.articleDetail,
  });
}
