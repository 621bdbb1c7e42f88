import {
  AudioBuffer,
  AudioContext,
  AudioManager,
  decodeAudioData,
  PlaybackNotificationManager,
} from 'react-native-audio-api';

import type { AudioDevice, Line, LineEvents } from './frame-sound';
import { pageFlip } from './page-flip';
import type { NowPlaying, SystemCommands } from './sound-output';

/** Milliseconds between two reports of the position. */
const REPORT = 250;
/** Headphones, and other outputs that the listener can take away, as the library names them. */
const REMOVABLE = /^(Wired|Bluetooth)|\((11|12|22|23|26|27)\)/;

const warn = (error: unknown) => console.warn('[AudioPlayer]', error);

/** The phone's sound, its notification with the buttons, and what other apps ask of it. */
export class PhoneDevice implements AudioDevice<AudioBuffer> {
  private context: AudioContext | undefined;
  /** Of what was heard last. */
  private sampleRate = 0;
  private isRunning = false;
  private lastChange: Promise<unknown> = Promise.resolve();
  private shown: NowPlaying | null = null;
  private outputs: string[] = [];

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
  }

  async decode(mp3: Uint8Array<ArrayBuffer>, samples: number): Promise<AudioBuffer> {
    const whole = await decodeAudioData(mp3.buffer);
    // The library reads the data on a thread of its own, and nothing there keeps it from being freed.
    if (mp3.length === 0) throw new Error('There is nothing to decode');
    const { length, numberOfChannels, sampleRate } = whole;
    if (length <= samples) return whole;
    const buffer = new AudioBuffer({ length: samples, numberOfChannels, sampleRate });
    for (let channel = 0; channel < numberOfChannels; channel++) {
      // The library takes all that lies behind an array, not only the part that the array shows.
      buffer.copyToChannel(whole.getChannelData(channel).slice(length - samples), channel);
    }
    return buffer;
  }

  openLine(sampleRate: number, events: LineEvents): Line<AudioBuffer> {
    const context = this.contextFor(sampleRate);
    const node = context.createBufferQueueSource({ pitchCorrection: true });
    node.connect(context.destination);
    node.onPositionChangedInterval = REPORT;
    node.onPositionChanged = ({ value }) => {
      events.onPosition(value);
      void this.noticeUnplugging();
    };
    node.onBufferEnded = () => events.onBufferEnded();
    let isStarted = false;
    return {
      enqueue(buffer) {
        node.enqueueBuffer(buffer);
        // Without an offset the library refuses its own default.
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
        // Only a node that has stopped is ever freed, and one that holds nothing doesn't stop.
        node.enqueueBuffer(new AudioBuffer({ length: 1, numberOfChannels: 1, sampleRate }));
        node.stop();
      },
    };
  }

  flipPage() {
    if (!this.sampleRate) return;
    const context = this.contextFor(this.sampleRate);
    const samples = pageFlip(context.sampleRate);
    const buffer = context.createBuffer(1, samples.length, context.sampleRate);
    buffer.copyToChannel(samples, 0);
    const node = context.createBufferSource();
    node.buffer = buffer;
    node.connect(context.destination);
    node.start();
  }

  showNowPlaying(track: NowPlaying | null) {
    const before = this.shown;
    this.shown = track;
    this.run(track?.isPlaying ?? false);
    if (!track) {
      if (before) this.change(() => PlaybackNotificationManager.hide());
      return AudioManager.observeAudioInterruptions(false);
    }
    const { title, artist = '', artwork, isPlaying, position, duration, rate } = track;
    const enable = (control: 'nextTrack' | 'previousTrack', is: boolean, was?: boolean) => {
      if (is !== was) this.change(() => PlaybackNotificationManager.enableControl(control, is));
    };
    this.change(() =>
      PlaybackNotificationManager.show({
        title,
        artist,
        duration,
        elapsedTime: position,
        speed: rate,
        state: isPlaying ? 'playing' : 'paused',
        // It is loaded anew each time, and the last one stays until another comes.
        ...(artwork !== before?.artwork && { artwork: artwork ?? { uri: 'splashscreen_logo' } }),
      }),
    );
    if (!before) {
      for (const control of ['play', 'pause', 'seekTo'] as const) {
        this.change(() => PlaybackNotificationManager.enableControl(control, true));
      }
    }
    enable('previousTrack', track.hasPrevious, before?.hasPrevious);
    enable('nextTrack', track.hasNext, before?.hasNext);
  }

  /** A context has one sample rate, and what is decoded at another would be out of tune. */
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
   * No context is left to rest. Android takes such an output away when headphones come or go; the
   * library then starts another by itself, or can never go on.
   */
  private run(isRunning: boolean) {
    if (!isRunning) this.closeContext();
    if (isRunning === this.isRunning) return;
    this.isRunning = isRunning;
    this.outputs = [];
    // Another app that began to play has taken the sound for itself.
    if (isRunning) AudioManager.observeAudioInterruptions(true);
  }

  /** The library carries out its calls side by side: these must keep their order. */
  private change(act: () => Promise<unknown>) {
    this.lastChange = this.lastChange.then(act).catch(warn);
  }

  /** The library doesn't tell of it, and nobody wants to hear the rest from the speaker. */
  private async noticeUnplugging() {
    const { availableOutputs } = await AudioManager.getDevicesInfo();
    const outputs = availableOutputs
      .filter(({ category }) => REMOVABLE.test(category))
      .map(({ id }) => String(id));
    const isUnplugged = this.outputs.some((id) => !outputs.includes(id));
    this.outputs = outputs;
    if (isUnplugged) this.commands.pause();
  }
}
