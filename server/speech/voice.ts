import { join } from 'node:path';
import { Worker } from 'node:worker_threads';

export const SAMPLE_RATE = 22050;
/** The MP3 files have a constant bitrate of 48 kbit/s. */
const BYTES_PER_MILLISECOND = 6;
/** Approximate milliseconds per character. */
const CHINESE_CHARACTER_TIME = 205;
const LATIN_LETTER_TIME = 48;

export interface Speech {
  mp3: Uint8Array<ArrayBuffer>;
  milliseconds: number;
}

interface WorkerResponse {
  id: number;
  mp3?: Uint8Array<ArrayBuffer>;
  error?: string;
}

const isChinese = (text: string) => /\p{Script=Han}/u.test(text);

let worker: Worker | undefined;
const pendingJobs = new Map<
  number,
  { resolve: (mp3: Uint8Array<ArrayBuffer>) => void; reject: (error: Error) => void }
>();
const speechCache = new Map<string, Promise<Speech>>();

/** Speech synthesis would block the server, so it runs in a worker. */
function startWorker(): Worker {
  const started = new Worker(join(__dirname, 'voice-worker.mjs'));
  started.on('message', ({ id, mp3, error }: WorkerResponse) => {
    const job = pendingJobs.get(id);
    pendingJobs.delete(id);
    // An idle worker must not keep the process alive.
    if (pendingJobs.size === 0) started.unref();
    if (mp3) job?.resolve(mp3);
    else job?.reject(new Error(error));
  });
  started.on('error', (error) => {
    worker = undefined;
    pendingJobs.forEach(({ reject }) => reject(error));
    pendingJobs.clear();
  });
  return started;
}

let lastId = 0;

async function synthesize(text: string): Promise<Speech> {
  const speechWorker = (worker ??= startWorker());
  const mp3 = await new Promise<Uint8Array<ArrayBuffer>>((resolve, reject) => {
    const id = ++lastId;
    pendingJobs.set(id, { resolve, reject });
    speechWorker.ref();
    speechWorker.postMessage({ id, text, voice: isChinese(text) ? 'cmn' : 'en-us' });
  });
  return { mp3, milliseconds: mp3.length / BYTES_PER_MILLISECOND };
}

/** Converts a text to speech, in Mandarin or English depending on its characters. Cached. */
export function textToSpeech(text: string): Promise<Speech> {
  const spoken = speechCache.get(text) ?? synthesize(text);
  speechCache.set(text, spoken);
  spoken.catch(() => speechCache.delete(text));
  return spoken;
}

/** The estimated duration in milliseconds. */
export const estimateDuration = (text: string) =>
  Math.round(text.length * (isChinese(text) ? CHINESE_CHARACTER_TIME : LATIN_LETTER_TIME));
