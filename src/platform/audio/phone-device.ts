import {
  AudioBuffer,
  AudioContext,
  AudioManager,
  decodeAudioData,
  PlaybackNotificationManager,
} from 'react-native-audio-api';

import type { AudioDevice, AudioOutput, AudioOutputCallbacks } from './frame-sound';
import { createPageFlip } from './page-flip';
import type { NowPlaying, SystemCommands } from './sound-output';

/** Interval of the position events, in milliseconds. */
const POSITION_INTERVAL = 250;
/**
 * Categories that react-native-audio-api reports for headphones and other outputs that can be
 * unplugged. The numbers are Android's `AudioDeviceInfo` types, as in "Other (22)". "Bluetooth SCO"
 * isn't included: it only plays calls, and watches can have it.
 */
const REMOVABLE = /^(Wired|Bluetooth A2DP)|\((11|12|22|23|26|27)\)/;

const warn = (error: unknown) => console.warn('[AudioPlayer]', error);

/**
 * Binding to react-native-audio-api 0.13.6: audio output, the media notification and
 * interruptions by other apps.
 */
export class PhoneDevice implements AudioDevice<AudioBuffer> {
  private context: AudioContext | undefined;
  /** Sample rate of the last context, used again for the page flip. */
  private sampleRate = 0;
  private isRunning = false;
  private lastUpdate: Promise<unknown> = Promise.resolve();
  private shownTrack: NowPlaying | null = null;
  private removableOutputs: string[] = [];

  constructor(private readonly commands: SystemCommands) {
    const on = PlaybackNotificationManager.addEventListener.bind(PlaybackNotificationManager);
    on('playbackNotificationPlay', () => commands.resume());
    on('playbackNotificationPause', () => commands.pause());
    on('playbackNotificationStop', () => commands.pause());
    on('playbackNotificationNextTrack', () => commands.skipToNext());
    on('playbackNotificationPreviousTrack', () => commands.skipToPrevious());
    on('playbackNotificationSeekTo', ({ value }) => commands.seekTo(value));
    AudioManager.addSystemEventListener('interruption', ({ type, shouldResume }) => {
      if (type === 'began') commands.interrupt();
      else if (shouldResume) commands.endInterruption();
    });
    this.allowSpeaker();
  }

  async decode(mp3: Uint8Array<ArrayBuffer>, sampleCount: number): Promise<AudioBuffer> {
    const decoded = await decodeAudioData(mp3.buffer);
    // The library reads the data on another thread without keeping it alive. Using `mp3` after the
    // `await` keeps it from being garbage-collected.
    if (mp3.length === 0) throw new Error('There is nothing to decode');
    const { length, numberOfChannels, sampleRate } = decoded;
    if (length <= sampleCount) return decoded;
    const buffer = new AudioBuffer({ length: sampleCount, numberOfChannels, sampleRate });
    for (let channel = 0; channel < numberOfChannels; channel++) {
      // `copyToChannel` ignores the bounds of a subarray and copies its whole
      // buffer. So use `slice`.
      buffer.copyToChannel(decoded.getChannelData(channel).slice(length - sampleCount), channel);
    }
    return buffer;
  }

  allowSpeaker() {
    this.removableOutputs = [];
    // Remembers the connected headphones now, since the audio may arrive much later.
    void this.pauseIfUnplugged();
  }

  openOutput(sampleRate: number, callbacks: AudioOutputCallbacks): AudioOutput<AudioBuffer> {
    const context = this.contextFor(sampleRate);
    const node = context.createBufferQueueSource({ pitchCorrection: true });
    node.connect(context.destination);
    node.onPositionChangedInterval = POSITION_INTERVAL;
    node.onPositionChanged = ({ value }) => {
      callbacks.onPosition(value);
      void this.pauseIfUnplugged({ isPlaying: true });
    };
    node.onBufferEnded = () => callbacks.onBufferEnded();
    let isStarted = false;
    return {
      enqueue(buffer) {
        node.enqueueBuffer(buffer);
        // Pass the offset, because the library throws for its own default of -1.
        if (!isStarted) node.start(0, 0);
        isStarted = true;
      },
      setRate(rate) {
        node.playbackRate.value = rate;
      },
      close() {
        node.onPositionChanged = null;
        node.onBufferEnded = null;
        node.clearBuffers();
        // The library only frees nodes that have stopped, and a node without a buffer never stops.
        node.enqueueBuffer(new AudioBuffer({ length: 1, numberOfChannels: 1, sampleRate }));
        node.stop();
      },
    };
  }

  playPageFlip() {
    if (!this.sampleRate) return;
    const context = this.contextFor(this.sampleRate);
    const samples = createPageFlip(context.sampleRate);
    const buffer = context.createBuffer(1, samples.length, context.sampleRate);
    buffer.copyToChannel(samples, 0);
    const node = context.createBufferSource();
    node.buffer = buffer;
    node.connect(context.destination);
    node.start();
  }

  showNowPlaying(track: NowPlaying | null) {
    const before = this.shownTrack;
    this.shownTrack = track;
    this.setRunning(track?.isPlaying ?? false);
    if (!track) {
      if (before) this.queueUpdate(() => PlaybackNotificationManager.hide());
      return AudioManager.observeAudioInterruptions(false);
    }
    const { title, artist = '', artwork, isPlaying, position, duration, rate } = track;
    const enable = (
      control: 'nextTrack' | 'previousTrack',
      isEnabled: boolean,
      wasEnabled?: boolean,
    ) => {
      if (isEnabled !== wasEnabled)
        this.queueUpdate(() => PlaybackNotificationManager.enableControl(control, isEnabled));
    };
    this.queueUpdate(() =>
      PlaybackNotificationManager.show({
        title,
        artist,
        duration,
        elapsedTime: position,
        speed: rate,
        state: isPlaying ? 'playing' : 'paused',
        // Pass the artwork only if it has changed: the library loads it on each call. Without a new
        // one it keeps the last, so a track without artwork gets the splash screen's logo.
        ...(artwork !== before?.artwork && { artwork: artwork ?? { uri: 'splashscreen_logo' } }),
      }),
    );
    if (!before) {
      for (const control of ['play', 'pause', 'seekTo'] as const) {
        this.queueUpdate(() => PlaybackNotificationManager.enableControl(control, true));
      }
    }
    enable('previousTrack', track.hasPrevious, before?.hasPrevious);
    enable('nextTrack', track.hasNext, before?.hasNext);
  }

  /** A context has a fixed sample rate. Audio with another rate would play at the wrong pitch. */
  private contextFor(sampleRate: number): AudioContext {
    if (this.context?.sampleRate === sampleRate) return this.context;
    this.closeContext();
    this.sampleRate = sampleRate;
    this.context = new AudioContext({ sampleRate });
    return this.context;
  }

  private closeContext() {
    this.context?.close().catch(warn);
    this.context = undefined;
  }

  /**
   * Closes the context on pause instead of suspending it. Android disconnects idle
   * outputs when headphones are plugged or unplugged; the library then starts a new one
   * by itself, or can't resume.
   */
  private setRunning(isRunning: boolean) {
    if (!isRunning) this.closeContext();
    if (isRunning === this.isRunning) return;
    this.isRunning = isRunning;
    // Request the audio focus again, because another app may have taken it during the pause.
    if (isRunning) AudioManager.observeAudioInterruptions(true);
  }

  /** Queues the updates of the notification, because the library runs them concurrently on iOS. */
  private queueUpdate(act: () => Promise<unknown>) {
    this.lastUpdate = this.lastUpdate.then(act).catch(warn);
  }

  /**
   * Pauses when headphones are unplugged, so that the speaker doesn't play on. The library has no
   * event for that on Android. Before playback continues, other headphones are fine: they get a new
   * id when they reconnect, for example after a call.
   */
  async pauseIfUnplugged({ isPlaying = false } = {}) {
    const devices = await AudioManager.getDevicesInfo().catch(warn);
    if (!devices) return;
    const removableOutputs = devices.availableOutputs
      .filter(({ category }) => REMOVABLE.test(category))
      .map(({ id }) => String(id));
    const isMissing = this.removableOutputs.some((id) => !removableOutputs.includes(id));
    this.removableOutputs = removableOutputs;
    if (isMissing && (isPlaying || removableOutputs.length === 0)) this.commands.pause();
  }
}
