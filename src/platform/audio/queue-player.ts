import { onNetworkChange } from '@/platform/network';

import type {
  AudioPlayerEvents,
  AudioPlayerModule,
  AudioPlayerState,
  AudioStreamError,
  AudioStreamStart,
  QueueOptions,
  QueueTrack,
  UrlTrack,
} from './audio-player-module';
import { bytesOfBase64 } from './base64';
import type {
  Sound,
  SoundCallbacks,
  SoundOutput,
  SoundState,
  Speech,
  SystemCommands,
} from './sound-output';

type Handlers = {
  [Name in keyof AudioPlayerEvents]: Set<(event: AudioPlayerEvents[Name]) => void>;
};

/**
 * After a longer silence (in milliseconds), playback doesn't continue by itself when the network
 * returns or late data arrives. By then, the user may be in a meeting, for example.
 */
const LONGEST_SILENCE = 5 * 60_000;

/** The timestamp in a stream's session id, or undefined if the session is for another track. */
function sessionTime(sessionId: string, track: QueueTrack | undefined): number | undefined {
  const start = `tts-${track?.id}-`;
  const time = sessionId.slice(start.length);
  return sessionId.startsWith(start) && /^\d+$/.test(time) ? Number(time) : undefined;
}

type SkipReason = 'refusal' | 'busy';

/**
 * The player's logic for all platforms: which track plays, which speech data is accepted, and which
 * events are sent. A `SoundOutput` plays the audio.
 */
export class QueuePlayer implements AudioPlayerModule {
  private readonly handlers: Handlers = {
    state: new Set(),
    progress: new Set(),
    trackChanged: new Set(),
    error: new Set(),
  };
  private createdOutput: SoundOutput | undefined;
  private tracks: QueueTrack[] = [];
  private index = 0;
  /**
   * Why the current track plays: the user has chosen it, the previous one has ended, or the previous
   * one was skipped because the server refused it or was busy.
   */
  private cause: 'user' | 'end' | SkipReason = 'user';
  private flipsPage = false;
  private state: AudioPlayerState = 'idle';
  /** Whether the track is playing, or will play as soon as it has loaded. */
  private shouldPlay = false;
  private isInterrupted = false;
  private position = 0;
  private duration = 0;
  private rate = 1;
  private sound: Sound | null = null;
  /** The same object as `sound` if the current track is "tts", otherwise null. */
  private speech: Speech | null = null;
  private newestSessionTime = 0;
  private hasSpeechData = false;
  /** The error that has interrupted the speech. It is handled when the received part has played. */
  private streamError: { code: string; message: string } | null = null;
  /**
   * Position of the last automatic retry. There is no other retry until this is null again: after a
   * skip or seek, when playback has continued from there, or when the network returns.
   */
  private lastRetryPosition: number | null = null;
  /** Playback has failed, and is retried when the network returns. */
  private awaitsNetwork = false;
  /** Time when audio last played, or when the user last started playback or a seek. */
  private lastHeard = 0;

  /** `createOutput` is called when the first track plays. */
  constructor(private readonly createOutput: (commands: SystemCommands) => SoundOutput) {}

  private get output(): SoundOutput {
    return (this.createdOutput ??= this.makeOutput());
  }

  private makeOutput(): SoundOutput {
    // Phones can stay "connected" in a tunnel, so don't wait for a change from offline to online.
    onNetworkChange((isOnline) => {
      if (!isOnline) return;
      // A retry that is already running may have started too early, so allow another one.
      this.lastRetryPosition = null;
      if (this.awaitsNetwork && this.isExpected()) this.tryAgain();
    });
    return this.createOutput({
      resume: () => void this.resume(),
      pause: () => void this.pause(),
      skipToNext: () => void this.skipToNext(),
      skipToPrevious: () => void this.skipToPrevious(),
      seekTo: (seconds) => void this.seekTo(seconds),
      interrupt: () => this.interrupt(),
      endInterruption: () => this.endInterruption(),
    });
  }

  async playQueue(tracks: QueueTrack[], options?: QueueOptions) {
    this.tracks = [...tracks];
    this.flipsPage = options?.interstitialAsset === 'page-flip';
    this.lastRetryPosition = null;
    this.cause = 'user';
    if (tracks.length === 0) return this.clearQueue();
    this.expectAudio();
    this.start(0);
  }

  async playUrl(track: UrlTrack) {
    await this.playQueue([{ ...track, sourceType: 'pregenerated' }]);
  }

  async skipTo(index: number) {
    if (!this.tracks[index]) return;
    this.cause = 'user';
    this.expectAudio();
    this.changeTrack(index);
  }

  async skipToNext() {
    await this.skipTo(this.index + 1);
  }

  async skipToPrevious() {
    await this.skipTo(this.index - 1);
  }

  async seekTo(seconds: number) {
    if (!this.sound) return;
    const hadEnded = this.state === 'ended';
    this.lastHeard = Date.now();
    this.lastRetryPosition = null;
    this.position = Math.max(0, seconds);
    this.sound.seekTo(this.position);
    if (hadEnded) this.setState('paused');
    else this.showNowPlaying();
  }

  async pause() {
    this.isInterrupted = false;
    this.awaitsNetwork = false;
    if (!this.sound || this.state === 'ended') return;
    this.shouldPlay = false;
    this.sound.pause();
    this.setState('paused');
  }

  async resume() {
    // A tap while a track loads or is paused doesn't choose that track.
    if (this.state === 'error' || this.state === 'ended') this.cause = 'user';
    this.expectAudio();
    this.continue();
  }

  async setRate(rate: number) {
    this.rate = rate;
    this.sound?.setRate(rate);
    this.showNowPlaying();
  }

  async insertAtIndex(index: number, track: QueueTrack) {
    if (this.tracks.length > 0 && index <= this.index) this.index += 1;
    this.tracks.splice(index, 0, track);
    this.showNowPlaying();
  }

  async clearQueue() {
    this.closeSound();
    this.tracks = [];
    this.index = 0;
    this.shouldPlay = false;
    this.isInterrupted = false;
    this.awaitsNetwork = false;
    this.setState('idle');
  }

  async prepareAudioStream({ sessionId, estimatedDurationMs }: AudioStreamStart) {
    const time = sessionTime(sessionId, this.tracks[this.index]);
    if (time === undefined || time < this.newestSessionTime || !this.speech) {
      throw new Error('The speech belongs to no track that is playing');
    }
    // The track's speech starts again, so drop the audio of the previous stream.
    if (this.hasSpeechData) this.start(this.index);
    this.newestSessionTime = time;
    this.duration = estimatedDurationMs / 1000;
    this.showNowPlaying();
  }

  async enqueueAudioChunk(sessionId: string, audioBase64: string) {
    if (!this.isCurrent(sessionId)) return;
    this.speech?.append(bytesOfBase64(audioBase64));
    this.hasSpeechData = true;
  }

  async finalizeAudioStream(sessionId: string) {
    if (!this.isCurrent(sessionId)) return;
    if (this.hasSpeechData) this.speech?.finish();
    else this.fail('no_audio', 'The speech came without any sound', 'refusal');
  }

  async errorAudioStream(sessionId: string, error: AudioStreamError) {
    if (!this.isCurrent(sessionId)) return;
    if (!this.hasSpeechData) {
      const skipReason = error.isRefusal ? 'refusal' : error.isBusy ? 'busy' : undefined;
      return this.fail(error.code, error.message, skipReason);
    }
    this.streamError = error;
    this.speech?.finish();
  }

  addListener<Name extends keyof AudioPlayerEvents>(
    name: Name,
    handler: (event: AudioPlayerEvents[Name]) => void,
  ) {
    const handlers: Handlers[Name] = this.handlers[name];
    handlers.add(handler);
    return { remove: () => void handlers.delete(handler) };
  }

  private emit<Name extends keyof AudioPlayerEvents>(name: Name, event: AudioPlayerEvents[Name]) {
    const handlers: Handlers[Name] = this.handlers[name];
    [...handlers].forEach((handler) => handler(event));
  }

  /** Whether a session is for the current track, and not older than the track's newest session. */
  private isCurrent(sessionId: string): boolean {
    const time = sessionTime(sessionId, this.tracks[this.index]);
    return this.speech !== null && time !== undefined && time >= this.newestSessionTime;
  }

  private setState(state: AudioPlayerState) {
    if (state !== this.state) {
      this.state = state;
      this.emit('state', { state });
    }
    this.showNowPlaying();
  }

  /** Called when the user starts playback. */
  private expectAudio() {
    this.lastHeard = Date.now();
    this.createdOutput?.allowSpeaker();
  }

  private isExpected(): boolean {
    return Date.now() - this.lastHeard < LONGEST_SILENCE;
  }

  private continue() {
    if (this.state === 'error') return this.tryAgain();
    if (!this.sound) return;
    // A track was added after the end of the queue, so play that one.
    if (this.state === 'ended' && this.tracks[this.index + 1])
      return this.changeTrack(this.index + 1);
    this.isInterrupted = false;
    this.shouldPlay = true;
    if (this.state === 'ended') this.sound.seekTo(0);
    this.sound.play();
    this.showNowPlaying();
  }

  private changeTrack(index: number, shouldPlay = true) {
    this.lastRetryPosition = null;
    this.start(index, 0, shouldPlay);
    this.emit('trackChanged', { currentIndex: index });
  }

  private closeSound() {
    const { sound } = this;
    this.sound = null;
    this.speech = null;
    sound?.close();
  }

  /** Without `shouldPlay`, the track loads, but doesn't take the audio focus from another app. */
  private start(index: number, startPosition = 0, shouldPlay = true) {
    this.closeSound();
    this.index = index;
    this.shouldPlay = shouldPlay;
    this.isInterrupted = false;
    this.awaitsNetwork = false;
    this.position = startPosition;
    this.duration = 0;
    this.rate = 1;
    this.newestSessionTime = 0;
    this.hasSpeechData = false;
    this.streamError = null;
    const track = this.tracks[index];
    if (!track) return;
    if (track.sourceType === 'tts') {
      this.speech = this.open((callbacks) => this.output.openSpeech(callbacks), startPosition);
    } else {
      this.openFile(track.url, track.fallbackUrl, startPosition);
    }
    this.setState('preparing');
  }

  private openFile(url: string, fallbackUrl: string | undefined, startPosition: number) {
    const useFallback = fallbackUrl
      ? () => {
          this.closeSound();
          this.openFile(fallbackUrl, undefined, this.position);
        }
      : undefined;
    this.open((callbacks) => this.output.openFile(url, callbacks), startPosition, useFallback);
  }

  private open<Kind extends Sound>(
    create: (callbacks: SoundCallbacks) => Kind,
    startPosition: number,
    onFailed?: () => void,
  ): Kind {
    // Ignore the events of a sound that is no longer the current one.
    const ifOpen =
      <Args extends unknown[]>(act: (...args: Args) => void) =>
      (...args: Args) => {
        if (this.sound === sound) act(...args);
      };
    let sound: Kind | undefined;
    const opened = create({
      onState: ifOpen((state) => this.handleState(state)),
      onProgress: ifOpen((position, duration) => this.handleProgress(position, duration)),
      onEnded: ifOpen(() => this.handleEnd()),
      onFailed: ifOpen((message) => (onFailed ? onFailed() : this.fail('playback_error', message))),
    });
    this.sound = sound = opened;
    if (startPosition > 0) opened.seekTo(startPosition);
    if (this.rate !== 1) opened.setRate(this.rate);
    if (this.shouldPlay) opened.play();
    return opened;
  }

  private handleState(state: SoundState) {
    if (state === 'paused') this.shouldPlay = false;
    // Ignore other changes while paused, for example by a seek.
    if (!this.shouldPlay && state !== 'paused') return;
    if (state === 'playing' && !this.isExpected()) void this.pause();
    else this.setState(state);
  }

  private handleProgress(position: number, duration: number) {
    this.position = position;
    if (this.state === 'playing') this.lastHeard = Date.now();
    if (this.lastRetryPosition !== null && position > this.lastRetryPosition + 1)
      this.lastRetryPosition = null;
    // If the speech was interrupted, its full duration is unknown, so keep the estimate.
    const knownDuration = this.streamError ? 0 : duration;
    if (knownDuration > 0 && knownDuration !== this.duration) {
      this.duration = knownDuration;
      this.showNowPlaying();
    }
    this.emit('progress', { position, duration: knownDuration });
  }

  private handleEnd() {
    const next = this.index + 1;
    if (this.streamError) return this.fail(this.streamError.code, this.streamError.message);
    if (!this.shouldPlay || !this.tracks[next]) {
      this.shouldPlay = false;
      return this.setState('ended');
    }
    if (this.flipsPage) this.output.playPageFlip();
    this.cause = 'end';
    this.changeTrack(next);
  }

  /** `skipReason`: the server has no speech for this article, but may have some for the next one. */
  private fail(code: string, message: string, skipReason?: SkipReason) {
    this.closeSound();
    const canContinue = this.shouldPlay && this.isExpected();
    if (canContinue && this.lastRetryPosition === null) {
      this.lastRetryPosition = this.position;
      return this.tryAgain();
    }
    if (skipReason && this.position === 0) {
      if (skipReason === 'busy' && this.cause === 'busy') return this.returnToSkipped();
      if (canContinue && this.canSkip(skipReason)) {
        this.cause = skipReason;
        return this.changeTrack(this.index + 1);
      }
    }
    this.awaitsNetwork = this.shouldPlay;
    this.shouldPlay = false;
    this.setState('error');
    this.emit('error', { code, message });
  }

  /** Never skips two articles in a row, because the server may refuse them all. */
  private canSkip(reason: SkipReason): boolean {
    if (!this.tracks[this.index + 1]) return false;
    // While the server is busy, a chosen article stays, so that another tap requests it again.
    return this.cause === 'end' || (this.cause === 'user' && reason === 'refusal');
  }

  /**
   * Returns to the article that was skipped while the server was busy. The server is busy for the
   * next one, too, so the user would miss it.
   */
  private returnToSkipped() {
    const { shouldPlay, isInterrupted } = this;
    this.cause = 'user';
    this.changeTrack(this.index - 1, shouldPlay);
    if (shouldPlay) return;
    void this.pause();
    this.isInterrupted = isInterrupted;
  }

  /**
   * Restarts the track at the position where it failed. For speech, "trackChanged" makes the app
   * request it again.
   */
  private tryAgain() {
    this.start(this.index, this.position);
    if (this.speech) this.emit('trackChanged', { currentIndex: this.index });
  }

  private interrupt() {
    if (!this.shouldPlay && !this.awaitsNetwork) return;
    void this.pause();
    this.isInterrupted = this.isExpected();
  }

  private endInterruption() {
    if (!this.isInterrupted) return;
    // Even after a long call, the user has the phone at hand when it ends.
    this.lastHeard = Date.now();
    this.continue();
  }

  private showNowPlaying() {
    const track = this.tracks[this.index];
    this.createdOutput?.showNowPlaying(
      track
        ? {
            ...track.trackMetadata,
            isPlaying: this.shouldPlay,
            position: this.position,
            duration: this.duration,
            rate: this.rate,
            hasPrevious: this.index > 0,
            hasNext: this.index < this.tracks.length - 1,
          }
        : null,
    );
  }
}
