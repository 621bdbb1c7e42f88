import { Mp3Frames } from './mp3-frames';
import type { SoundEvents, Speech } from './sound-output';

/** Decoded this far ahead of what is heard, in seconds. */
const AHEAD = 60;
/** Seconds in one buffer: few at first, so that it begins at once. */
const FIRST = 2;
const EACH = 10;
/** A frame needs what the decoder remembers of the sound of those before it. */
const OVERLAP = 10;

export interface LineEvents {
  /** Seconds of sound that have been heard since the line was opened. */
  onPosition: (seconds: number) => void;
  onBufferEnded: () => void;
}

/** Buffers that are heard one after the other without a gap. */
export interface Line<Buffer> {
  enqueue(buffer: Buffer): void;
  setRate(rate: number): void;
  close(): void;
}

export interface AudioDevice<Buffer> {
  /** Decodes MP3 frames and gives the last `samples` of what they hold. */
  decode(mp3: Uint8Array<ArrayBuffer>, samples: number): Promise<Buffer>;
  /** A new line sounds at once. */
  openLine(sampleRate: number, events: LineEvents): Line<Buffer>;
}

/** A track of MP3 data that is decoded while it plays. Everything is set going by events, no timers. */
export class FrameSound<Buffer> implements Speech {
  private readonly frames = new Mp3Frames();
  private isWanted = false;
  private isFinished = false;
  private isDecoding = false;
  private breakOff: string | undefined;
  /** Seconds. Where there is no line, the next one begins there. */
  private position = 0;
  private rate = 1;
  private line: Line<Buffer> | null = null;
  /** Buffers in the line that haven't been heard to their end. */
  private queued = 0;
  /** The frame to be decoded next. */
  private next = 0;
  /** Rises with each seek and pause, after which what is being decoded is of no use. */
  private turn = 0;

  constructor(
    private readonly device: Promise<AudioDevice<Buffer>>,
    private readonly events: SoundEvents,
  ) {}

  append(bytes: Uint8Array<ArrayBuffer>) {
    this.frames.append(bytes);
    this.goOn();
  }

  /** With a reason, the data has broken off, which is told when all that came has been heard. */
  finish(breakOff?: string) {
    this.isFinished = true;
    this.breakOff = breakOff;
    this.goOn();
  }

  play() {
    this.isWanted = true;
    if (!this.isFinished && !this.hasCome(this.position)) this.events.onState('preparing');
    this.goOn();
  }

  /** Closes the line, since the device keeps no idle output. The next one begins at the position. */
  pause() {
    this.turn += 1;
    this.isWanted = false;
    this.closeLine();
  }

  seekTo(seconds: number) {
    this.turn += 1;
    this.closeLine();
    this.position = seconds;
    this.tellProgress();
    if (this.isWanted) this.events.onState(this.hasCome(seconds) ? 'seeking' : 'seek-pending');
    this.goOn();
  }

  setRate(rate: number) {
    this.rate = rate;
    this.line?.setRate(rate);
  }

  close() {
    this.pause();
  }

  private closeLine() {
    this.line?.close();
    this.line = null;
    this.queued = 0;
  }

  private hasCome(seconds: number): boolean {
    return seconds < this.frames.count * this.frames.frameSeconds;
  }

  private tellProgress() {
    const { count, frameSeconds } = this.frames;
    const isWhole = this.isFinished && this.breakOff === undefined;
    this.events.onProgress(this.position, isWhole ? count * frameSeconds : 0);
  }

  private goOn() {
    if (!this.isWanted || this.isDecoding) return;
    const { count, frameSeconds } = this.frames;
    if (!this.line) this.next = frameSeconds && Math.round(this.position / frameSeconds);
    if (this.next >= count) {
      if (this.isFinished && this.queued === 0) this.end();
      return;
    }
    if (this.line && this.next * frameSeconds > this.position + AHEAD) return;
    const most = Math.ceil((this.line ? EACH : FIRST) / frameSeconds);
    void this.decode(this.next, Math.min(count, this.next + most));
  }

  private async decode(from: number, to: number) {
    const { turn, frames } = this;
    this.isDecoding = true;
    try {
      const device = await this.device;
      const data = frames.join(frames.firstNeededBy(from - OVERLAP), to);
      const buffer = await device.decode(data, (to - from) * frames.samples);
      if (turn === this.turn) {
        const isNew = !this.line;
        this.line ??= this.openLine(device, from * frames.frameSeconds);
        this.line.enqueue(buffer);
        this.queued += 1;
        this.next = to;
        // Told last, because listeners set the speed at once.
        if (isNew) this.events.onState('playing');
      }
    } catch (error) {
      if (turn === this.turn) this.fail(String(error));
    }
    this.isDecoding = false;
    this.goOn();
  }

  private openLine(device: AudioDevice<Buffer>, start: number): Line<Buffer> {
    const ifOpen =
      <Facts extends unknown[]>(act: (...facts: Facts) => void) =>
      (...facts: Facts) => {
        if (this.line === line) act(...facts);
      };
    const line: Line<Buffer> = device.openLine(this.frames.sampleRate, {
      onPosition: ifOpen((seconds) => {
        this.position = start + seconds;
        this.tellProgress();
        this.goOn();
      }),
      onBufferEnded: ifOpen(() => this.hearBufferEnd()),
    });
    if (this.rate !== 1) line.setRate(this.rate);
    return line;
  }

  private hearBufferEnd() {
    this.queued -= 1;
    if (this.queued === 0) {
      // The next line knows its place exactly, as one that ran dry doesn't.
      this.closeLine();
      this.position = this.next * this.frames.frameSeconds;
      this.tellProgress();
      if (!this.isFinished) this.events.onState('preparing');
    }
    this.goOn();
  }

  private end() {
    this.isWanted = false;
    if (this.breakOff !== undefined) this.events.onFailed(this.breakOff);
    else if (this.frames.count === 0) this.events.onFailed('The audio holds nothing to play');
    else this.events.onEnded();
  }

  private fail(message: string) {
    this.close();
    this.events.onFailed(message);
  }
}
