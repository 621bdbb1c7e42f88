import { queryOptions, useQuery, useQueryClient } from '@tanstack/react-query';

import {
  fetchGenerateModelList,
  getEntryDetail,
  getFeedRecommend,
  getNovelForm,
  queryResourceInfo,
} from '@/services/api/articles';
import { getRecommend } from '@/services/api/recommend';
import type { NovelFormDetail, RecommendScene } from '@/services/api/types/articles';
import type { EntryType } from '@/services/api/types/enums';
import { RecommendMode } from '@/services/api/types/recommend';

import { CACHE_TIMES, cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

const articleDetailOptions = (entryId = '', channelId?: string) =>
  queryOptions({
    queryKey: queryKeys.articles.detail(entryId, channelId),
    queryFn: async () => {
      if (!entryId) throw new Error('entryId is required');
      const detail = await getNovelForm({ entry_id: entryId, channel_id: channelId });
      if (!detail?.novel_form) throw new Error('The answer holds no article');
      return detail;
    },
  });

/** An article with its AI-generated summary and key points. */
export function useArticleDetail(entryId?: string, channelId?: string, enabled = true) {
  return useQuery({
    ...articleDetailOptions(entryId, channelId),
    enabled: enabled && Boolean(entryId),
    ...cacheStrategies.articleDetail,
  });
}

/** The original page of an entry. */
export function useEntryDetail(entryId: string | undefined, entryType: EntryType, enabled = true) {
  return useQuery({
    queryKey: [...queryKeys.articles.detail(entryId ?? ''), 'raw', entryType],
    queryFn: async () =>
      entryId ? getEntryDetail({ entry_id: entryId, entry_type: entryType }) : null,
    enabled: enabled && Boolean(entryId),
    ...cacheStrategies.articleDetail,
  });
}

/** The original page of an article. Errors are only logged: the screen also works without it. */
export function useResource(entryId: string, entryType: EntryType) {
  const { data } = useQuery({
    queryKey: [...queryKeys.articles.detail(entryId), 'resource', entryType],
    queryFn: () =>
      queryResourceInfo({ entryId, entryType }).catch((error) => {
        console.warn('Failed to fetch resource info:', error);
        throw error;
      }),
    enabled: Boolean(entryId),
    retry: false,
  });
  return data?.resource;
}

/** The AI models that can generate an article's content. Enable this when they are first needed. */
export function useGenerateModels(enabled: boolean) {
  return useQuery({
    queryKey: [...queryKeys.articles.all, 'models'],
    queryFn: fetchGenerateModelList,
    enabled,
    retry: false,
    staleTime: Infinity,
  });
}

export function useArticleRecommend(
  entryId: string | undefined,
  entryType: EntryType,
  scene: RecommendScene,
  enabled = true,
) {
  return useQuery({
    queryKey: queryKeys.articles.recommend(entryId ?? ''),
    queryFn: async () =>
      entryId
        ? getFeedRecommend({ entry_id: entryId, entry_type: entryType, scene, limit: 3 })
        : { feed_list: [], cursor: '', has_more: false },
    enabled: enabled && Boolean(entryId),
    ...cacheStrategies.feed,
  });
}

/** Articles to read next. Requested once per visit, and not refetched. */
export function useReadMore(entryId: string, enabled: boolean) {
  return useQuery({
    queryKey: [...queryKeys.articles.recommend(entryId), 'readMore'],
    queryFn: async () => {
      const page = await getRecommend({
        recommend_mode: RecommendMode.ReadMore,
        article_id: entryId,
      });
      return (page?.feed_list ?? []).flatMap(({ article }) => article ?? []);
    },
    enabled,
    retry: false,
    staleTime: Infinity,
    gcTime: 0,
  });
}

/**
 * Returns functions that load articles into the cache before they are opened, or remove them from
 * it. Pass the same entry and channel ids as the article screen, or it won't find the articles.
 */
export function useArticlePrefetch() {
  const client = useQueryClient();

  const prefetch = (entryId: string, channelId?: string) => {
    const detail = articleDetailOptions(entryId, channelId);
    if (client.getQueryData(detail.queryKey)) return;
    void client.prefetchQuery({ ...detail, staleTime: CACHE_TIMES.LONG });
  };

  return {
    prefetch,
    prefetchMany: (articles: { entryId: string; channelId?: string }[]) => {
      for (const { entryId, channelId } of articles) prefetch(entryId, channelId);
    },
    setCache: (entryId: string, detail: NovelFormDetail, channelId?: string) => {
      client.setQueryData(articleDetailOptions(entryId, channelId).queryKey, detail);
    },
    clearCache: (entryId: string, channelId?: string) =>
      client.removeQueries({ queryKey: queryKeys.articles.detail(entryId, channelId) }),
    clearAll: () => client.removeQueries({ queryKey: queryKeys.articles.all }),
  };
}
