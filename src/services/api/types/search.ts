import type { InfoSource, SubscriptionChannel } from './channels';
import type { CursorPage } from './common';
import type { FeedEntry } from './feed';
import type { TopicRecord } from './topics';

export enum QueryType {
  All = 0,
  Channel = 1,
  Topic = 2,
  Article = 3,
}

export interface SearchRequest {
  query: string;
  page?: number;
  page_size?: number;
  query_type?: QueryType;
  /** 2: newest first. */
  sort_type?: number;
}

export interface SearchResultPage {
  channels?: SubscriptionChannel[];
  topics?: TopicRecord[];
  articles?: FeedEntry[];
  has_more?: boolean;
}

export interface LinkParseRequest {
  /** The pasted link or account name. */
  keyword: string;
}

export interface LinkParseStatus {
  /** 0, 1: in progress; 2: channel added; 3: no usable feed; 4: unreachable; others: failed. */
  status?: number;
  /** Only `false` means that the text is a link. */
  is_text?: boolean;
  /** 1: RSS, 2: WeChat official account. */
  type?: number;
}

export interface InfoSourceSearchRequest {
  category: number;
  query?: string;
  limit?: number;
  cursor?: string;
}

/** A text search returns `info_sources_group`, a category the paged list `info_sources`. */
export interface InfoSourceSearchPage extends Partial<CursorPage> {
  info_sources_group?: Record<'wechat' | 'rss', { info_sources?: InfoSource[] } | undefined>;
  info_sources?: InfoSource[];
}
