/*
 * Joins two independent queries, the article's detail and its source record, into one result, and
 * reports the reading on the side. The article's data is built only once the detail has come. The
 * page address prefers the source record and falls back to the detail, so it can change when the
 * source record arrives later.
 */
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';

import { queryResourceInfo } from '@/services/api/articles';
import { reportArticleRead } from '@/services/api/history';
import { ReadMode } from '@/services/api/types/enums';
import { useArticleDetail } from '@/services/query/articles';
import { queryKeys } from '@/services/query/keys';

import { buildArticleData } from './article-data';
import type { ArticleParams } from './article-params';

/** Loads the open article's records, and tells the server that it is read. */
export function useArticle(params: ArticleParams) {
  const { entityId, entryType, channelId } = params;
  useReadReport(params);
  const query = useArticleDetail(entityId, channelId);
  const detail = query.data;
  const resource = useResource(params);
  return {
    query,
    detail,
    dataInfo: detail && buildArticleData(detail, { entityId, entryType }),
    resource,
    pageUrl: resource?.orig_url || detail?.novel_form.orig_url,
  };
}

/** The article's source record. The article does without it when it doesn't come. */
function useResource({ entityId, entryType }: ArticleParams) {
  // The key extends the article's detail key, so invalidating that key by prefix covers this query
  // too.
  const { data, error } = useQuery({
    queryKey: [...queryKeys.articles.detail(entityId), 'resource', entryType],
    queryFn: () => queryResourceInfo({ entryId: entityId, entryType }),
    enabled: Boolean(entityId),
    retry: false,
  });
  // In an effect, a failure is logged once and not again at every render.
  useEffect(() => {
    if (error) console.warn('Failed to fetch resource info:', error);
  }, [error]);
  return data?.resource;
}

/**
 * Reports again whenever one of the three values changes. It goes by entryId, whereas the queries
 * go by entityId.
 */
function useReadReport({ entryId, entryType, channelId = '' }: ArticleParams) {
  useEffect(() => {
    if (!entryId) return;
    // Nobody waits for the report, and its failure is dropped so that it can't disturb the
    // reading.
    reportArticleRead({
      entry_list: [{ entry_id: entryId, channel_id: channelId, entry_type: entryType }],
      read_mode: ReadMode.Manual,
    }).catch(() => {});
  }, [entryId, entryType, channelId]);
}
