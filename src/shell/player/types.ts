import type { ThemeColor } from '@/services/api/types/common';
import type { PlaylistArticle, VoiceEntries, VoiceListType } from '@/services/api/types/voice';

/** One subtitle line, with its start and end in the track in seconds. */
export interface SubtitleTiming {
  content: string;
  clipStart: number;
  clipEnd: number;
  /** Only in briefings: the article or topic that the line is about. */
  entryId?: string;
  entryType?: string;
}

export interface PlayerTrack {
  /** "tts_" and the entry id for a spoken article, the briefing's own id for a briefing. */
  id: string;
  /** "tts" is speech that the server generates during playback, "pregenerated" an audio file. */
  sourceType: 'tts' | 'pregenerated';
  title: string;
  artist?: string;
  channelAvatar?: string;
  artwork?: string;
  audioUrl?: string;
  fallbackUrl?: string;
  /** In seconds. */
  duration?: number;
  gradientColors?: [string, string, string];
  subtitles?: SubtitleTiming[];
  ttsPayload?: {
    entryId: string;
    /** The numeric entry type as text, such as "7". */
    entryType: string;
    channelId?: string;
    playChannel?: boolean;
  };
}

export type PlaybackState = 'idle' | 'loading' | 'playing' | 'paused' | 'ended' | 'error';

export type ReportListening = (entryId: string, entryType: number, channelId?: string) => void;

/** "page-flip" plays the sound of a turning page between two tracks. */
export interface QueueOptions {
  interstitialAsset?: 'page-flip';
}

/** Controls all audio playback of the app. */
export interface PlayerService {
  init(): Promise<void>;
  destroy(): void;
  /** Plays only this track. */
  play(track: PlayerTrack): Promise<void>;
  /** Plays the tracks. Rejects with "mixed_queue_rejected" if their `sourceType`s differ. */
  playQueue(tracks: readonly PlayerTrack[], options?: QueueOptions): Promise<void>;
  /** Incremented synchronously whenever a queue is started or cleared. */
  readonly queueSession: number;
  skipTo(index: number): Promise<void>;
  skipToNext(): Promise<void>;
  skipToPrevious(): Promise<void>;
  pause(): Promise<void>;
  /** Resumes playback. If the player is idle, the current track starts from the beginning. */
  resume(): Promise<void>;
  seekTo(seconds: number): Promise<void>;
  setRate(rate: number): Promise<void>;
  /**
   * Rejects with "no_current_track", "mixed_queue_rejected", "duplicate_track", or an error of
   * `AudioPlayer`.
   */
  insertAfterCurrent(track: PlayerTrack): Promise<void>;
  /**
   * Skips tracks that are already queued or have another `sourceType` than the queue. Adds no more
   * tracks and resolves to false if the queue is empty, if it has been replaced since `session` (an
   * earlier `queueSession`), or if `AudioPlayer` rejects a track.
   */
  appendToQueue(tracks: readonly PlayerTrack[], session?: number): Promise<boolean>;
  clearQueue(): Promise<void>;
  /** Sets the function that is called with each spoken article when its playback starts. */
  setReportPlayCallback(report: ReportListening | null): void;
  /** Sets the function that is called with each spoken article when most of it has been played. */
  setReportReadCallback(report: ReportListening | null): void;
}

/** An article detail or a feed entry. While the article is loading, fields can be missing. */
export interface ListenableArticle {
  entry_id?: string;
  entryId?: string;
  entry_type?: number | string;
  entryType?: number | string;
  title?: string;
  translated_title?: string;
  source_language?: string;
  surface_url?: string;
  surface_img?: string;
  pub_time?: number;
  play_time?: number;
  abstract?: string;
  description?: string;
  channel?: { channel_id?: string; name?: string };
  channels?: { channel_id?: string; name?: string }[];
  themeColor?: ThemeColor | string;
  theme_color?: ThemeColor | string;
  topic?: { single_doc_cnt?: number } | null;
  related_resource?: unknown[];
}

export interface PlaylistStart<Card> {
  cards: readonly Card[];
  /** Returns nothing for a card that can't be played. */
  extract: (card: Card) => PlaylistArticle | null | undefined;
  /** Which list on the server fills up a short playlist. */
  voiceListType: VoiceListType;
  /** The articles' `play_channel`: true for recommendations and the feed of all subscriptions. */
  playChannel: boolean;
  /** If no card has this id, playback starts at the first card. */
  startEntryId?: string;
  channelIds?: string[];
  /** The cursor of the last loaded page. */
  cursor?: string;
  /** Whether the screen with the cards is still focused. */
  isShown: () => boolean;
  navigateToPlayer: () => void;
  saveVoiceList: (list: VoiceEntries) => void;
}
