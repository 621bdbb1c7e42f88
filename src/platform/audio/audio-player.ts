import { fetch } from 'expo/fetch';

import { watchConnection } from '@/platform/connection-watch';

import type { AudioPlayerModule } from './audio-player-module';
import { FrameSound } from './frame-sound';
import type { PhoneDevice } from './phone-device';
import { QueuePlayer } from './queue-player';
import type { NowPlaying, SoundCallbacks, SoundOutput, SystemCommands } from './sound-output';

/** Created when the first track plays. Only then is react-native-audio-api loaded. */
class PhoneOutput implements SoundOutput {
  private readonly device: Promise<PhoneDevice>;

  constructor(commands: SystemCommands) {
    this.device = import('./phone-device').then(({ PhoneDevice }) => new PhoneDevice(commands));
  }

  openSpeech(callbacks: SoundCallbacks) {
    return new FrameSound(this.device, callbacks);
  }

  openFile(url: string, callbacks: SoundCallbacks) {
    return new FileSound(this.device, callbacks, url);
  }

  playPageFlip() {
    this.withDevice((device) => device.playPageFlip());
  }

  allowSpeaker() {
    this.withDevice((device) => device.allowSpeaker());
  }

  showNowPlaying(track: NowPlaying | null) {
    this.withDevice((device) => device.showNowPlaying(track));
  }

  /** Only logs errors. If the library can't be loaded, the current track reports the failure. */
  private withDevice(act: (device: PhoneDevice) => void) {
    this.device.then(act).catch((error) => console.warn('[AudioPlayer]', error));
  }
}

class FileSound<Buffer> extends FrameSound<Buffer> {
  private readonly connection = new AbortController();
  private readonly watch = watchConnection(() => this.connection.abort());

  constructor(
    device: ConstructorParameters<typeof FrameSound<Buffer>>[0],
    callbacks: SoundCallbacks,
    url: string,
  ) {
    super(device, callbacks);
    this.load(url)
      .then(
        () => this.finish(),
        (error) => this.finish(String(error)),
      )
      .finally(() => this.watch.stop());
  }

  close() {
    this.watch.stop();
    this.connection.abort();
    super.close();
  }

  private async load(url: string) {
    const { signal } = this.connection;
    const response = await fetch(url, { signal });
    if (!response.ok) throw new Error(`The audio’s server answered ${response.status}`);
    const reader = response.body?.getReader();
    for (;;) {
      const part = await reader?.read();
      // The download isn't complete after an abort, even if the stream ends without an error.
      if (signal.aborted) throw new Error('The connection to the audio’s server is lost');
      this.watch.restart();
      if (!part || part.done) return;
      this.append(part.value as Uint8Array<ArrayBuffer>);
    }
  }
}

export const AudioPlayer: AudioPlayerModule = new QueuePlayer(
  (commands) => new PhoneOutput(commands),
);
