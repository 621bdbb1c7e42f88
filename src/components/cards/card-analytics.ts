import type { FeedEntry } from '@/services/api/types/feed';

/** How the subscribe tab shows its feeds: as rows, as medium cards or as a stack of large cards. */
export type FeedViewStyle = 'list' | 'medium' | 'large';

/** A card in analytics events. */
export interface CardInfo {
  view_mode: 'small' | 'middle' | 'large';
  /** Position in the visible list, starting at 0. */
  list_index: number;
  card_type: string;
}

/** The content of a card in analytics events. */
export interface ContentEntity {
  entity_type: string;
  entity_id?: string;
  entity_title?: string;
  article_id?: string;
  channel_id?: string;
  topic_id?: string;
  article_num?: number;
}

export type CardInteraction =
  | 'card_clicked'
  | 'article_bookmarked'
  | 'share_clicked'
  | 'channel_subscribed'
  | 'content_feedbacked'
  | 'article_card_topic_clicked'
  | 'long_press_feedback_recommend'
  | 'hot_card_topic_clicked';

const VIEW_MODES = { list: 'small', medium: 'middle', large: 'large' } as const;

export const articleCard = (viewStyle: FeedViewStyle, index = 0): CardInfo => ({
  view_mode: VIEW_MODES[viewStyle],
  list_index: index,
  card_type: 'article_card',
});

export function articleEntity({ entry_id, title, channel }: FeedEntry): ContentEntity {
  return {
    entity_type: 'article',
    entity_id: entry_id,
    entity_title: title,
    article_id: entry_id,
    ...(channel?.channel_id && { channel_id: channel.channel_id }),
  };
}
