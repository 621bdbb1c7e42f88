import type { EntryChannel, InfoSource, SubscriptionChannelStatus } from './channels';
import type { CursorPage, ThemeColor } from './common';
import type { EntryType, FeedStyle, SortType } from './enums';

/** A topic that an article belongs to. */
export interface TopicReference {
  entry_id: string;
  title?: string;
  topic_single_doc_cnt?: number;
}

/** One article of any feed. */
export interface FeedEntry {
  entry_id: string;
  entry_type?: EntryType;
  title?: string;
  translated_title?: string;
  source_language?: string;
  target_language?: string;
  /** May contain highlights in `<hl>` tags. */
  abstract?: string;
  /** The key points, with highlights in `<hl>` tags. */
  viewpoint?: string[];
  content?: string;
  description?: string;
  surface_url?: string;
  /** The cover image, used if `surface_url` is missing. */
  novel_form_surface_url?: string;
  surface_img?: string;
  /** Unix seconds. */
  pub_time?: number;
  /** Duration of the speech in milliseconds. */
  play_time?: number;
  has_read?: boolean;
  has_collected?: boolean;
  /** A string is the colour itself. */
  theme_color?: ThemeColor | string;
  stock_name?: string;
  organizations?: string[];
  page_num?: number;
  recommend_article?: TopicReference[];
  /** 13 marks an article that was generated from sources across the web. */
  recommend_source?: number;
  /** The sources of a multi-source article. */
  related_article?: FeedEntry[];
  channel?: EntryChannel;
  info_source?: Partial<InfoSource>;
}

export interface FeedListPage extends CursorPage {
  feed_list: FeedEntry[];
}

export interface SubscriptionFeedRequest {
  sort_type?: SortType;
  channel_ids?: string[];
  limit?: number;
  cursor?: string;
  filter_unread?: boolean;
  status?: SubscriptionChannelStatus;
  feed_style?: FeedStyle;
}
