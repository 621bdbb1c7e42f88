import type { CursorPage, ThemeColor } from './common';
import type { FeedEntry, FeedListPage } from './feed';

export interface TopicRecord {
  topic_id: string;
  name?: string;
  /** A one-line teaser. */
  hook?: string;
  /** May contain highlights in `<hl>` tags. */
  abstract?: string;
  viewpoints?: string[];
  surface_url?: string;
  /** A string is the colour itself. */
  theme_color?: ThemeColor | string;
  last_update_time?: number;
  last_summary_time?: number;
  single_doc_cnt?: number;
  user_subscribe_cnt?: number;
  is_new_since_last_view?: boolean;
  has_subscribe?: boolean;
  has_collected?: boolean;
  /** The first article holds the topic's full summary. */
  related_article?: FeedEntry[];
}

export interface TopicResponse {
  /** Missing if the topic doesn't exist. */
  topic?: TopicRecord | null;
}

export interface TopicFeedRequest {
  topic_id: string;
  /** 1: all channels, 2: only the user's subscriptions. */
  feed_type?: number;
  cursor?: string;
  content_type?: number[];
  length_type?: number[];
  /** 1: newest first, 2: oldest first. */
  sort_type?: number;
}

export interface TopicFeedPage extends FeedListPage {
  total?: number;
  content_types?: Record<string, number>;
}

export interface TopicListRequest {
  cursor?: string;
  limit?: number;
  today_topic?: boolean;
}

export interface TopicListPage extends CursorPage {
  topics: TopicRecord[];
  topic_update_cnt_today?: number;
}

export interface RelatedTopicsResponse {
  topics?: TopicRecord[];
}
