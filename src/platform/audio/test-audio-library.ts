/** A mock of react-native-audio-api. Queued audio only plays when a test calls `hear`. */

type Listener = (event: object) => void;

export class AudioBuffer {
  readonly length: number;
  readonly numberOfChannels: number;
  readonly sampleRate: number;

  constructor(options: { length: number; numberOfChannels: number; sampleRate: number }) {
    this.length = options.length;
    this.numberOfChannels = options.numberOfChannels;
    this.sampleRate = options.sampleRate;
  }

  getChannelData() {
    return new Float32Array(this.length);
  }

  /**
   * Like the real library, ignores the bounds of a subarray: the whole buffer behind it has to fit.
   */
  copyToChannel(samples: Float32Array) {
    if (samples.buffer.byteLength / 4 > this.length) throw new Error('Written beyond the buffer');
  }
}

class Source {
  readonly playbackRate = { value: 1 };
  onPositionChanged: ((event: { value: number }) => void) | null = null;
  onBufferEnded: (() => void) | null = null;
  buffers: AudioBuffer[] = [];
  isStarted = false;
  isStopped = false;
  /** Seconds played of the buffers that have ended, and of the current buffer. */
  private finishedSeconds = 0;
  private currentSeconds = 0;

  constructor(readonly context: AudioContext) {}

  connect() {}

  enqueueBuffer(buffer: AudioBuffer) {
    this.buffers.push(buffer);
  }

  clearBuffers() {
    this.buffers = [];
  }

  start() {
    this.isStarted = true;
    this.context.run();
  }

  stop() {
    this.isStopped = true;
  }

  advance(seconds: number) {
    this.currentSeconds += seconds * this.playbackRate.value;
    for (let first = this.buffers[0]; first; first = this.buffers[0]) {
      const length = first.length / first.sampleRate;
      if (this.currentSeconds < length) break;
      this.currentSeconds -= length;
      this.finishedSeconds += length;
      this.buffers.shift();
      this.onBufferEnded?.();
    }
    if (this.buffers.length > 0)
      this.onPositionChanged?.({ value: this.finishedSeconds + this.currentSeconds });
  }
}

export const phone = {
  contexts: [] as AudioContext[],
  /** All queue nodes that were created, the newest last. */
  sources: [] as Source[],
  /** The current media notification, and the buttons that are enabled. */
  notification: null as Record<string, unknown> | null,
  controls: new Set<string>(),
  outputs: [] as { id: string; category: string }[],
  listeners: new Map<string, Listener>(),
  /** Number of sounds played outside a queue, such as the page flip. */
  singleSounds: 0,
};

export class AudioContext {
  readonly destination = {};
  readonly sampleRate: number;
  state: 'suspended' | 'running' | 'closed' = 'suspended';
  hasOutput = true;

  constructor({ sampleRate }: { sampleRate: number }) {
    this.sampleRate = sampleRate;
    phone.contexts.push(this);
  }

  createBufferQueueSource() {
    const source = new Source(this);
    phone.sources.push(source);
    return source;
  }

  createBuffer(numberOfChannels: number, length: number, sampleRate: number) {
    return new AudioBuffer({ numberOfChannels, length, sampleRate });
  }

  createBufferSource = () => ({
    connect() {},
    start: () => void (this.run() && phone.singleSounds++),
  });

  /** Starts the context if possible, and returns whether it is running. */
  run(): boolean {
    if (this.state !== 'closed' && this.hasOutput) this.state = 'running';
    return this.state === 'running';
  }

  async resume() {
    if (!this.run()) throw new Error('Failed to resume audio context.');
  }

  suspend = async () => void (this.state = 'suspended');

  close = async () => void (this.state = 'closed');
}

const FRAME = { bytes: 156, samples: 576, sampleRate: 22050 };

/** MP3 data with this number of frames. A second of speech has about 38. */
export function mp3(frames: number): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(frames * FRAME.bytes);
  for (let frame = 0; frame < frames; frame++) {
    bytes.set([0xff, 0xf3, 0x60, 0xc0], frame * FRAME.bytes);
  }
  return bytes;
}

export async function decodeAudioData(data: ArrayBuffer) {
  const length = (data.byteLength / FRAME.bytes) * FRAME.samples;
  if (!Number.isInteger(length)) throw new Error('Cut inside a frame');
  return new AudioBuffer({ length, numberOfChannels: 1, sampleRate: FRAME.sampleRate });
}

export const PlaybackNotificationManager = {
  show: async (options: object) =>
    void (phone.notification = { ...phone.notification, ...options }),
  hide: async () => void (phone.notification = null),
  enableControl: async (control: string, isEnabled: boolean) =>
    void (isEnabled ? phone.controls.add(control) : phone.controls.delete(control)),
  addEventListener: (name: string, listener: Listener) => void phone.listeners.set(name, listener),
};

export const AudioManager = {
  observeAudioInterruptions() {},
  addSystemEventListener: PlaybackNotificationManager.addEventListener,
  getDevicesInfo: async () => ({ availableOutputs: phone.outputs }),
};

/** Lets pending promise callbacks run, but no timers. */
export async function flushPromises() {
  for (let turn = 0; turn < 30; turn++) await Promise.resolve();
}

/** Plays audio for this long. */
export async function hear(seconds: number) {
  await flushPromises();
  for (let step = 0; step < seconds * 4; step++) {
    phone.sources
      .filter(({ context, isStarted, isStopped }) => {
        return context.state === 'running' && isStarted && !isStopped;
      })
      .forEach((source) => source.advance(0.25));
    await flushPromises();
  }
}

/**
 * Simulates that headphones are plugged or unplugged, when Android disconnects every idle
 * output. If the library is notified of that, it opens and starts a new output, otherwise
 * it keeps the dead one.
 */
export function disconnectIdleOutputs({ isNotified }: { isNotified: boolean }) {
  for (const context of phone.contexts.filter(({ state }) => state === 'suspended')) {
    if (isNotified) context.run();
    else context.hasOutput = false;
  }
}

/** Sends an event of the system or of a button in the notification. */
export async function emitSystemEvent(name: string, event: object = {}) {
  phone.listeners.get(name)?.(event);
  await flushPromises();
}
