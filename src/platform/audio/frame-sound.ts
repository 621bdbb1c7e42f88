import { Mp3Frames } from './mp3-frames';
import type { SoundCallbacks, Speech } from './sound-output';

/** How far ahead of playback to decode, in seconds. */
const DECODE_AHEAD = 60;
/** Length of a buffer in seconds. The first buffer is short, so that playback starts quickly. */
const FIRST_BUFFER = 2;
const LATER_BUFFER = 10;
/**
 * Minimum number of extra frames to decode before each buffer: the sound of an MP3 frame also
 * depends on the frames before it.
 */
const OVERLAP = 10;

export interface AudioOutputCallbacks {
  /** Seconds of audio played since the output was opened. */
  onPosition: (seconds: number) => void;
  onBufferEnded: () => void;
}

/** Plays buffers one after another without gaps. */
export interface AudioOutput<Buffer> {
  enqueue(buffer: Buffer): void;
  setRate(rate: number): void;
  close(): void;
}

export interface AudioDevice<Buffer> {
  /** Decodes MP3 frames and returns only the last `sampleCount` samples. */
  decode(mp3: Uint8Array<ArrayBuffer>, sampleCount: number): Promise<Buffer>;
  /**
   * Called before an output opens. Pauses the player if headphones were unplugged since the last one.
   */
  pauseIfUnplugged(): Promise<void>;
  /** The output starts to play with its first buffer. */
  openOutput(sampleRate: number, callbacks: AudioOutputCallbacks): AudioOutput<Buffer>;
}

/**
 * Plays MP3 data and decodes it during playback. This is driven by audio events, not by timers,
 * which phones stop in the background.
 */
export class FrameSound<Buffer> implements Speech {
  private readonly frames = new Mp3Frames();
  private shouldPlay = false;
  private isFinished = false;
  private isDecoding = false;
  private streamError: string | undefined;
  /** In seconds. The next output starts here. */
  private position = 0;
  private rate = 1;
  private output: AudioOutput<Buffer> | null = null;
  /** Number of buffers in the output that haven't played to their end. */
  private queuedBuffers = 0;
  /** Index of the next frame to decode. */
  private nextFrame = 0;
  /**
   * Incremented on every seek and pause, so that a buffer which is still being decoded is dropped.
   */
  private generation = 0;

  constructor(
    private readonly device: Promise<AudioDevice<Buffer>>,
    private readonly callbacks: SoundCallbacks,
  ) {}

  append(bytes: Uint8Array<ArrayBuffer>) {
    this.frames.append(bytes);
    this.decodeNext();
  }

  /**
   * Marks the end of the data. If the data is incomplete, `streamError` is the error message. It is
   * reported when the received part has played.
   */
  finish(streamError?: string) {
    this.isFinished = true;
    this.streamError = streamError;
    this.decodeNext();
  }

  play() {
    this.shouldPlay = true;
    if (!this.isFinished && !this.isLoaded(this.position)) this.callbacks.onState('preparing');
    this.decodeNext();
  }

  /**
   * Closes the output, because Android can disconnect an idle one. `play` opens a new one at
   * `position`.
   */
  pause() {
    this.generation += 1;
    this.shouldPlay = false;
    this.closeOutput();
  }

  seekTo(seconds: number) {
    this.generation += 1;
    this.closeOutput();
    this.position = seconds;
    this.reportProgress();
    if (this.shouldPlay)
      this.callbacks.onState(this.isLoaded(seconds) ? 'seeking' : 'seek-pending');
    this.decodeNext();
  }

  setRate(rate: number) {
    this.rate = rate;
    this.output?.setRate(rate);
  }

  close() {
    this.pause();
  }

  private closeOutput() {
    this.output?.close();
    this.output = null;
    this.queuedBuffers = 0;
  }

  private isLoaded(seconds: number): boolean {
    return seconds < this.frames.count * this.frames.frameSeconds;
  }

  private reportProgress() {
    const { count, frameSeconds } = this.frames;
    const isComplete = this.isFinished && this.streamError === undefined;
    this.callbacks.onProgress(this.position, isComplete ? count * frameSeconds : 0);
  }

  private decodeNext() {
    if (!this.shouldPlay || this.isDecoding) return;
    const { count, frameSeconds } = this.frames;
    if (!this.output) this.nextFrame = frameSeconds && Math.round(this.position / frameSeconds);
    if (this.nextFrame >= count) {
      if (this.isFinished && this.queuedBuffers === 0) this.end();
      return;
    }
    if (this.output && this.nextFrame * frameSeconds > this.position + DECODE_AHEAD) return;
    const maxFrames = Math.ceil((this.output ? LATER_BUFFER : FIRST_BUFFER) / frameSeconds);
    void this.decode(this.nextFrame, Math.min(count, this.nextFrame + maxFrames));
  }

  private async decode(from: number, to: number) {
    const { generation, frames } = this;
    this.isDecoding = true;
    try {
      const device = await this.device;
      const data = frames.join(frames.firstFrameFor(from - OVERLAP), to);
      const buffer = await device.decode(data, (to - from) * frames.samplesPerFrame);
      if (!this.output) await device.pauseIfUnplugged();
      if (generation === this.generation) {
        const isNew = !this.output;
        this.output ??= this.openOutput(device, from * frames.frameSeconds);
        this.output.enqueue(buffer);
        this.queuedBuffers += 1;
        this.nextFrame = to;
        // Notify last, because listeners call `setRate` at once.
        if (isNew) this.callbacks.onState('playing');
      }
    } catch (error) {
      if (generation === this.generation) this.fail(String(error));
    }
    this.isDecoding = false;
    this.decodeNext();
  }

  private openOutput(device: AudioDevice<Buffer>, start: number): AudioOutput<Buffer> {
    // Ignore the events of an output that has been closed.
    const ifOpen =
      <Args extends unknown[]>(act: (...args: Args) => void) =>
      (...args: Args) => {
        if (this.output === output) act(...args);
      };
    const output: AudioOutput<Buffer> = device.openOutput(this.frames.sampleRate, {
      onPosition: ifOpen((seconds) => {
        this.position = start + seconds;
        this.reportProgress();
        this.decodeNext();
      }),
      onBufferEnded: ifOpen(() => this.handleBufferEnd()),
    });
    if (this.rate !== 1) output.setRate(this.rate);
    return output;
  }

  private handleBufferEnd() {
    this.queuedBuffers -= 1;
    if (this.queuedBuffers === 0) {
      // Continue in a new output, because the position of one that ran out of buffers isn't exact.
      this.closeOutput();
      this.position = this.nextFrame * this.frames.frameSeconds;
      this.reportProgress();
      if (!this.isFinished) this.callbacks.onState('preparing');
    }
    this.decodeNext();
  }

  private end() {
    this.shouldPlay = false;
    if (this.streamError !== undefined) this.callbacks.onFailed(this.streamError);
    else if (this.frames.count === 0) this.callbacks.onFailed('The audio holds nothing to play');
    else this.callbacks.onEnded();
  }

  private fail(message: string) {
    this.close();
    this.callbacks.onFailed(message);
  }
}
