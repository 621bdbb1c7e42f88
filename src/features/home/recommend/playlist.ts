import type { PlaylistArticle } from '@/services/api/types/voice';
import { serverItemToArticle } from '@/services/query/playlist-article';
import { extractFromFeedItem } from '@/shell/player/player';

import type { RecommendCard } from './recommend-cards';

/** The article that is read aloud for a card, or null if there is none. */
export function extractFromSecondPageCard(card: RecommendCard): PlaylistArticle | null {
  switch (card.type) {
    case 'article':
      return extractFromFeedItem(card.data);
    case 'topic_detail': {
      const article = card.data.related_article?.[0];
      return article?.entry_id ? serverItemToArticle(article) : null;
    }
    case 'excerpt': {
      const { type: _kind, stunt, explanation: _text, title = stunt, ...article } = card.data;
      const isComplete = article.entry_id && article.entry_type && article.channel?.channel_id;
      return isComplete ? serverItemToArticle({ ...article, title }) : null;
    }
    case 'hot_topics':
      return null;
  }
}
