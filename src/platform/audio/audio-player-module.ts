/** What the system's controls show of a track. */
export interface TrackMetadata {
  title: string;
  artist?: string;
  artwork?: string;
}

export interface QueueTrack {
  id: string;
  sourceType: 'tts' | 'pregenerated';
  /** Empty for a speech track, which plays only what its stream session brings. */
  url: string;
  /** Tried when `url` can't be played. */
  fallbackUrl?: string;
  trackMetadata: TrackMetadata;
}

export interface QueueOptions {
  /** The sound between two tracks that follow each other by themselves. */
  interstitialAsset?: 'page-flip';
}

export interface UrlTrack {
  id: string;
  url: string;
  fallbackUrl?: string;
  trackMetadata: TrackMetadata;
}

export interface AudioStreamStart {
  /** "tts-", the track's id, "-" and a time. */
  sessionId: string;
  format: 'mp3';
  sampleRate: number;
  channels: 1;
  estimatedDurationMs: number;
  trackMetadata: TrackMetadata;
}

export type AudioPlayerState =
  'idle' | 'preparing' | 'seeking' | 'seek-pending' | 'playing' | 'paused' | 'ended' | 'error';

export interface AudioPlayerEvents {
  state: { state: AudioPlayerState };
  /** Seconds, again and again while playing; the duration is 0 while it isn't known. */
  progress: { position: number; duration: number };
  /** After a skip, and when playback goes on to another track by itself. */
  trackChanged: { currentIndex: number };
  error: { code: string; message: string };
}

/** The app's one sound: a queue of audio files, or of articles whose speech is fed in as it comes. */
export interface AudioPlayerModule {
  /** Replaces the queue and starts its first track. */
  playQueue(tracks: QueueTrack[], options?: QueueOptions): Promise<void>;
  /** Plays one audio file as the whole queue. */
  playUrl(track: UrlTrack): Promise<void>;
  skipTo(index: number): Promise<void>;
  skipToNext(): Promise<void>;
  skipToPrevious(): Promise<void>;
  seekTo(seconds: number): Promise<void>;
  pause(): Promise<void>;
  resume(): Promise<void>;
  /** Holds for the current track: each further one starts at 1. */
  setRate(rate: number): Promise<void>;
  insertAtIndex(index: number, track: QueueTrack): Promise<void>;
  clearQueue(): Promise<void>;
  /** Opens the stream of the current speech track. */
  prepareAudioStream(stream: AudioStreamStart): Promise<void>;
  /** Pieces play in the order given; their clip times are milliseconds. */
  enqueueAudioChunk(
    sessionId: string,
    audioBase64: string,
    clipStart: number,
    clipEnd: number,
  ): Promise<void>;
  finalizeAudioStream(sessionId: string): Promise<void>;
  errorAudioStream(
    sessionId: string,
    error: { code: 'sse_network_error'; message: string },
  ): Promise<void>;
  addListener<Name extends keyof AudioPlayerEvents>(
    name: Name,
    handler: (event: AudioPlayerEvents[Name]) => void,
  ): { remove(): void };
}
