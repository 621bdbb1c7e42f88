import { AppState, type AppStateStatus } from 'react-native';

import { ApiError } from '@/services/http/errors';

import { audioPlayerService as service } from './audio-player-service';
import { usePlayerStore } from './player-store';
import {
  mockAudioResponse,
  audioCalls,
  emit,
  fileTrack,
  resetAudio,
  speechTrack,
  streams,
} from './test-audio';

jest.mock('@/platform/audio/audio-player', () => jest.requireActual('./test-audio'));
jest.mock('@/services/api/voice-stream', () => jest.requireActual('./test-audio'));

const a = speechTrack('a');
const b = speechTrack('b');
const c = speechTrack('c');
const d = speechTrack('d');
const state = () => usePlayerStore.getState();
const queued = () => state().queue.map(({ title }) => title);
const called = (operation: string) => audioCalls.filter(([name]) => name === operation);
/** The entry ids of the speech streams that haven't been aborted. */
const speaking = () =>
  streams.filter(({ isAborted }) => !isAborted).map(({ request }) => request.entryId);
const changeTrack = (currentIndex: number) => {
  emit('trackChanged', { currentIndex });
  jest.advanceTimersByTime(0);
};
const wait = (time = 0) => jest.advanceTimersByTimeAsync(time);

beforeEach(async () => {
  jest.useFakeTimers();
  AppState.currentState = 'active';
  await service.clearQueue();
  resetAudio();
});
afterEach(() => jest.useRealTimers());

test('only one speech stream is open at a time, even after fast skips', async () => {
  await service.playQueue([a, b, c, d], { interstitialAsset: 'page-flip' });
  expect(speaking()).toEqual(['a']);
  expect(called('playQueue')[0]).toMatchObject([
    'playQueue',
    [{ id: 'tts_a', url: '' }, {}, {}, {}],
    { interstitialAsset: 'page-flip' },
  ]);
  for (const index of [1, 2, 3]) {
    await service.skipToNext();
    emit('trackChanged', { currentIndex: index });
  }
  await wait();
  expect(speaking()).toEqual(['d']);
  expect(streams).toHaveLength(2);
  expect(state()).toMatchObject({ currentIndex: 3, currentTrack: d, playbackState: 'loading' });

  await service.skipToNext();
  await service.skipTo(-1);
  expect(called('skipToNext')).toHaveLength(3);
  expect(called('skipTo')).toEqual([]);
});

test('in the background the next speech starts without a timer', async () => {
  await service.playQueue([a, b]);
  AppState.currentState = 'background';
  emit('trackChanged', { currentIndex: 1 });
  expect(speaking()).toEqual(['b']);
});

test('in the background the position is shown only on a pause, a new track and the return', async () => {
  service.destroy();
  const listen = jest.spyOn(AppState, 'addEventListener');
  await service.init();
  const setAppState = (appState: AppStateStatus) => {
    AppState.currentState = appState;
    (listen.mock.lastCall![1] as (appState: AppStateStatus) => void)(appState);
  };
  const hear = (position: number) => {
    emit('progress', { position, duration: 100 });
    return state().position;
  };
  await service.playQueue([a, b]);
  expect(hear(1)).toBe(1);
  setAppState('background');
  expect([hear(2), hear(60)]).toEqual([1, 1]);
  expect(speaking()).toEqual(['a', 'b']);
  emit('state', { state: 'paused' });
  expect(state().position).toBe(60);
  hear(61);
  // The same track resumes after an interruption.
  emit('trackChanged', { currentIndex: 0 });
  expect(state().position).toBe(61);
  hear(99);
  emit('trackChanged', { currentIndex: 1 });
  emit('state', { state: 'playing' });
  expect(state()).toMatchObject({ currentTrack: b, position: 0 });
  hear(1);
  expect(hear(2)).toBe(1);
  setAppState('active');
  expect(state().position).toBe(2);
});

test('a start that a newer one has replaced opens no speech', async () => {
  let respond!: () => void;
  mockAudioResponse('playQueue', () => new Promise((resolve) => (respond = resolve)));
  const slow = service.playQueue([a, b]);
  const respondToSlow = respond;
  const newer = service.play(c);
  respond();
  await newer;
  respondToSlow();
  await slow;
  expect(speaking()).toEqual(['c']);

  // A skip in the same tick as the start also wins.
  mockAudioResponse('playQueue', async () => {});
  const start = service.playQueue([a, b]);
  void service.skipTo(1);
  emit('trackChanged', { currentIndex: 1 });
  await start;
  await wait();
  expect(speaking()).toEqual(['b']);
});

test('a queue has one source type and no duplicates, and accepts tracks only for its session', async () => {
  await expect(service.insertAfterCurrent(a)).rejects.toThrow('no_current_track');
  await service.playQueue([a, b]);
  const session = service.queueSession;
  await expect(service.playQueue([a, fileTrack('x')])).rejects.toThrow('mixed_queue_rejected');
  expect(queued()).toEqual(['a', 'b']);
  await expect(service.insertAfterCurrent(fileTrack('x'))).rejects.toThrow('mixed_queue_rejected');
  await expect(service.insertAfterCurrent(b)).rejects.toThrow('duplicate_track');
  expect(await service.appendToQueue([d], session)).toBe(false);

  await service.insertAfterCurrent(c);
  expect(await service.appendToQueue([a, fileTrack('x'), d], service.queueSession)).toBe(true);
  expect(queued()).toEqual(['a', 'c', 'b', 'd']);
  expect(called('insertAtIndex').map(([, index]) => index)).toEqual([1, 3]);

  mockAudioResponse('insertAtIndex', () => Promise.reject(new Error('full')));
  await expect(service.insertAfterCurrent(speechTrack('e'))).rejects.toThrow('full');
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  expect(await service.appendToQueue([speechTrack('e')])).toBe(false);
  expect(queued()).toEqual(['a', 'c', 'b', 'd']);
});

test('the next speech is prefetched, and used when its track starts', async () => {
  await service.playQueue([a, b, c]);
  emit('progress', { position: 59, duration: 100 });
  expect(speaking()).toEqual(['a']);
  emit('progress', { position: 60, duration: 100 });
  emit('progress', { position: 61, duration: 100 });
  expect(speaking()).toEqual(['a', 'b']);
  changeTrack(1);
  expect(speaking()).toEqual(['b']);

  emit('progress', { position: 10, duration: 20 });
  expect(speaking()).toEqual(['b', 'c']);
  await service.skipToPrevious();
  changeTrack(0);
  expect(speaking()).toEqual(['a']);
});

test('speech whose prefetch has failed is requested again', async () => {
  await service.playQueue([a, b]);
  emit('progress', { position: 60, duration: 100 });
  streams[1]!.onError(new Error('Network error'));
  changeTrack(1);
  expect(streams.map(({ request }) => request.entryId)).toEqual(['a', 'b', 'b']);
  expect(called('errorAudioStream')).toEqual([]);
});

test('interrupted speech is requested again while the received part is still playing', async () => {
  await service.playQueue([a, b]);
  /** Returns the entry ids of all requests so far. */
  const playOn = async (time: number) => {
    await wait(time);
    emit('progress', { position: 90, duration: 100 });
    return streams.map(({ request }) => request.entryId).join('');
  };
  expect(await playOn(0)).toBe('ab');
  streams[0]!.onError(new Error('Network error'));
  expect(await playOn(0)).toBe('aba');
  streams[2]!.onError(new Error('Network error'));
  expect(await playOn(9000)).toBe('aba');
  expect(await playOn(1000)).toBe('abaa');
  // The received part has ended, so the audio player retries.
  changeTrack(0);
  expect(await playOn(0)).toBe('abaab');
});

test.each([
  ['the server refuses it', () => streams.at(-1)!.onError(new ApiError(500, '忙'))],
  [
    'part of it has arrived',
    () => {
      streams.at(-1)!.onAudioChunk({ clipStart: 0, clipEnd: 1, content: '', audioBase64: '' });
      streams.at(-1)!.onError(new Error('Network error'));
    },
  ],
])('interrupted speech is requested only once more if %s', async (_, interrupt) => {
  await service.playQueue([a, b]);
  for (let time = 0; time < 3; time++) {
    interrupt();
    await wait(60_000);
    emit('progress', { position: 90, duration: 100 });
  }
  expect(streams).toHaveLength(2);
});

test('after a seek the old position is not shown again', async () => {
  await service.playQueue([a, b]);
  emit('progress', { position: 11, duration: 100 });
  await service.seekTo(40);
  const shown = [12, 39.3, 12].map((position) => {
    emit('progress', { position, duration: 0 });
    return state().position;
  });
  expect(shown).toEqual([40, 39.3, 12]);
  expect(state().duration).toBe(100);

  await service.seekTo(80);
  await wait(1501);
  emit('progress', { position: 13, duration: 100 });
  expect(state().position).toBe(13);
  await service.seekTo(80);
  changeTrack(1);
  emit('progress', { position: 0.2, duration: 100 });
  expect(state().position).toBe(0.2);
});

test('each source type has its own rate, and a rate of 1 is not sent to the player', async () => {
  await service.playQueue([a, b]);
  await service.setRate(1.5);
  emit('state', { state: 'playing' });
  changeTrack(1);
  emit('state', { state: 'playing' });
  await service.play(fileTrack('daily'));
  emit('state', { state: 'playing' });
  expect(called('setRate')).toEqual([
    ['setRate', 1.5],
    ['setRate', 1.5],
    ['setRate', 1.5],
  ]);
  expect(state()).toMatchObject({ playbackRate: 1, playbackRates: { tts: 1.5 } });
});

test('a spoken article is reported once when it starts, and once when most of it has played', async () => {
  const played = jest.fn();
  const read = jest.fn();
  service.setReportPlayCallback(played);
  service.setReportReadCallback(read);
  await service.playQueue([a, b]);
  emit('state', { state: 'playing' });
  emit('state', { state: 'playing' });
  for (const position of [79, 80, 20, 90]) emit('progress', { position, duration: 100 });
  expect(played.mock.calls).toEqual([['a', 7, 'c']]);
  expect(read.mock.calls).toEqual([['a', 7, 'c']]);
  changeTrack(1);
  emit('progress', { position: 90, duration: 100 });
  expect(read).toHaveBeenLastCalledWith('b', 7, 'c');

  await service.play(fileTrack('daily'));
  emit('progress', { position: 90, duration: 100 });
  expect(read).toHaveBeenCalledTimes(2);
});

test('after destroy and init it listens to the audio player again', async () => {
  service.destroy();
  emit('state', { state: 'playing' });
  expect(state().playbackState).toBe('idle');
  await service.init();
  await service.init();
  jest.spyOn(console, 'warn').mockImplementationOnce(() => {});
  emit('error', { code: 'x', message: 'broken' });
  expect(state().playbackState).toBe('error');
  expect(console.warn).toHaveBeenCalledTimes(1);
});

test('clearing the queue does not stop a queue that was started meanwhile', async () => {
  await service.playQueue([a, b]);
  await service.clearQueue();
  expect(speaking()).toEqual([]);
  expect(state()).toMatchObject({ currentTrack: null, queue: [], miniBarVisible: false });

  const clearing = service.clearQueue();
  const start = service.play(c);
  await Promise.all([clearing, start]);
  expect(state().currentTrack).toBe(c);
});
