import { useInfiniteQuery, useMutation, useQuery, useQueryClient } from '@tanstack/react-query';

import { copyToPersonalLibrary } from '@/services/api/articles';
import { listCollections, toggleFavorite } from '@/services/api/collections';
import { CopyType } from '@/services/api/types/articles';
import type { TagId } from '@/services/api/types/collections';
import { EntryType } from '@/services/api/types/enums';
import type { RecommendFeedItem, RecommendPage } from '@/services/api/types/recommend';

import { mapField, mapPages, patchCached, refresh, withField } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { patchEntries } from './feed';
import { queryKeys } from './keys';

interface FavoriteState {
  entryId: string;
  entryType: EntryType;
  channelId?: string;
  isFavorited: boolean;
}

/** Adds or removes a favourite, given its state before the change. */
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
    onSuccess: ({ entryId, entryType }, _variables, _ahead, { client }) =>
      refresh(
        client,
        queryKeys.favorites.status(entryId, entryType),
        // Only the list without tag and text: the others show the change at their next fetch.
        queryKeys.favorites.list(),
      ),
  });
}

/** Tells the cached lists what a star shows: a row or card that was out of sight begins with it. */
export function useFavoriteMark() {
  const client = useQueryClient();
  return (entryId: string, isFavorited: boolean) => {
    const entries = new Set([entryId]);
    patchEntries(client, entries, 'has_collected', isFavorited);
    patchEntries(client, entries, 'has_collected', isFavorited, queryKeys.feed.topics());
    patchCached(
      client,
      queryKeys.homeRecommend.all,
      mapPages<RecommendPage>((page) =>
        mapField(page, 'feed_list', (item) => withStar(item, entryId, isFavorited)),
      ),
    );
  };
}

function withStar(item: RecommendFeedItem, entryId: string, isFavorited: boolean) {
  const { article, topic } = item;
  if (article?.entry_id === entryId) {
    return withField(item, 'article', withField(article, 'has_collected', isFavorited));
  }
  // A topic's star is that of its first article.
  if (topic?.related_article?.[0]?.entry_id === entryId) {
    return withField(item, 'topic', withField(topic, 'has_collected', isFavorited));
  }
  return item;
}

interface SavedArticlesOptions {
  query?: string;
  tagId?: TagId;
  enabled?: boolean;
  pageSize?: number;
  /** The page to begin with, from 1. */
  pageNum?: number;
}

export function useSavedArticles(options: SavedArticlesOptions = {}) {
  const { query = '', tagId, enabled = true, pageSize = 30, pageNum = 1 } = options;
  const text = query.trim() || undefined;
  return useInfiniteQuery({
    queryKey: queryKeys.favorites.list(tagId, text),
    queryFn: async ({ pageParam: offset }) => {
      const answer = await listCollections({
        offset,
        limit: pageSize,
        tag_ids: tagId === undefined ? undefined : [tagId],
        query: text,
      });
      return {
        items: answer?.items ?? [],
        total: answer?.total ?? 0,
        hasMore: answer?.has_more ?? false,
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

/** Copies the entry into the reader's own library each time a screen begins to use it. */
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
      const answer = await copyToPersonalLibrary(request);
      console.log('[useCopyToLibrary] 响应数据:', answer);
      return answer;
    },
    enabled: entryId !== '',
    ...cacheStrategies.articleDetail,
  });
}
