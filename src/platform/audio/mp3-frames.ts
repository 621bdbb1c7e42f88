const HEADER_LENGTH = 4;
const ID3_HEADER_LENGTH = 10;
/** Indexed by the header's version bits: MPEG 2.5, reserved, MPEG 2 and MPEG 1. */
const SAMPLE_RATES = [[11025, 12000, 8000], [], [22050, 24000, 16000], [44100, 48000, 32000]];
/**
 * Bitrates of layer III in kbit/s, indexed by the header's bitrate bits. `LOW_BITRATES`
 * is for MPEG 2 and 2.5.
 */
const BITRATES = [0, 32, 40, 48, 56, 64, 80, 96, 112, 128, 160, 192, 224, 256, 320];
const LOW_BITRATES = [0, 8, 16, 24, 32, 40, 48, 56, 64, 80, 96, 112, 128, 144, 160];
const VERSION_1 = 3;
const MONO = 3;
const CHECKSUM_LENGTH = 2;
/**
 * The audio data of a frame may start up to this many bytes earlier, in the frames before it (the
 * MP3 "bit reservoir").
 */
const RESERVOIR_SIZE = 511;

interface Header {
  frameLength: number;
  sampleRate: number;
  samplesPerFrame: number;
  /** Position of the name "Xing" or "Info", which marks a frame that only describes the file. */
  infoNameOffset: number;
}

function readHeader(bytes: Uint8Array, at: number): Header | undefined {
  const [sync = 0, kind = 0, format = 0, mode = 0] = bytes.subarray(at, at + HEADER_LENGTH);
  const isLayer3 = sync === 0xff && (kind & 0xe6) === 0xe2;
  if (!isLayer3) return undefined;
  const version = (kind >> 3) & 3;
  const isVersion1 = version === VERSION_1;
  const sampleRate = SAMPLE_RATES[version]?.[(format >> 2) & 3];
  const kilobits = (isVersion1 ? BITRATES : LOW_BITRATES)[format >> 4];
  if (!sampleRate || !kilobits) return undefined;
  const samplesPerFrame = isVersion1 ? 1152 : 576;
  const padding = (format >> 1) & 1;
  const isMono = mode >> 6 === MONO;
  return {
    frameLength: Math.floor(((samplesPerFrame / 8) * kilobits * 1000) / sampleRate) + padding,
    sampleRate,
    samplesPerFrame,
    infoNameOffset: HEADER_LENGTH + (isVersion1 ? (isMono ? 17 : 32) : isMono ? 9 : 17),
  };
}

/**
 * The least audio data that a frame has, in bytes: its length without header, side information and
 * a possible checksum.
 */
function minAudioBytes(frame: Uint8Array = new Uint8Array()): number {
  return frame.length - (readHeader(frame, 0)?.infoNameOffset ?? 0) - CHECKSUM_LENGTH;
}

const isInfoFrame = (frame: Uint8Array, at: number) =>
  ['Xing', 'Info'].includes(String.fromCharCode(...frame.subarray(at, at + 4)));

/** Length in bytes of the ID3 tag at this position, or 0 if there is none. */
function tagLength(bytes: Uint8Array, at: number): number {
  if (String.fromCharCode(...bytes.subarray(at, at + 3)) !== 'ID3') return 0;
  const size = bytes.subarray(at + 6, at + ID3_HEADER_LENGTH);
  return ID3_HEADER_LENGTH + size.reduce((sum, part) => sum * 128 + (part & 127), 0);
}

function concatBytes(parts: Uint8Array[]): Uint8Array<ArrayBuffer> {
  const bytes = new Uint8Array(parts.reduce((length, part) => length + part.length, 0));
  let end = 0;
  for (const part of parts) {
    bytes.set(part, end);
    end += part.length;
  }
  return bytes;
}

/** Splits incoming MP3 data into frames, the smallest parts that can be decoded. */
export class Mp3Frames {
  sampleRate = 0;
  samplesPerFrame = 0;
  private readonly frames: Uint8Array[] = [];
  private unparsedBytes = new Uint8Array(0);
  /** Remaining bytes of an ID3 tag, to be skipped in the data that follows. */
  private bytesToSkip = 0;

  get count(): number {
    return this.frames.length;
  }

  get frameSeconds(): number {
    return this.sampleRate && this.samplesPerFrame / this.sampleRate;
  }

  /**
   * Other data can look like a frame header. So the first header must be followed by another one or
   * an ID3 tag, if that part has arrived. Later headers must have the same sample rate.
   */
  private headerAt(bytes: Uint8Array, at: number): Header | undefined {
    const header = readHeader(bytes, at);
    if (!header) return undefined;
    const after = at + header.frameLength;
    const isLast = after + ID3_HEADER_LENGTH > bytes.length;
    const isValid = this.sampleRate
      ? header.sampleRate === this.sampleRate
      : isLast || readHeader(bytes, after) || tagLength(bytes, after) > 0;
    return isValid ? header : undefined;
  }

  append(more: Uint8Array) {
    const bytes = concatBytes([this.unparsedBytes, more]);
    let at = Math.min(this.bytesToSkip, bytes.length);
    this.bytesToSkip -= at;
    while (at + ID3_HEADER_LENGTH <= bytes.length) {
      const tag = tagLength(bytes, at);
      if (tag > 0) {
        this.bytesToSkip = Math.max(0, at + tag - bytes.length);
        at = Math.min(at + tag, bytes.length);
        continue;
      }
      const header = this.headerAt(bytes, at);
      if (!header) {
        at += 1;
        continue;
      }
      if (at + header.frameLength > bytes.length) break;
      const frame = bytes.subarray(at, at + header.frameLength);
      at += header.frameLength;
      if (isInfoFrame(frame, header.infoNameOffset)) continue;
      this.sampleRate = header.sampleRate;
      this.samplesPerFrame = header.samplesPerFrame;
      this.frames.push(frame);
    }
    this.unparsedBytes = bytes.slice(at);
  }

  /**
   * Index of the first frame that may contain audio data of this one. Frames of silence are small,
   * so it can be many frames back.
   */
  firstFrameFor(frame: number): number {
    let first = Math.max(0, frame);
    for (let bytes = 0; first > 0 && bytes < RESERVOIR_SIZE; first--) {
      bytes += minAudioBytes(this.frames[first - 1]);
    }
    return first;
  }

  /** The data of the frames from `from` up to, but not including, `to`. */
  join(from: number, to: number): Uint8Array<ArrayBuffer> {
    return concatBytes(this.frames.slice(from, to));
  }
}
