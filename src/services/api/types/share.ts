import type { ContentDisplayMode } from './articles';
import type { EntryType } from './enums';

/** The kind of shared content. Unlike in `EntryType`, channels and subscription lists are 14. */
export enum ShareEntryType {
  Article = 7,
  Multi = 12,
  Subscription = 14,
  Topic = 53,
  Daily = 54,
}

export enum ShareScene {
  Article = 1,
  ChannelDetail = 10,
  ChannelList = 11,
  ChannelTopic = 12,
  ChannelDaily = 13,
}

export interface ShareMeta {
  entry_id?: string;
  channel_id?: string;
  topic_id?: string;
  daily_id?: string;
}

export interface ShareLinkRequest {
  entry_id?: string | null;
  entry_type?: ShareEntryType;
  source?: string;
  lang?: string;
  format?: number;
  topic_id?: string;
  daily_id?: string;
  multi_id?: string;
  first_entry_id?: string;
  first_entry_type?: EntryType;
  content_display_mode?: ContentDisplayMode;
  channel_id?: string;
  share_scene?: ShareScene;
  meta?: ShareMeta;
  content_entry_type?: EntryType;
}

export interface ShareLink {
  share_url: string;
  /** Missing if the server returned only a URL. */
  share_id?: string;
}

/** The content that a share link points to. */
export interface ShareSnapshot {
  entry_id?: string;
  entry_type?: ShareEntryType;
  channel_id?: string;
  share_scene?: ShareScene;
  meta?: ShareMeta;
  is_deleted?: boolean;
}

export interface ShareImageRequest {
  share_scene: ShareScene;
  format: number;
  entry_id?: string;
  entry_type?: number;
}

export interface ShareImage {
  /** The colour theme, from 0 to 3. */
  theme?: number;
  url: string;
}

export interface ShareImagesResponse {
  images?: ShareImage[];
}
