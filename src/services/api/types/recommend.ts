import type { EntryChannel, SubscriptionChannel } from './channels';
import type { CursorPage } from './common';
import type { EntryType } from './enums';
import type { FeedEntry } from './feed';
import type { TopicRecord } from './topics';

export enum RecommendMode {
  Home = 1,
  ReadMore = 2,
  MyFeed = 3,
  /** Returns channels. */
  Related = 4,
}

/** A quote or statistic from an article, with some of the article's fields. */
export interface RecommendSentence {
  type: 'quotes' | 'statistics';
  /** The text of the quote or statistic. */
  stunt: string;
  explanation?: string;
  title?: string;
  entry_id: string;
  entry_type?: EntryType;
  channel?: EntryChannel;
  surface_url?: string;
  play_time?: number;
  abstract?: string;
}

/** Exactly one of the fields is set. */
export interface RecommendFeedItem {
  article?: FeedEntry;
  topic?: TopicRecord;
  topic_card?: TopicRecord[];
  sentence?: RecommendSentence;
  channel?: SubscriptionChannel;
}

export interface RecommendRequest {
  recommend_mode?: RecommendMode;
  article_id?: string;
  cursor?: string;
}

export interface RecommendPage extends CursorPage {
  feed_list?: RecommendFeedItem[];
}
