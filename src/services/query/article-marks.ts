import type { QueryClient } from '@tanstack/react-query';

import type { NovelFormDetail } from '@/services/api/types/articles';
import type { FeedEntry, FeedListPage } from '@/services/api/types/feed';
import type { RecommendFeedItem, RecommendPage } from '@/services/api/types/recommend';

import { mapField, mapPages, patchCached, withField } from './cache-patches';
import { queryKeys } from './keys';

type Mark = 'has_read' | 'has_collected';

/**
 * Says of articles that they are read, or starred, in every cached answer that shows it: the feeds
 * and channel pages, the recommendations and the articles themselves. Other lists show neither.
 */
export function markArticles(
  client: QueryClient,
  entryIds: ReadonlySet<string>,
  mark: Mark,
  value: boolean,
): void {
  const inEntry = (entry: FeedEntry) =>
    entryIds.has(entry.entry_id) ? withField(entry, mark, value) : entry;
  const inItem = (item: RecommendFeedItem): RecommendFeedItem => {
    const { article, topic } = item;
    if (article) return withField(item, 'article', inEntry(article));
    // A topic's star is that of its first article.
    const first = topic?.related_article?.[0]?.entry_id;
    if (mark === 'has_read' || !first || !entryIds.has(first)) return item;
    return withField(item, 'topic', withField(topic, mark, value));
  };

  patchCached(
    client,
    [...queryKeys.feed.all, 'subscription'],
    mapPages<FeedListPage>((page) => mapField(page, 'feed_list', inEntry)),
  );
  patchCached(
    client,
    queryKeys.homeRecommend.all,
    mapPages<RecommendPage>((page) => mapField(page, 'feed_list', inItem)),
  );
  if (mark === 'has_read') return;
  for (const entryId of entryIds) {
    // Answers about an article's source lie under the same key.
    patchCached<Partial<NovelFormDetail> | null>(
      client,
      [...queryKeys.articles.all, 'detail', entryId],
      (detail) => (detail?.novel_form ? withField(detail, mark, value) : detail),
    );
  }
}
