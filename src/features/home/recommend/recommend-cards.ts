import {
  articleEntity,
  type CardInfo,
  type ContentEntity,
} from '@/components/cards/card-analytics';
import type { CardViewPayload } from '@/components/cards/use-card-view-tracking';
import { topicEntity } from '@/components/topics/topic-record';
import type { FeedEntry } from '@/services/api/types/feed';
import type {
  RecommendFeedItem,
  RecommendPage,
  RecommendSentence,
} from '@/services/api/types/recommend';
import type { TopicRecord } from '@/services/api/types/topics';

/** A topic on a card that lists several. */
export interface HotTopicSummary {
  id: string;
  /** Timestamp in seconds. */
  updateTime?: number;
  articleCount?: number;
  title?: string;
  description?: string;
  thumbnail?: string;
}

interface CardIdentity {
  /** Unique in the list. */
  id: string;
  /** Identifies what the card shows. Unlike `id`, it never contains the card's position. */
  contentKey: string;
}

export type RecommendCard = CardIdentity &
  (
    | { type: 'article'; data: FeedEntry }
    | { type: 'topic_detail'; data: TopicRecord }
    | { type: 'hot_topics'; title: string; topics: HotTopicSummary[] }
    | { type: 'excerpt'; data: RecommendSentence }
  );

const HOUR = 3_600_000;

/** "5 小时前", from a timestamp in seconds. Empty if it is a week ago or more. */
export function formatTime(unixSeconds: number): string {
  const hours = Math.floor((Date.now() - unixSeconds * 1000) / HOUR);
  if (hours < 1) return '刚刚';
  if (hours < 24) return `${hours} 小时前`;
  const days = Math.floor(hours / 24);
  return days < 7 ? `${days} 天前` : '';
}

const summaryOf = (topic: TopicRecord): HotTopicSummary => ({
  id: topic.topic_id,
  updateTime: topic.last_update_time,
  articleCount: topic.single_doc_cnt,
  title: topic.name,
  description: topic.hook || topic.abstract,
  thumbnail: topic.surface_url,
});

/** Returns undefined if the item has no content. */
export function transformRecommendData(
  { article, topic, topic_card, sentence }: RecommendFeedItem,
  position: number,
): RecommendCard | undefined {
  if (article) {
    const { entry_id, title = '' } = article;
    const id = entry_id || `article_${position}`;
    return { type: 'article', id, contentKey: `article ${entry_id || title}`, data: article };
  }
  if (topic) {
    const { topic_id, name = '' } = topic;
    const id = topic_id || `topic_${position}`;
    return { type: 'topic_detail', id, contentKey: `topic ${topic_id || name}`, data: topic };
  }
  if (topic_card?.length) {
    return {
      type: 'hot_topics',
      id: `hot_topics_${position}`,
      contentKey: `topics ${topic_card.map(({ topic_id }) => topic_id).join()}`,
      title: '精选热门专题',
      topics: topic_card.map(summaryOf),
    };
  }
  if (sentence) {
    const contentKey = `excerpt ${sentence.entry_id} ${sentence.stunt}`;
    return { type: 'excerpt', id: `excerpt_${position}`, contentKey, data: sentence };
  }
  return undefined;
}

/** The cards of all loaded pages, without those that the user has hidden. */
export function buildCards(
  pages: readonly RecommendPage[],
  hiddenKeys: ReadonlySet<string>,
): RecommendCard[] {
  const usedIds = new Set<string>();
  return pages
    .flatMap((page) => page.feed_list ?? [])
    .flatMap((item, position) => {
      const card = transformRecommendData(item, position);
      if (!card || hiddenKeys.has(card.contentKey)) return [];
      // The server may recommend the same article or topic twice.
      const id = usedIds.has(card.id) ? `${card.id}_${position}` : card.id;
      usedIds.add(id);
      return [{ ...card, id }];
    });
}

const CARD_TYPES = {
  article: 'article_card',
  topic_detail: 'topic_card',
  hot_topics: 'topic_rank_card',
} as const;

export const SOURCE = 'recommendation';

/** The card's properties in analytics events. */
export function cardInfoOf(card: RecommendCard, index = 0): CardInfo {
  const getExcerptType = () =>
    card.type === 'excerpt' && card.data.type === 'quotes' ? 'quote_card' : 'data_card';
  const card_type = card.type === 'excerpt' ? getExcerptType() : CARD_TYPES[card.type];
  return { view_mode: 'large', list_index: index, card_type };
}

/** The card's content in analytics events. */
export function entityOf(card: RecommendCard): ContentEntity {
  switch (card.type) {
    case 'article':
      return articleEntity(card.data);
    case 'topic_detail':
      return topicEntity(card.data);
    case 'hot_topics':
      return { entity_type: 'topic', entity_id: card.id, entity_title: card.title };
    case 'excerpt': {
      const { entry_id, title, stunt, channel } = card.data;
      return {
        entity_type: 'article',
        entity_id: entry_id || card.id,
        entity_title: title || stunt,
        article_id: entry_id,
        channel_id: channel?.channel_id,
      };
    }
  }
}

export const buildRecommendPayload = (card: RecommendCard, index: number): CardViewPayload => ({
  card_info: cardInfoOf(card, index),
  source: SOURCE,
  content_entity: entityOf(card),
});
