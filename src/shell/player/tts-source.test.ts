import { ApiError, HttpError } from '@/services/http/errors';

import { usePlayerStore } from './player-store';
import { PrefetchedTts } from './prefetch';
import { mockAudioResponse, audioCalls, resetAudio, speechTrack, streams } from './test-audio';
import { TtsSource } from './tts-source';

jest.mock('@/platform/audio/audio-player', () => jest.requireActual('./test-audio'));
jest.mock('@/services/api/voice-stream', () => jest.requireActual('./test-audio'));

const META = {
  estimatedDuration: 3000,
  format: 'mp3',
  sampleRate: 24000,
  content: ['潮汐', '能量'],
};
const piece = (clipStart: number, clipEnd: number, content: string) => ({
  clipStart,
  clipEnd,
  content,
  audioBase64: 'AAAA',
});
const state = () => usePlayerStore.getState();
const lines = () => state().subtitles.map(({ clipStart, clipEnd }) => [clipStart, clipEnd]);
const operations = () => audioCalls.map(([operation]) => operation);
const settle = () => new Promise((resolve) => setTimeout(resolve, 0));
const stream = () => streams.at(-1)!;

beforeEach(() => {
  resetAudio();
  state().reset();
  state().setCurrentTrack(speechTrack('a'));
});

test('speech reaches the player in order, and all of it counts for the subtitle timings', async () => {
  // The audio player takes long to accept a chunk.
  let acceptChunk!: () => void;
  mockAudioResponse('enqueueAudioChunk', () => new Promise((resolve) => (acceptChunk = resolve)));
  const source = new TtsSource(speechTrack('a'));
  source.start();
  stream().onMetadata(META);
  stream().onAudioChunk(piece(0, 1000, '潮汐'));
  stream().onAudioChunk(piece(1000, 2000, '能量'));
  stream().onComplete();
  expect(operations()).toEqual([
    'prepareAudioStream',
    'enqueueAudioChunk',
    'enqueueAudioChunk',
    'finalizeAudioStream',
  ]);
  expect(audioCalls[0]![1]).toMatchObject({
    sessionId: source.sessionId,
    format: 'mp3',
    sampleRate: 24000,
    estimatedDurationMs: 3000,
  });
  await settle();
  acceptChunk();
  await settle();
  expect(lines()).toEqual([
    [0, 1],
    [1, 2],
  ]);
  expect(state()).toMatchObject({ duration: 3, ttsStreamReady: true });
});

test('an aborted session does not change the next track', async () => {
  let prepared!: () => void;
  mockAudioResponse('prepareAudioStream', () => new Promise((resolve) => (prepared = resolve)));
  const source = new TtsSource(speechTrack('a'));
  source.start();
  stream().onMetadata(META);
  source.abort();
  expect(stream().isAborted).toBe(true);
  state().setCurrentTrack(speechTrack('b'));
  prepared();
  await source.injectEvent({ type: 'chunk', chunk: piece(0, 1000, '潮汐') });
  await source.injectEvent({ type: 'complete' });
  await settle();
  expect(operations()).toEqual(['prepareAudioStream']);
  expect(state()).toMatchObject({ duration: 0, subtitles: [], ttsStreamReady: false });
});

test('prefetched speech is replayed in order, before the events that arrive later', async () => {
  const prefetched = new PrefetchedTts(speechTrack('a'));
  prefetched.start();
  stream().onMetadata(META);
  stream().onAudioChunk(piece(0, 1000, '潮汐'));
  expect(audioCalls).toEqual([]);
  const source = new TtsSource(speechTrack('a'));
  const replayed = prefetched.attachTo(source);
  stream().onError(new Error('Network error'));
  await replayed;
  await settle();
  expect(operations()).toEqual(['prepareAudioStream', 'enqueueAudioChunk', 'errorAudioStream']);
  expect(audioCalls.at(-1)).toEqual([
    'errorAudioStream',
    source.sessionId,
    { code: 'sse_network_error', message: 'Network error' },
  ]);
  source.abort();
  expect(stream().isAborted).toBe(true);
});

test('an article is refused by the service, but not by a gateway, a rate limit or the end of the login', () => {
  const reported = (error: Error) => {
    new TtsSource(speechTrack('a')).start();
    stream().onError(error);
    return audioCalls.at(-1)![2];
  };
  for (const error of [new ApiError(500, '忙'), new HttpError(500, '忙')]) {
    expect(reported(error)).toMatchObject({ isRefusal: true });
  }
  for (const error of [new HttpError(502, ''), new HttpError(429, '')]) {
    expect(reported(error)).toEqual({ code: 'sse_network_error', message: '', isBusy: true });
  }
  expect(reported(new ApiError(998, ''))).toEqual({ code: 'sse_network_error', message: '' });
});
