import type { TrackMetadata } from './audio-player-module';

export type SoundState = 'preparing' | 'seeking' | 'seek-pending' | 'playing' | 'paused';

export interface SoundEvents {
  /** "paused" comes only by itself: the system has paused the sound, or refused to start it. */
  onState: (state: SoundState) => void;
  /** Seconds; the duration is 0 while it isn't known. */
  onProgress: (position: number, duration: number) => void;
  onEnded: () => void;
  onFailed: (message: string) => void;
}

/** One track being heard. It begins silent; after `close` it reports nothing more. */
export interface Sound {
  play(): void;
  pause(): void;
  seekTo(seconds: number): void;
  setRate(rate: number): void;
  close(): void;
}

/** A track whose MP3 data is handed over while it plays. */
export interface Speech extends Sound {
  append(bytes: Uint8Array<ArrayBuffer>): void;
  /** Nothing more follows. */
  finish(): void;
}

/** What the system shows of the track, on a lock screen for instance. */
export interface NowPlaying extends TrackMetadata {
  isPlaying: boolean;
  position: number;
  duration: number;
  rate: number;
  hasPrevious: boolean;
  hasNext: boolean;
}

/** What the system's buttons and other apps ask of the player. */
export interface SystemCommands {
  resume(): void;
  pause(): void;
  skipToNext(): void;
  skipToPrevious(): void;
  seekTo(seconds: number): void;
  /** Another app needs to be heard, a call for instance. */
  interrupt(): void;
  /** That is over, and what was interrupted may go on. */
  endInterruption(): void;
}

/** What a platform does to make tracks heard, one at a time. */
export interface SoundOutput {
  openFile(url: string, events: SoundEvents): Sound;
  openSpeech(events: SoundEvents): Speech;
  /** The short sound between two tracks. */
  flipPage(): void;
  /** Null when there is nothing to play. */
  showNowPlaying(track: NowPlaying | null): void;
}
