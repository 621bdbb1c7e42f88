import type { EntryType } from './enums';

import type { CursorPage, ThemeColor } from './common';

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
  /** A topic opens as a topic, anything else as an article. */
  entry_type?: EntryType;
  channel_id?: string;
  /** The lead phrase; the name stands in for an empty one. */
  bold_content?: string;
  /** The source's name. */
  name?: string;
  /** Shown when the item has no text of its own. */
  content?: string;
  /** The icons of its sources. */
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

/** One segment of the bar that shows what the day was about. */
export interface DailyColumnarBlock {
  theme: string;
  percent: number;
  color: string;
}

export interface TidewickDaily {
  daily_id: string;
  /** The end of its time window in Unix seconds; the local day of it is the briefing's date. */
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
  clip_start: number;
  clip_end: number;
  entry_id?: string;
  entry_type?: EntryType;
}

/** All its times are milliseconds when `total_duration` is above 10000, and seconds otherwise. */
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

export interface CalDailyAnswer {
  tidewick_daily?: TidewickDaily;
}

export interface DailyListRequest {
  cursor?: string;
  limit?: number;
  /** Unix seconds. */
  date_lower?: number;
  date_upper?: number;
}

export interface DailyListAnswer extends Partial<CursorPage> {
  daily_list?: TidewickDaily[];
  /** The user has switched the daily briefing on. */
  has_trigger_daily?: boolean;
  subscribe_count?: number;
}

export interface DailyRequest {
  daily_id: string;
  query_generated?: boolean;
  model_name?: string;
}

export interface DailyAnswer {
  tidewick_daily?: TidewickDaily;
  has_generated?: boolean;
  use_new_daily?: boolean;
}

export interface DailyPollingRequest {
  /** The upper times of the briefings. */
  daily_list: number[];
}

export interface DailyPollingAnswer {
  daily_list?: TidewickDaily[];
}
