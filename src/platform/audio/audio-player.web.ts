import type { AudioPlayerModule } from './audio-player-module';
import { createPageFlip } from './page-flip';
import { QueuePlayer } from './queue-player';
import type {
  NowPlaying,
  Sound,
  SoundCallbacks,
  SoundOutput,
  SystemCommands,
} from './sound-output';

const SPEECH_TYPE = 'audio/mpeg';
/** Longer than any track, in seconds. */
const LONGEST_SPEECH = 24 * 60 * 60;

/** Plays a track in the page's only audio element. */
class ElementSound implements Sound {
  private readonly listeners = new AbortController();

  constructor(
    private readonly audio: HTMLAudioElement,
    private readonly callbacks: SoundCallbacks,
    private url = '',
  ) {
    if (url) audio.src = url;
    const on = (name: keyof HTMLMediaElementEventMap, listener: () => void) =>
      audio.addEventListener(name, listener, { signal: this.listeners.signal });
    const reportProgress = () => {
      const { currentTime, duration } = audio;
      callbacks.onProgress(currentTime, Number.isFinite(duration) ? duration : 0);
    };
    on('waiting', () => callbacks.onState(this.isPending() ? 'seek-pending' : 'preparing'));
    on('seeking', () => callbacks.onState(this.isPending() ? 'seek-pending' : 'seeking'));
    on('playing', () => this.reportPlaying());
    on('seeked', () => {
      reportProgress();
      this.reportPlaying();
    });
    on('timeupdate', () => !audio.seeking && reportProgress());
    // The element also fires "pause" at the end of a track.
    on('pause', () => !audio.ended && callbacks.onState('paused'));
    on('ended', () => callbacks.onEnded());
    on('error', () => callbacks.onFailed(audio.error?.message || 'The audio can’t be played'));
  }

  play() {
    this.audio.play().catch((error: Error) => {
      // Browsers block playback before the first tap. If the audio can't be loaded, "error" fires.
      if (error.name === 'NotAllowedError') this.callbacks.onState('paused');
    });
  }

  pause() {
    this.audio.pause();
  }

  seekTo(seconds: number) {
    this.audio.currentTime = seconds;
  }

  setRate(rate: number) {
    this.audio.playbackRate = rate;
  }

  close() {
    this.listeners.abort();
    this.audio.pause();
    this.audio.removeAttribute('src');
    this.audio.load();
    // Browsers keep a position that was set before the audio could load, also for the next track.
    this.audio.currentTime = 0;
    if (this.url.startsWith('blob:')) URL.revokeObjectURL(this.url);
  }

  /** Loads a track that was opened without a URL. Speed, position and playback stay as they are. */
  protected load(url: string) {
    const { paused, currentTime, playbackRate } = this.audio;
    this.url = url;
    this.audio.src = url;
    this.audio.playbackRate = playbackRate;
    if (currentTime > 0) this.audio.currentTime = currentTime;
    if (!paused) this.play();
  }

  private reportPlaying() {
    const { audio } = this;
    if (!audio.paused && !audio.seeking && audio.readyState >= audio.HAVE_FUTURE_DATA) {
      this.callbacks.onState('playing');
    }
  }

  /** Whether the player is seeking to a position that hasn't loaded yet. */
  private isPending(): boolean {
    const { buffered, currentTime, seeking } = this.audio;
    return seeking && (buffered.length === 0 || currentTime > buffered.end(buffered.length - 1));
  }
}

class ElementSpeech extends ElementSound {
  private buffer: SourceBuffer | undefined;
  private readonly pendingChunks: Uint8Array<ArrayBuffer>[] = [];
  private isFinished = false;

  constructor(
    audio: HTMLAudioElement,
    callbacks: SoundCallbacks,
    private readonly source = new MediaSource(),
  ) {
    super(audio, callbacks, URL.createObjectURL(source));
    source.addEventListener('sourceopen', () => {
      // The event is asynchronous, so the track may already be closed.
      if (this.buffer || source.readyState !== 'open') return;
      // Allows seeking to a position that hasn't loaded yet.
      source.setLiveSeekableRange(0, LONGEST_SPEECH);
      this.buffer = source.addSourceBuffer(SPEECH_TYPE);
      this.buffer.addEventListener('updateend', () => this.pump());
      this.pump();
    });
  }

  append(bytes: Uint8Array<ArrayBuffer>) {
    this.pendingChunks.push(bytes);
    this.pump();
  }

  finish() {
    this.isFinished = true;
    this.pump();
  }

  private pump() {
    if (!this.buffer || this.buffer.updating || this.source.readyState !== 'open') return;
    const bytes = this.pendingChunks.shift();
    if (bytes) this.buffer.appendBuffer(bytes);
    else if (this.isFinished) this.source.endOfStream();
  }
}

/** Speech that plays when all of it has arrived, for browsers that can't play MP3 in parts. */
class CompleteSpeech extends ElementSound {
  private readonly chunks: Uint8Array<ArrayBuffer>[] = [];

  append(bytes: Uint8Array<ArrayBuffer>) {
    this.chunks.push(bytes);
  }

  finish() {
    this.load(URL.createObjectURL(new Blob(this.chunks, { type: SPEECH_TYPE })));
  }
}

class BrowserOutput implements SoundOutput {
  private readonly audio = new Audio();
  private context: AudioContext | undefined;

  constructor(private readonly commands: SystemCommands) {
    const { mediaSession } = navigator;
    mediaSession.setActionHandler('play', () => commands.resume());
    mediaSession.setActionHandler('pause', () => commands.pause());
    mediaSession.setActionHandler('seekto', ({ seekTime }) => commands.seekTo(seekTime ?? 0));
  }

  openFile(url: string, callbacks: SoundCallbacks) {
    return new ElementSound(this.audio, callbacks, url);
  }

  openSpeech(callbacks: SoundCallbacks) {
    // Firefox accepts no MP3 in a `MediaSource`, and iPhones have none.
    const canPlayParts = window.MediaSource?.isTypeSupported(SPEECH_TYPE);
    return new (canPlayParts ? ElementSpeech : CompleteSpeech)(this.audio, callbacks);
  }

  playPageFlip() {
    const context = (this.context ??= new AudioContext());
    const samples = createPageFlip(context.sampleRate);
    const buffer = context.createBuffer(1, samples.length, context.sampleRate);
    buffer.copyToChannel(samples, 0);
    const source = new AudioBufferSourceNode(context, { buffer });
    source.connect(context.destination);
    source.start();
  }

  /** Browsers can't tell whether headphones are connected. */
  allowSpeaker() {}

  showNowPlaying(track: NowPlaying | null) {
    const { mediaSession } = navigator;
    mediaSession.playbackState = !track ? 'none' : track.isPlaying ? 'playing' : 'paused';
    const skipBack = track?.hasPrevious ? () => this.commands.skipToPrevious() : null;
    const skipOn = track?.hasNext ? () => this.commands.skipToNext() : null;
    mediaSession.setActionHandler('previoustrack', skipBack);
    mediaSession.setActionHandler('nexttrack', skipOn);
    if (!track) {
      mediaSession.metadata = null;
      return mediaSession.setPositionState();
    }
    const { title, artist, artwork, position, duration, rate } = track;
    const shownMetadata = mediaSession.metadata;
    if (shownMetadata?.title !== title || shownMetadata.artist !== (artist ?? '')) {
      const pictures = artwork ? [{ src: artwork }] : [];
      mediaSession.metadata = new MediaMetadata({ title, artist, artwork: pictures });
    }
    if (position <= duration)
      mediaSession.setPositionState({ position, duration, playbackRate: rate });
  }
}

export const AudioPlayer: AudioPlayerModule = new QueuePlayer(
  (commands) => new BrowserOutput(commands),
);
