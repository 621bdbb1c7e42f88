import type { Context } from 'hono';

export const SECONDS_OF_AUDIO = 60;
const RATE = 8000;
const HEADER = 44;
const NOTES = [262, 330, 392, 523, 440, 392, 330, 294];

let file: Uint8Array<ArrayBuffer> | undefined;

/** A calm tune as a WAV file of one byte a sample: it stands in for speech. */
function makeFile(): Uint8Array<ArrayBuffer> {
  const length = SECONDS_OF_AUDIO * RATE;
  const bytes = new Uint8Array(HEADER + length);
  const view = new DataView(bytes.buffer);
  const text = (at: number, value: string) =>
    [...value].forEach((letter, i) => view.setUint8(at + i, letter.charCodeAt(0)));
  text(0, 'RIFF');
  view.setUint32(4, HEADER - 8 + length, true);
  text(8, 'WAVEfmt ');
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true);
  view.setUint16(22, 1, true);
  view.setUint32(24, RATE, true);
  view.setUint32(28, RATE, true);
  view.setUint16(32, 1, true);
  view.setUint16(34, 8, true);
  text(36, 'data');
  view.setUint32(40, length, true);
  for (let i = 0; i < length; i++) {
    const time = i / RATE;
    const note = NOTES[Math.floor(time * 2) % NOTES.length] ?? 0;
    const fade = Math.exp(-4 * (time % 0.5));
    bytes[HEADER + i] = 128 + Math.sin(2 * Math.PI * note * time) * 40 * fade;
  }
  return bytes;
}

/** Answers with the tune, or the part of it that a player asks for when it seeks. */
export function audioFile(c: Context) {
  const bytes = (file ??= makeFile());
  const headers = { 'Content-Type': 'audio/wav', 'Accept-Ranges': 'bytes' };
  const [, from, to] = /^bytes=(\d+)-(\d*)$/.exec(c.req.header('Range') ?? '') ?? [];
  if (!from) return c.body(bytes, 200, headers);
  const last = Math.min(to ? Number(to) : Infinity, bytes.length - 1);
  const range = `bytes ${from}-${last}/${bytes.length}`;
  return c.body(bytes.slice(Number(from), last + 1), 206, { ...headers, 'Content-Range': range });
}
