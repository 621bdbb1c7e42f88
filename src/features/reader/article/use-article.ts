import { useEffect } from 'react';

import { reportArticleRead } from '@/services/api/history';
import { ReadMode } from '@/services/api/types/enums';
import { useArticleDetail, useResource } from '@/services/query/articles';

import { buildArticleData } from './article-data';
import type { ArticleParams } from './article-params';

/** Loads the open article's records, and tells the server that it is read. */
export function useArticle(params: ArticleParams) {
  const { entityId, entryType, channelId } = params;
  useReadReport(params);
  const query = useArticleDetail(entityId, channelId);
  const detail = query.data;
  const resource = useResource(entityId, entryType);
  return {
    query,
    detail,
    dataInfo: detail && buildArticleData(detail, { entityId, entryType }),
    resource,
    pageUrl: resource?.orig_url || detail?.novel_form.orig_url,
  };
}

function useReadReport({ entryId, entryType, channelId = '' }: ArticleParams) {
  useEffect(() => {
    if (!entryId) return;
    reportArticleRead({
      entry_list: [{ entry_id: entryId, channel_id: channelId, entry_type: entryType }],
      read_mode: ReadMode.Manual,
    }).catch(() => {});
  }, [entryId, entryType, channelId]);
}
