import type { CursorPage, ThemeColor } from './common';
import type { CategoryListPageType } from './enums';

export enum SubscriptionChannelStatus {
  Public = 1,
  Private = 2,
  Shield = 3,
  Unavailable = 4,
  /** Saved, but not yet confirmed by its creator in the preview. */
  WaitConfirm = 5,
  IsDeleted = 6,
  Expired = 7,
}

export enum ChannelLevel {
  LevelA = 1,
  LevelB = 2,
  /** Dormant: not updated any more, because nobody reads it. */
  LevelC = 3,
}

/** Whether others can see a subscription. */
export enum UserSubscribeStatus {
  Public = 1,
  Private = 2,
}

export enum UserSubscribeChannelPushType {
  NotPush = 0,
  Push = 1,
}

export enum FeedbackType {
  UpdateNotTimely = 1,
  Other = 2,
}

export interface InfoSourceStatics {
  category?: number;
  is_official?: boolean;
  article_update_cnt?: number;
  article_update_time?: number;
  article_update_status?: number;
  read_cnt?: number;
  inner_source_type?: number;
  is_class_c?: boolean;
}

export interface InfoSource {
  info_source_id: string;
  info_source_name: string;
  /** 1 website, 2 WeChat official account, 3 podcast, 4 RSS. */
  info_source_type: number;
  /** URL of the avatar. */
  info_source_profile?: string;
  info_source_profile_name?: string;
  last_update_time?: number;
  /** Host name of the source's site. */
  info_source_root?: string;
  info_source_description?: string;
  info_source_category?: number;
  rec_rank?: number;
  has_subscribed?: boolean;
  default_select?: boolean;
  can_cancel?: boolean;
  shield?: boolean;
  is_ban?: boolean;
  info_source_statics?: InfoSourceStatics;
}

export interface ChannelCreator {
  user_id: string;
  user_nickname: string;
  user_avatar?: string;
}

export interface SubscriptionChannel {
  /** Empty in the request that creates a channel. */
  channel_id: string;
  name?: string;
  description?: string;
  surface_url?: string;
  surface_theme_color?: ThemeColor;
  theme_color?: ThemeColor;

  info_sources?: InfoSource[];
  article_count?: number;
  last_7_article_count?: number;
  /** `last_7_article_count` before the keyword filter. */
  pre_filter_last_7_count?: number;
  subscribe_user_count?: number;
  last_update_time?: number;
  channel_level?: ChannelLevel;
  status?: SubscriptionChannelStatus;

  can_edit?: boolean;
  creator_id?: string;
  creator_info?: ChannelCreator;
  create_time?: number;

  is_resource_filter?: boolean;
  /** The keyword filter as a JSON string. */
  condition_groups?: string;
  is_nlp?: boolean;

  /** The fields from here to `user_update_count` describe the current user's subscription. */
  has_subscribed?: boolean;
  /** The user gives the channel "special attention" (特别关注): its updates are shown first. */
  is_attention?: boolean;
  subscribe_status?: UserSubscribeStatus;
  push_type?: UserSubscribeChannelPushType;
  has_updated?: boolean;
  /** Number of articles since the user last visited the channel. */
  user_update_count?: number;
  /** Marks the built-in row "全部" of a subscription list, which isn't a real channel. */
  is_uniq?: boolean;
}

/** The channel fields that an article includes. */
export type EntryChannel = Pick<
  SubscriptionChannel,
  'channel_id' | 'name' | 'surface_url' | 'surface_theme_color' | 'has_subscribed'
>;

export interface ChannelCategory {
  category: number;
  name: string;
  /** An emoji. */
  icon?: string;
  sub_category?: ChannelCategory[];
}

/**
 * A curated collection of channels. Some endpoints send `card_no`, `name` and `channel_infos` or
 * `card_channels` instead of `card_id`, `card_name` and `channels`.
 */
export interface ChannelCard {
  card_id?: string;
  card_no?: string;
  card_name?: string;
  name?: string;
  card_icon?: string;
  theme_color?: string;
  channels?: SubscriptionChannel[];
  channel_infos?: SubscriptionChannel[];
  card_channels?: SubscriptionChannel[];
}

export interface ChannelCardContainer {
  container_name: string;
  card_infos?: ChannelCard[];
}

export interface ChannelCategoryRequest {
  page_type?: CategoryListPageType;
  version?: string;
}

export interface ChannelCategoryResponse {
  channel_categories: ChannelCategory[];
}

export interface ChannelThemeResponse {
  colors?: ThemeColor[];
}

export interface ChannelRequest {
  channel_id: string;
  status?: SubscriptionChannelStatus;
}

export interface ChannelResponse {
  subscription_channel?: SubscriptionChannel;
}

export interface ChannelSearchRequest {
  keyword?: string;
  limit?: number;
  cursor?: string;
  categories?: number[];
  novice_guide_categories?: number[];
  query_self_created?: boolean;
  card_id?: string;
  sub_category?: number;
}

export interface ChannelSearchPage extends CursorPage {
  channels?: SubscriptionChannel[];
  /** Only in the response to a search by category. */
  card_containers?: ChannelCardContainer[];
}

export interface CardChannelsRequest {
  card_id: string;
  keyword?: string;
  limit?: number;
  offset?: number;
}

export interface ChannelListResponse {
  channels?: SubscriptionChannel[];
}

export interface UpsertChannelRequest {
  subscription_channel: SubscriptionChannel;
}

export interface UpsertChannelResponse {
  channel_id?: string;
  /** The keys are the words that the server rejected. */
  unsafe_word?: Record<string, unknown>;
}

export interface ChannelFeedbackRequest {
  user_id: string;
  channel_id: string;
  channel_name: string;
  feedback_types: FeedbackType[];
  content: string;
  diagnosis_reason_code?: number;
}

/** Explains why a channel has no new articles. */
export interface ChannelUpdateDiagnosis {
  should_prompt?: boolean;
  reason_code?: number;
  prompt_title?: string;
  prompt_message?: string;
}

export interface ActivateChannelResponse {
  /** Above 0 if the dormant channel was reactivated. */
  activated_count?: number;
}

export interface ChannelUpdateInfo {
  user_update_cnt?: number;
}

export interface OfficialChannelRequest {
  source_ids: string[];
}
