import type { QueryClient } from '@tanstack/react-query';

import type { NovelFormDetail } from '@/services/api/types/articles';
import type { FeedEntry, FeedListPage } from '@/services/api/types/feed';
import type { RecommendFeedItem, RecommendPage } from '@/services/api/types/recommend';

import { mapField, mapPages, patchCached, withField } from './cache-patches';
import { queryKeys } from './keys';

type Mark = 'has_read' | 'has_collected';

/**
 * Updates the read or favourite mark of articles in the cached subscription feeds, channel pages
 * and recommendations. The favourite mark is also updated in the cached articles themselves.
 */
export function markArticles(
  client: QueryClient,
  entryIds: ReadonlySet<string>,
  mark: Mark,
  value: boolean,
): void {
  const markEntry = (entry: FeedEntry) =>
    entryIds.has(entry.entry_id) ? withField(entry, mark, value) : entry;
  const markItem = (item: RecommendFeedItem): RecommendFeedItem => {
    const { article, topic } = item;
    if (article) return withField(item, 'article', markEntry(article));
    // A topic is a favourite if its first article is one.
    const first = topic?.related_article?.[0]?.entry_id;
    if (mark === 'has_read' || !first || !entryIds.has(first)) return item;
    return withField(item, 'topic', withField(topic, mark, value));
  };

  patchCached(
    client,
    [...queryKeys.feed.all, 'subscription'],
    mapPages<FeedListPage>((page) => mapField(page, 'feed_list', markEntry)),
  );
  patchCached(
    client,
    queryKeys.homeRecommend.all,
    mapPages<RecommendPage>((page) => mapField(page, 'feed_list', markItem)),
  );
  if (mark === 'has_read') return;
  for (const entryId of entryIds) {
    // Responses about an article's original page have the same key prefix, but no `novel_form`.
    patchCached<Partial<NovelFormDetail> | null>(
      client,
      [...queryKeys.articles.all, 'detail', entryId],
      (detail) => (detail?.novel_form ? withField(detail, mark, value) : detail),
    );
  }
}
