import { useEffect } from 'react';

import { useArticleDetail, useResource } from '@/services/query/articles';
import { reportOpened } from '@/services/query/reading-history';

import { buildArticleData } from './article-data';
import type { ArticleParams } from './article-params';

/** Loads the article and marks it as read. */
export function useArticle(params: ArticleParams) {
  const { entityId, entryType, channelId } = params;
  useMarkAsRead(params);
  const query = useArticleDetail(entityId, channelId);
  const detail = query.data;
  const resource = useResource(entityId, entryType);
  return {
    query,
    detail,
    dataInfo: detail && buildArticleData(detail, { entityId, entryType }),
    pageUrl: resource?.orig_url || detail?.novel_form.orig_url,
  };
}

function useMarkAsRead({ entryId, entryType, channelId = '' }: ArticleParams) {
  useEffect(() => {
    if (!entryId) return;
    void reportOpened({ entry_id: entryId, channel_id: channelId, entry_type: entryType });
  }, [entryId, entryType, channelId]);
}
