/*
 * Turns the text of each message into an MP3 and posts it back with the message's id, by which the
 * sender finds the waiting job. The speech engine produces samples, which are scaled and then
 * encoded. Speaker and encoder are shared by the jobs, but each job runs synchronously to its end,
 * so two can't mix.
 */
import { Buffer } from 'node:buffer';
import { parentPort } from 'node:worker_threads';

import espeak from '@echogarden/espeak-ng-emscripten';
import { createMp3Encoder } from 'wasm-media-encoders';

const SAMPLE_RATE = 22050;
/**
 * Durations in voice.ts depend on this rate: 48 kbit/s are 6 bytes per millisecond.
 */
const KILOBITS = 48;

const [{ eSpeakNGWorker: Speaker }, encoder] = await Promise.all([espeak(), createMp3Encoder()]);
const speaker = new Speaker();
speaker.set_rate(200);

/** Returns samples from -1 to 1. */
function synthesize(text, voice) {
  speaker.set_voice(voice);
  const parts = [];
  speaker.synthesize(text, (samples) => {
    parts.push(samples);
    // `true` would stop the synthesis.
    return false;
  });
  const speech = new Float32Array(parts.reduce((length, part) => length + part.length, 0));
  let end = 0;
  for (const part of parts) {
    // Scales 16-bit samples: 16384 becomes 0.5 and -32768 becomes -1.
    for (const sample of part) speech[end++] = sample / 32768;
  }
  return speech;
}

function encode(speech) {
  encoder.configure({ channels: 1, sampleRate: SAMPLE_RATE, bitrate: KILOBITS });
  // wasm-media-encoders returns a view of its own memory, which the next call overwrites.
  const frames = encoder.encode([speech]).slice();
  return Buffer.concat([frames, encoder.finalize()]);
}

parentPort.on('message', ({ id, text, voice }) => {
  try {
    // A small Buffer can lie in a shared pool, so the bytes are copied to a buffer of their own,
    // which the next line transfers and thereby detaches.
    const mp3 = new Uint8Array(encode(synthesize(text, voice)));
    parentPort.postMessage({ id, mp3 }, [mp3.buffer]);
  } catch (error) {
    parentPort.postMessage({ id, error: String(error) });
  }
});
