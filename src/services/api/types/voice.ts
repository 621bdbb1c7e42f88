import type { EntryType } from './enums';

import type { CursorPage, EntryRef, ThemeColor } from './common';
import type { FeedEntry } from './feed';

/** The kind of list that the server tops up. */
export enum VoiceListType {
  RecommendList = 1,
  SubscriptionList = 2,
}

/** An entry of the saved playlist, the listening history or the candidates. */
export interface VoiceItem extends FeedEntry {
  topic_single_doc_cnt?: number;
}

/** An entry of the device's playlist: a `VoiceItem` laid flat. */
export interface PlaylistArticle {
  entry_id: string;
  entry_type: EntryType;
  /** Empty when there is none. */
  channel_id: string;
  title: string;
  translated_title?: string;
  source_language?: string;
  surface_url?: string;
  pub_time?: number;
  /** Milliseconds. */
  play_time?: number;
  channel_name?: string;
  channel_surface_url?: string;
  channel_surface_theme_color?: ThemeColor;
  theme_color?: ThemeColor | string;
  /** Only articles with an abstract can be spoken. */
  has_abstract: boolean;
  topic_single_doc_cnt?: number;
  play_channel?: boolean;
}

export interface VoiceListAnswer {
  entry_list?: VoiceItem[];
}

export interface VoiceHistoryRequest {
  cursor?: string;
  limit?: number;
}

export interface VoiceHistoryPage extends Partial<CursorPage> {
  entry_list?: VoiceItem[];
  total?: number;
}

export interface VoiceArticlesRequest {
  voice_list_type: VoiceListType;
  limit: number;
  channel_ids?: string[];
  cursor?: string;
}

export interface VoiceEntries {
  entry_list: EntryRef[];
}

export interface EntryVoiceRequest {
  entryId: string;
  /** Decimal text. */
  entryType: string;
  channelId?: string;
  playChannel?: boolean;
}

/** What a spoken article tells of itself before its sound comes. */
export interface VoiceStreamMetadata {
  /** Milliseconds. */
  estimatedDuration: number;
  format: string;
  sampleRate: number;
  /** The texts of its sections, marked up, in the order in which they are spoken. */
  content: string[];
}

/** A piece of speech. Its times are milliseconds from the beginning of the stream. */
export interface VoiceAudioChunk {
  clipStart: number;
  clipEnd: number;
  content: string;
  audioBase64: string;
}
