import type { EntryType, FeedStyle, SortType } from './enums';

import type { EntryChannel, InfoSource, SubscriptionChannelStatus } from './channels';
import type { CursorPage, ThemeColor } from './common';

/** A topic that gathers the article. */
export interface TopicReference {
  entry_id: string;
  title?: string;
  topic_single_doc_cnt?: number;
}

/** One article of any feed. Texts called marked up may hold highlights between `<hl>` tags. */
export interface FeedEntry {
  entry_id: string;
  entry_type?: EntryType;
  title?: string;
  translated_title?: string;
  source_language?: string;
  target_language?: string;
  /** Marked up. */
  abstract?: string;
  /** The key points, marked up. */
  viewpoint?: string[];
  content?: string;
  description?: string;
  surface_url?: string;
  /** The cover of the article's AI form. */
  novel_form_surface_url?: string;
  surface_img?: string;
  /** Unix seconds. */
  pub_time?: number;
  /** The length of its speech in milliseconds. */
  play_time?: number;
  has_read?: boolean;
  has_collected?: boolean;
  /** A plain text is the colour itself. */
  theme_color?: ThemeColor | string;
  stock_name?: string;
  organizations?: string[];
  page_num?: number;
  recommend_article?: TopicReference[];
  /** 13 marks one subject gathered from across the web. */
  recommend_source?: number;
  /** The source articles of a gathered one. */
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
