import type { CursorPage } from './common';
import type { EntryType } from './enums';

export enum CustomBriefScope {
  AllChannel = 1,
  ByGroup = 2,
  ByChannel = 3,
}

export enum CustomBriefTimeRange {
  Today = 1,
  Last24Hours = 2,
  Last3Days = 3,
}

export enum CustomBriefDepth {
  TitleOnly = 1,
  Brief = 2,
  Deep = 3,
}

/** The values differ from those of `TidewickDailyGenerateStatus`. */
export enum CustomBriefGenerateStatus {
  Pending = 0,
  Completed = 1,
  Failed = 2,
}

export enum CustomBriefGenerateStage {
  Selecting = 1,
  Ranking = 2,
  Summarizing = 3,
  Done = 4,
}

export enum CustomBriefEntryState {
  NotConfigured = 1,
  HasSavedConfig = 2,
  Generating = 3,
  GeneratedToday = 4,
}

export enum CustomBriefGenerateResult {
  Accepted = 1,
  /** There are no articles to summarise. */
  EmptyResult = 2,
  AlreadyRunning = 4,
}

export interface CustomBriefConfig {
  scope: CustomBriefScope;
  group_ids?: string[];
  channel_ids?: string[];
  time_range: CustomBriefTimeRange;
  depth: CustomBriefDepth;
  include_keywords?: string[];
  exclude_keywords?: string[];
  include_subscribed_topics?: boolean;
  filter_ad?: boolean;
  /** If empty, the server names the brief after its date. */
  name?: string;
}

/**
 * The state of the user's custom briefs, as the home tab shows it in the entry point to them. Not
 * an article, unlike other entries.
 */
export interface CustomBriefEntry {
  entry_state?: CustomBriefEntryState;
  /** The latest brief, or the one that is being generated. */
  current_brief_id?: string;
  brief_name?: string;
  prefill_config?: CustomBriefConfig;
  /** From 0 to 100. */
  progress?: number;
  has_unread?: boolean;
  subscribed_channel_count?: number;
}

/** `abstract`, `lead`, `summary` and `points` may contain highlights in `<hl>` tags. */
export interface CustomBriefItem {
  entry_id: string;
  entry_type: EntryType;
  channel_id?: string;
  channel_name?: string;
  topic_id?: string;
  topic_name?: string;
  article_count?: number;
  title: string;
  translated_title?: string;
  source_language?: string;
  abstract?: string;
  lead?: string;
  summary?: string;
  points?: string[];
  pub_time?: number;
  /** Added from outside the chosen scope because too few articles matched. */
  is_filler?: boolean;
}

export interface CustomBriefGroup {
  name: string;
  items: CustomBriefItem[];
}

export interface CustomBriefRecord {
  brief_id: string;
  name?: string;
  config: CustomBriefConfig;
  generate_status?: CustomBriefGenerateStatus;
  create_time: number;
  total_count?: number;
  origin_count?: number;
  filler_count?: number;
  scope_summary?: string;
  groups?: CustomBriefGroup[];
}

export interface CustomBriefPollResult {
  generate_status?: CustomBriefGenerateStatus;
  /** From 0 to 100. */
  progress?: number;
  stage?: CustomBriefGenerateStage;
  expected_minutes?: number;
}

export interface EstimateBriefRequest {
  config: Omit<CustomBriefConfig, 'name'>;
}

export interface EstimateBriefResponse {
  total_count?: number;
}

export interface GenerateBriefRequest {
  config: CustomBriefConfig;
  /** Stores the configuration for the next brief. */
  save_config: boolean;
  /** The place in the app where the user started the generation. */
  source: string;
  model_name?: string;
}

export interface GenerateBriefResponse {
  result: CustomBriefGenerateResult;
  brief_id?: string;
}

export interface CustomBriefRequest {
  brief_id: string;
  model_name?: string;
}

export interface CustomBriefResponse {
  /** Missing if the brief doesn't exist. */
  brief?: CustomBriefRecord;
}

export interface CustomBriefListRequest {
  cursor?: string;
  limit?: number;
}

export interface CustomBriefPage extends CursorPage {
  brief_list: CustomBriefRecord[];
}
