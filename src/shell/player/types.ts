import type { ThemeColor } from '@/services/api/types/common';
import type { PlaylistArticle, VoiceEntries, VoiceListType } from '@/services/api/types/voice';

/** One subtitle line, with its place in the track in seconds. */
export interface SubtitleTiming {
  content: string;
  clipStart: number;
  clipEnd: number;
  /** Briefings only: the article that the line speaks about. */
  entryId?: string;
  entryType?: string;
}

export interface PlayerTrack {
  /** "tts_" and the entry id for a spoken article, a briefing's own id for its audio. */
  id: string;
  /** Spoken by the server while it plays, or an audio file. */
  sourceType: 'tts' | 'pregenerated';
  title: string;
  artist?: string;
  channelAvatar?: string;
  artwork?: string;
  audioUrl?: string;
  fallbackUrl?: string;
  /** Seconds. */
  duration?: number;
  gradientColors?: [string, string, string];
  subtitles?: SubtitleTiming[];
  ttsPayload?: {
    entryId: string;
    /** Decimal text. */
    entryType: string;
    channelId?: string;
    playChannel?: boolean;
  };
}

export type PlaybackState = 'idle' | 'loading' | 'playing' | 'paused' | 'ended' | 'error';

export type ListeningReport = (entryId: string, entryType: number, channelId?: string) => void;

/** The sound of a turned page between two tracks. */
export interface QueueOptions {
  interstitialAsset?: 'page-flip';
}

/** The app's one player, as the rest of the app uses it. Views call it without waiting for it. */
export interface PlayerService {
  init(): Promise<void>;
  destroy(): void;
  /** Plays this track alone. */
  play(track: PlayerTrack): Promise<void>;
  /** Plays these tracks, all of one source. Fails with "mixed_queue_rejected" for others. */
  playQueue(tracks: readonly PlayerTrack[], options?: QueueOptions): Promise<void>;
  /** Grows with every start and clearing of the queue, at once. */
  readonly queueSession: number;
  skipTo(index: number): Promise<void>;
  skipToNext(): Promise<void>;
  skipToPrevious(): Promise<void>;
  pause(): Promise<void>;
  /** Goes on, or starts the current track anew when nothing is playing. */
  resume(): Promise<void>;
  seekTo(seconds: number): Promise<void>;
  setRate(rate: number): Promise<void>;
  /** Fails with "no_current_track", "mixed_queue_rejected" or "duplicate_track". */
  insertAfterCurrent(track: PlayerTrack): Promise<void>;
  /** Adds nothing, and says so, when the queue of that session has been replaced. */
  appendToQueue(tracks: readonly PlayerTrack[], session?: number): Promise<boolean>;
  clearQueue(): Promise<void>;
  /** The callback hears of each spoken article when it begins. */
  setReportPlayCallback(report: ListeningReport | null): void;
  /** The callback hears of each spoken article once, when most of it has been heard. */
  setReportReadCallback(report: ListeningReport | null): void;
}

/** An article as its screen has it, perhaps still loading: the detail's record or a feed's entry. */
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
  /** Gives nothing for a card that can't be heard. */
  extract: (card: Card) => PlaylistArticle | null | undefined;
  /** What the server tops a short list up from. */
  voiceListType: VoiceListType;
  playChannel: boolean;
  /** Without it, or when no card has it, the first card starts. */
  startEntryId?: string;
  channelIds?: string[];
  /** The cursor of the last page loaded. */
  cursor?: string;
  /** The reader still looks at the cards. */
  isShown: () => boolean;
  navigateToPlayer: () => void;
  saveVoiceList: (list: VoiceEntries) => void;
}
