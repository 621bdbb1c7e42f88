/**
 * Bodies that the user endpoints exchange: profile text, counters, settings, interest labels,
 * feedback and configuration.
 */
export interface UserProfileResponse {
  /** The user's self-introduction. */
  profile?: string;
}

export interface UserExtraData {
  subscription_cnt?: number;
  create_cnt?: number;
  collection_cnt?: number;
  read_cnt?: number;
}

export interface UserSettings {
  /** Mark articles as read while scrolling. */
  is_slide_reader?: boolean;
  /** Prefer translated titles. */
  is_translated?: boolean;
}

export interface UserSettingsResponse {
  settings?: UserSettings;
}

export interface InterestLabel {
  category: string;
}

export interface FeedbackRequest {
  content: string;
  contact?: string;
  /** URLs of the uploaded images. */
  multimedia_urls?: string[];
  /**
   * If set, replaces the 86 that `saveFeedback` sends by default, because the feedback is spread
   * after it.
   */
  channel_type?: number;
}

export interface UserConfigRequest {
  config_keys: number[];
}

export interface UserConfigResponse {
  config_map_ext?: {
    /**
     * Both numbers are strings; convert them before comparing, since '10' < '9' is true for text.
     */
    user_left_create_channel_limit?: string;
    user_create_channel_num?: string;
  };
}

export interface QrCodeEntry {
  url: string;
}
