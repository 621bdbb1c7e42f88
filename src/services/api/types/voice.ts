import type { CursorPage, EntryRef, ThemeColor } from './common';
import type { EntryType } from './enums';
import type { FeedEntry } from './feed';

/** Selects the articles that the server suggests for the playlist. */
export enum VoiceListType {
  RecommendList = 1,
  SubscriptionList = 2,
}

/** An entry of the saved playlist, of the listening history or of the suggestions. */
export interface VoiceItem extends FeedEntry {
  topic_single_doc_cnt?: number;
}

/** An entry of the device's playlist: a `VoiceItem` in a flat form. */
export interface PlaylistArticle {
  entry_id: string;
  entry_type: EntryType;
  /** Empty if the article has no channel. */
  channel_id: string;
  title: string;
  translated_title?: string;
  source_language?: string;
  surface_url?: string;
  pub_time?: number;
  /** Duration of the speech in milliseconds. */
  play_time?: number;
  channel_name?: string;
  channel_surface_url?: string;
  channel_surface_theme_color?: ThemeColor;
  theme_color?: ThemeColor | string;
  /** Only articles with an abstract can be played. */
  has_abstract: boolean;
  topic_single_doc_cnt?: number;
  play_channel?: boolean;
}

export interface VoiceListResponse {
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
  /** An `EntryType` as a decimal string. */
  entryType: string;
  channelId?: string;
  playChannel?: boolean;
}

/** Describes the speech of an article. The server sends this before the audio. */
export interface VoiceStreamMetadata {
  /** Milliseconds. */
  estimatedDuration: number;
  format: string;
  sampleRate: number;
  /** The texts in the order in which they are spoken. They may contain `<hl>` tags. */
  content: string[];
}

/** A piece of the speech. Its times are in milliseconds from the start of the stream. */
export interface VoiceAudioChunk {
  clipStart: number;
  clipEnd: number;
  content: string;
  audioBase64: string;
}
