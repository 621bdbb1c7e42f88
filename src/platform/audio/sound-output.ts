import type { TrackMetadata } from './audio-player-module';

export type SoundState = 'preparing' | 'seeking' | 'seek-pending' | 'playing' | 'paused';

export interface SoundCallbacks {
  /**
   * "paused" can also come without a call of `pause`: if the system has paused the track or
   * refused to start it.
   */
  onState: (state: SoundState) => void;
  /** In seconds. `duration` is 0 while it is unknown. */
  onProgress: (position: number, duration: number) => void;
  onEnded: () => void;
  onFailed: (message: string) => void;
}

/** An opened track. It doesn't play before `play`, and sends no events after `close`. */
export interface Sound {
  play(): void;
  pause(): void;
  seekTo(seconds: number): void;
  setRate(rate: number): void;
  close(): void;
}

/** A track whose MP3 data is added during playback. */
export interface Speech extends Sound {
  append(bytes: Uint8Array<ArrayBuffer>): void;
  /** No more data follows. */
  finish(): void;
}

/** Shown by the system, for example on the lock screen. Times are in seconds. */
export interface NowPlaying extends TrackMetadata {
  isPlaying: boolean;
  position: number;
  duration: number;
  rate: number;
  hasPrevious: boolean;
  hasNext: boolean;
}

/** Called by the system's media buttons, and when another app interrupts playback. */
export interface SystemCommands {
  resume(): void;
  pause(): void;
  skipToNext(): void;
  skipToPrevious(): void;
  seekTo(seconds: number): void;
  /** Another app needs the audio output, for example for a call. */
  interrupt(): void;
  /** The interruption is over, and playback may resume. */
  endInterruption(): void;
}

/** The audio output of a platform. It plays one track at a time. */
export interface SoundOutput {
  openFile(url: string, callbacks: SoundCallbacks): Sound;
  openSpeech(callbacks: SoundCallbacks): Speech;
  /** Plays the short sound between two tracks. */
  playPageFlip(): void;
  /**
   * Called when the user starts playback. Audio that continues by itself doesn't change from
   * headphones to the speaker.
   */
  allowSpeaker(): void;
  /** Null if the queue is empty. */
  showNowPlaying(track: NowPlaying | null): void;
}
