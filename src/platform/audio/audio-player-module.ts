/** Shown by the system in the media notification and on the lock screen. */
export interface TrackMetadata {
  title: string;
  artist?: string;
  artwork?: string;
}

export interface QueueTrack {
  id: string;
  sourceType: 'tts' | 'pregenerated';
  /** Empty for "tts", whose audio comes by `enqueueAudioChunk`. */
  url: string;
  /** Used if `url` can't be played. */
  fallbackUrl?: string;
  trackMetadata: TrackMetadata;
}

export interface QueueOptions {
  /** Played when a track has ended and the next one starts by itself. */
  interstitialAsset?: 'page-flip';
}

export interface UrlTrack {
  id: string;
  url: string;
  fallbackUrl?: string;
  trackMetadata: TrackMetadata;
}

export interface AudioStreamStart {
  /** Has the form `tts-TRACK_ID-TIMESTAMP`. */
  sessionId: string;
  format: 'mp3';
  sampleRate: number;
  channels: 1;
  estimatedDurationMs: number;
  trackMetadata: TrackMetadata;
}

export interface AudioStreamError {
  code: 'sse_network_error';
  message: string;
  /** Whether the server refused to speak the article, so that a working network doesn't help. */
  isRefusal?: boolean;
  /** Whether only a gateway or a rate limit refused it, so that it may soon work. */
  isBusy?: boolean;
}

/** "seek-pending" means that the position to seek to hasn't loaded yet. */
export type AudioPlayerState =
  'idle' | 'preparing' | 'seeking' | 'seek-pending' | 'playing' | 'paused' | 'ended' | 'error';

export interface AudioPlayerEvents {
  state: { state: AudioPlayerState };
  /** Sent repeatedly during playback. Both are in seconds; `duration` is 0 while it is unknown. */
  progress: { position: number; duration: number };
  /**
   * Sent after a skip and when the next track starts by itself. Also sent for the current track if
   * its speech must be requested again.
   */
  trackChanged: { currentIndex: number };
  error: { code: string; message: string };
}

/**
 * The app's only audio player. It plays a queue of audio files and of "tts" tracks, whose
 * audio is streamed in.
 */
export interface AudioPlayerModule {
  /** Replaces the queue and starts its first track. */
  playQueue(tracks: QueueTrack[], options?: QueueOptions): Promise<void>;
  /** Replaces the queue with one audio file and plays it. */
  playUrl(track: UrlTrack): Promise<void>;
  skipTo(index: number): Promise<void>;
  skipToNext(): Promise<void>;
  skipToPrevious(): Promise<void>;
  seekTo(seconds: number): Promise<void>;
  pause(): Promise<void>;
  resume(): Promise<void>;
  /** Applies only to the current track. The next one starts at 1 again. */
  setRate(rate: number): Promise<void>;
  insertAtIndex(index: number, track: QueueTrack): Promise<void>;
  clearQueue(): Promise<void>;
  /** Starts a new audio stream for the current "tts" track. */
  prepareAudioStream(stream: AudioStreamStart): Promise<void>;
  /** Chunks play in the order of the calls. `clipStart` and `clipEnd` are in milliseconds. */
  enqueueAudioChunk(
    sessionId: string,
    audioBase64: string,
    clipStart: number,
    clipEnd: number,
  ): Promise<void>;
  finalizeAudioStream(sessionId: string): Promise<void>;
  errorAudioStream(sessionId: string, error: AudioStreamError): Promise<void>;
  addListener<Name extends keyof AudioPlayerEvents>(
    name: Name,
    handler: (event: AudioPlayerEvents[Name]) => void,
  ): { remove(): void };
}
