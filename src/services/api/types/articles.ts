import type { EntryChannel, InfoSource, SubscriptionChannel } from './channels';
import type { ThemeColor } from './common';
import type { EntryType } from './enums';
import type { TopicRecord } from './topics';

export enum ContentDisplayMode {
  Default = 0,
  StyleRewriteContent = 1,
  StyleRewriteContentWithHtml = 2,
}

/** The language in which an article's title and description are shown. */
export enum TranslateType {
  Original = 0,
  Translation = 1,
  Bilingual = 2,
}

export enum RecommendScene {
  AfterRead = 2,
}

/** How an entry is added to the personal library; sent as `copy_source`. */
export enum CopyType {
  Copy = 1,
  Save = 2,
}

/** One source of a multi-source article. */
export interface RelatedResource {
  entry_id?: string;
  resource_entry_id?: string;
  entry_type?: EntryType;
  orig_url?: string;
  url?: string;
  title?: string;
  site?: { name?: string };
  author?: { name?: string };
}

/** An article with its AI-generated summary and key points. */
export interface NovelForm {
  entry_id: string;
  entry_type?: EntryType;
  channel_id?: string;
  channel?: EntryChannel;
  title?: string;
  translated_title?: string;
  source_language?: string;
  /** May contain highlights in `<hl>` tags. */
  description?: string;
  abstract?: string;
  /** The key points, with highlights in `<hl>` tags. */
  viewpoints?: string[];
  organizations?: string[];
  author_list?: string[];
  orig_abstract?: string;
  surface_img?: string;
  orig_url?: string;
  root_path?: string;
  pub_time?: number;
  play_time?: number;
  html?: string;
  /** The source text is too short for an AI-generated summary. */
  content_is_short?: boolean;
  /** The entry that AI content is requested for, if it isn't the article itself. */
  bind_entry_id?: string;
  bind_entry_type?: EntryType;
  related_resource?: RelatedResource[];
}

/** How the article relates to the user. */
export interface InspirationContent {
  enlightenment?: string;
  connection_point?: string;
}

/** Lengths in characters. */
export interface NovelFormLength {
  resource_content_length?: number;
  description_length?: number;
  /** The key points. */
  smart_outline_length?: number;
  /** The outline. */
  novel_form_content_length?: number;
}

export interface NovelFormDetail {
  novel_form: NovelForm;
  topic?: Pick<TopicRecord, 'topic_id' | 'name' | 'single_doc_cnt'> | null;
  enlightenment?: InspirationContent;
  has_collected?: boolean;
  info_sources?: InfoSource[];
  theme_color?: ThemeColor;
  /** The channels that the sources of a multi-source article belong to. */
  channels?: SubscriptionChannel[];
  /** Maps the entry id of a source to the id of its channel. */
  entry_info_channel_id_map?: Record<string, string>;
  novel_form_length?: NovelFormLength;
  content_display_mode?: ContentDisplayMode;
  smart_outline?: unknown;
  style_rewrite_content?: string;
  style_rewrite_html_url?: string;
  translatable?: boolean;
  translate_type?: TranslateType;
  source_language?: string;
  target_language?: string;
  translated_title?: string;
  translated_description?: string;
}

export interface NovelFormRequest {
  entry_id: string;
  channel_id?: string;
}

export interface EntryRequest {
  entry_id: string;
  entry_type: EntryType;
}

/** The original page of an entry. */
export interface EntryDetailResponse {
  resource?: { orig_url?: string; title?: string };
}

export interface ArticleRecommendRequest extends EntryRequest {
  scene: RecommendScene;
  cursor?: string;
  limit?: number;
}

/** A passage of the source page that the outline cites. */
export interface ArticlePosition {
  position_id?: number;
  /** May contain HTML tags and links. */
  content?: string;
  translated_content?: string;
}

export interface GenerateModelsResponse {
  models?: string[];
  default_model?: string;
}

export interface CopyToLibraryRequest extends EntryRequest {
  copy_source: CopyType;
  channel_type: number;
}
