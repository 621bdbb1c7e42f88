import type { CursorPage, ThemeColor } from './common';
import type { EntryType } from './enums';

export enum TidewickDailyGenerateStatus {
  Completed = 0,
  Pending = 1,
  NotCompleted = 2,
}

/** The kind of an entry inside a briefing. */
export enum SubEntryType {
  Normal = 0,
  Arxiv = 1,
}

export enum DailyVoiceStatus {
  Completed = 0,
  Generating = 1,
  NotCompleted = 2,
  Unsupported = 4,
}

export interface DailyEntry {
  entry_id: string;
  /** Topics open the topic page, all other types the article page. */
  entry_type?: EntryType;
  channel_id?: string;
  /** The highlighted start of the text. If empty, `name` is shown instead. */
  bold_content?: string;
  /** The source's name. */
  name?: string;
  /** Shown if the `content` of the block is empty. */
  content?: string;
  /** Icons of the sources. */
  surface_url?: string[];
}

export interface DailyBlockContent {
  content?: string;
  entry_list?: DailyEntry[];
}

/** One themed section of a briefing. */
export interface DailyBlock {
  theme?: string;
  contents?: DailyBlockContent[];
}

/** One segment of the bar that shows the day's themes. */
export interface DailyColumnarBlock {
  theme: string;
  percent: number;
  color: string;
}

export interface TidewickDaily {
  daily_id: string;
  /** End of the covered time window in Unix seconds. Its local day is the briefing's date. */
  upper_time: number;
  title?: string;
  rec_reason?: string;
  has_read?: boolean;
  generate_status?: TidewickDailyGenerateStatus;
  user_sub_channel_cnt?: number;
  group_topic_cnt?: number;
  sub_channel_update_cnt?: number;
  surface_url?: string;
  voice_play_address?: string;
  user?: { user_id?: string; user_nickname?: string; user_avatar?: string };
  columnar_blocks?: DailyColumnarBlock[];
  blocks?: DailyBlock[];
}

export interface DailyVoiceLine {
  content: string;
  clip_start?: number;
  clip_end: number;
  entry_id?: string;
  entry_type?: EntryType;
}

/** All times are in milliseconds if `total_duration` is above 10000, otherwise in seconds. */
export interface DailyVoiceInfo {
  status?: DailyVoiceStatus;
  play_address?: string;
  total_duration?: number;
  surface_url?: string;
  theme_color?: ThemeColor;
  voice_to_text_infos?: DailyVoiceLine[];
}

export interface CalDailyRequest {
  upper_time?: number;
  force_cal?: boolean;
  new_user?: boolean;
  model_name?: string;
}

export interface CalDailyResponse {
  tidewick_daily?: TidewickDaily;
}

export interface DailyListRequest {
  cursor?: string;
  limit?: number;
  /** Unix seconds. */
  date_lower?: number;
  date_upper?: number;
}

export interface DailyListResponse extends Partial<CursorPage> {
  daily_list?: TidewickDaily[];
  /** Whether the user has switched on the daily briefing. */
  has_trigger_daily?: boolean;
  subscribe_count?: number;
}

export interface DailyRequest {
  daily_id: string;
  query_generated?: boolean;
  model_name?: string;
}

export interface DailyResponse {
  tidewick_daily?: TidewickDaily;
  has_generated?: boolean;
  use_new_daily?: boolean;
}

export interface DailyPollingRequest {
  /** The `upper_time` of each briefing. */
  daily_list: number[];
}

export interface DailyPollingResponse {
  daily_list?: TidewickDaily[];
}
