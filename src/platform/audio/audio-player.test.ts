import { AudioPlayer } from './audio-player';
import type { AudioPlayerEvents, QueueTrack } from './audio-player-module';
import {
  AudioManager,
  hear,
  disconnectIdleOutputs,
  mp3,
  phone,
  flushPromises,
  emitSystemEvent,
} from './test-audio-library';

jest.mock('react-native-audio-api', () => jest.requireActual('./test-audio-library'));
const mockNetworkListeners = new Set<(isOnline: boolean) => void>();
jest.mock('@/platform/network', () => ({
  onNetworkChange: (listener: (isOnline: boolean) => void) => {
    mockNetworkListeners.add(listener);
    return () => mockNetworkListeners.delete(listener);
  },
}));
async function reportNetwork(isOnline: boolean) {
  mockNetworkListeners.forEach((listener) => listener(isOnline));
  await flushPromises();
}
const mockFetch = jest.fn();
jest.mock('expo/fetch', () => ({ fetch: (...request: unknown[]) => mockFetch(...request) }));

// Playback must not depend on timers, because phones stop them in the background.
jest.useFakeTimers();
/** Time passes in the background, where no timer fires. */
const passInBackground = (seconds: number) => jest.setSystemTime(Date.now() + seconds * 1000);

const speech = (id: string): QueueTrack => ({
  id,
  sourceType: 'tts',
  url: '',
  trackMetadata: { title: id },
});
const FRAMES_PER_SECOND = 38;
const base64 = (frames: number) => Buffer.from(mp3(frames)).toString('base64');

let nextSession = 1;
async function openSpeech(id: string) {
  const sessionId = `tts-${id}-${nextSession++}`;
  await AudioPlayer.prepareAudioStream({
    sessionId,
    format: 'mp3',
    sampleRate: 22050,
    estimatedDurationMs: 9000,
    channels: 1,
    trackMetadata: { title: id },
  });
  return {
    addAudio: (seconds: number) =>
      AudioPlayer.enqueueAudioChunk(sessionId, base64(FRAMES_PER_SECOND * seconds), 0, 0),
    finish: () => AudioPlayer.finalizeAudioStream(sessionId),
    interrupt: (reason: { isRefusal?: boolean; isBusy?: boolean } = {}) =>
      AudioPlayer.errorAudioStream(sessionId, {
        code: 'sse_network_error',
        message: 'gone',
        ...reason,
      }),
  };
}

async function loadSpeech(id: string, seconds: number) {
  const { addAudio, finish } = await openSpeech(id);
  await addAudio(seconds);
  await finish();
  await flushPromises();
}

/** The player's events in short: states, track indexes and error codes. */
const events: unknown[] = [];
let position = 0;
AudioPlayer.addListener('state', ({ state }) => events.push(state));
AudioPlayer.addListener('trackChanged', ({ currentIndex }) => events.push(currentIndex));
AudioPlayer.addListener('error', ({ code }: AudioPlayerEvents['error']) => events.push(code));
AudioPlayer.addListener('progress', (progress) => (position = progress.position));
const takeEvents = () => events.splice(0);

const playingSources = () =>
  phone.sources.filter(({ isStopped, buffers, context }) => {
    return !isStopped && buffers.length > 0 && context.state === 'running';
  });

beforeEach(async () => {
  await AudioPlayer.clearQueue();
  await flushPromises();
  takeEvents();
});

test('plays speech while it arrives, waits for late data, and continues with the next track', async () => {
  await AudioPlayer.playQueue([speech('a'), speech('b')]);
  const { addAudio, finish } = await openSpeech('a');
  await addAudio(3);
  await flushPromises();
  expect(takeEvents()).toEqual(['preparing', 'playing']);
  await hear(4);
  expect(takeEvents()).toEqual(['preparing']);
  expect(position).toBeCloseTo(3, 1);

  await addAudio(2);
  await hear(1);
  expect(takeEvents()).toEqual(['playing']);
  expect(position).toBeCloseTo(4, 0);
  await finish();
  await hear(2);
  expect(takeEvents()).toEqual(['preparing', 1]);
  await loadSpeech('b', 1);
  await hear(2);
  expect(takeEvents()).toEqual(['playing', 'ended']);
  expect(jest.getTimerCount()).toBe(0);

  // A track that is added after the end plays next.
  await AudioPlayer.insertAtIndex(2, speech('c'));
  await AudioPlayer.resume();
  expect(takeEvents()).toEqual(['preparing', 2]);
});

test('accepts only the newest speech of the current track', async () => {
  await AudioPlayer.playQueue([speech('a'), speech('b')]);
  const first = await openSpeech('a');
  await first.addAudio(1);
  await AudioPlayer.skipTo(1);
  await first.addAudio(5);
  await first.interrupt();
  await expect(openSpeech('a')).rejects.toThrow();
  await flushPromises();
  expect(playingSources()).toEqual([]);
  expect(takeEvents()).toEqual(['preparing', 1]);
  await loadSpeech('b', 2);
  expect(playingSources()).toHaveLength(1);
});

test('seeks at once or when the position has loaded, and keeps the speed', async () => {
  await AudioPlayer.playQueue([speech('a')]);
  const { addAudio, finish } = await openSpeech('a');
  await addAudio(20);
  await AudioPlayer.setRate(2);
  await hear(1);
  expect(position).toBeCloseTo(2, 0);
  await AudioPlayer.seekTo(10);
  await hear(2);
  expect(position).toBeCloseTo(14, 0);
  expect(playingSources()).toHaveLength(1);

  takeEvents();
  await AudioPlayer.seekTo(25);
  await flushPromises();
  expect(takeEvents()).toEqual(['seek-pending']);
  await addAudio(10);
  await finish();
  await hear(1);
  expect(takeEvents()).toEqual(['playing']);
  expect(position).toBeCloseTo(27, 0);

  // A seek while paused doesn't start playback.
  await AudioPlayer.pause();
  await AudioPlayer.seekTo(1);
  await hear(2);
  expect(position).toBe(1);
  expect(playingSources()).toEqual([]);
  await AudioPlayer.resume();
  await hear(1);
  expect(position).toBeCloseTo(3, 0);
});

test('plays the received part of interrupted speech, and then retries from there', async () => {
  await AudioPlayer.playQueue([speech('a'), speech('b')]);
  const { addAudio, interrupt } = await openSpeech('a');
  await addAudio(3);
  await interrupt();
  await hear(2);
  expect(takeEvents()).toEqual(['preparing', 'playing']);
  await hear(2);
  expect(takeEvents()).toEqual(['preparing', 0]);
  await loadSpeech('a', 9);
  await hear(1);
  expect(position).toBeCloseTo(4, 0);
});

test('after a second failure, waits for the network, or for the user after a pause', async () => {
  const fail = async () => (await openSpeech('a')).interrupt();
  const failAgain = async () => {
    await reportNetwork(false);
    await fail();
    expect(takeEvents()).toEqual([0]);
    await fail();
    expect(takeEvents()).toEqual(['error', 'sse_network_error']);
  };
  await AudioPlayer.playQueue([speech('a'), speech('b')]);
  takeEvents();
  await failAgain();
  await reportNetwork(true);
  expect(takeEvents()).toEqual(['preparing', 0]);

  await failAgain();
  await AudioPlayer.pause();
  await reportNetwork(true);
  expect(takeEvents()).toEqual([]);
  await AudioPlayer.resume();
  await AudioPlayer.pause();
  takeEvents();
  await fail();
  expect(takeEvents()).toEqual(['error', 'sse_network_error']);
});

test('skips an article that the server refuses, but not two without a sound between them', async () => {
  const refuse = async (id: string) => (await openSpeech(id)).interrupt({ isRefusal: true });
  await AudioPlayer.playQueue(['a', 'b', 'c', 'd'].map(speech));
  takeEvents();
  await refuse('a');
  await refuse('a');
  expect(takeEvents()).toEqual([0, 1]);
  await refuse('b');
  await refuse('b');
  expect(takeEvents()).toEqual([1, 'error', 'sse_network_error']);
  // After a tap, the player moves on if the article is still refused.
  await AudioPlayer.resume();
  await refuse('b');
  expect(takeEvents()).toEqual(['preparing', 1, 2]);
  await AudioPlayer.skipToPrevious();

  await AudioPlayer.resume();
  passInBackground(1);
  await loadSpeech('b', 1);
  await hear(2);
  takeEvents();
  // Speech without any sound is a refusal, too.
  for (let time = 0; time < 2; time++) await (await openSpeech('c')).finish();
  expect(takeEvents()).toEqual([2, 3]);

  // An article that was partly heard stays.
  await AudioPlayer.skipTo(2);
  const { addAudio, interrupt } = await openSpeech('c');
  await addAudio(1);
  await interrupt();
  await hear(2);
  takeEvents();
  await refuse('c');
  expect(takeEvents()).toEqual(['error', 'sse_network_error']);
});

test('while the server is busy, skips an article that follows another one, but not a chosen one', async () => {
  const fail = async (id: string) => (await openSpeech(id)).interrupt({ isBusy: true });
  const failTwice = async (id: string) => {
    await fail(id);
    await fail(id);
  };
  const tracks = ['a', 'b', 'c', 'd', 'e'];
  await AudioPlayer.playQueue(tracks.map(speech));
  takeEvents();
  await failTwice('a');
  expect(takeEvents()).toEqual([0, 'error', 'sse_network_error']);

  await AudioPlayer.resume();
  passInBackground(1);
  await loadSpeech('a', 1);
  await hear(2);
  takeEvents();
  await failTwice('b');
  expect(takeEvents()).toEqual([1, 2]);

  // If the next article fails, too, none is left out, whatever the user taps while it loads.
  passInBackground(1);
  await AudioPlayer.resume();
  await AudioPlayer.pause();
  await AudioPlayer.resume();
  takeEvents();
  await failTwice('c');
  await failTwice('b');
  expect(takeEvents()).toEqual([2, 1, 1, 'error', 'sse_network_error']);

  // With a tap after the error, the user chooses the article.
  passInBackground(1);
  await AudioPlayer.resume();
  takeEvents();
  await fail('b');
  expect(takeEvents()).toEqual(['error', 'sse_network_error']);

  // Also returns while paused, but without taking the audio focus from the other app.
  const requestFocus = jest.spyOn(AudioManager, 'observeAudioInterruptions');
  for (const [heard, skipped, next, stop] of [
    ['b', 'c', 'd', () => AudioPlayer.pause()],
    ['c', 'd', 'e', () => emitSystemEvent('interruption', { type: 'began' })],
  ] as const) {
    await AudioPlayer.resume();
    await loadSpeech(heard, 1);
    await hear(2);
    await failTwice(skipped);
    await stop();
    takeEvents();
    requestFocus.mockClear();
    await fail(next);
    await flushPromises();
    expect(takeEvents()).toEqual(['preparing', tracks.indexOf(skipped), 'paused']);
    expect(requestFocus).not.toHaveBeenCalled();
  }
  await emitSystemEvent('interruption', { type: 'ended', shouldResume: true });
  await loadSpeech('d', 1);
  expect(takeEvents()).toEqual(['preparing', 'playing']);
});

describe('after a tunnel in which the phone stayed connected', () => {
  async function playIntoTunnel() {
    await AudioPlayer.playQueue([speech('a')]);
    const { addAudio, interrupt } = await openSpeech('a');
    await addAudio(2);
    await hear(1);
    // The five minutes start when the audio stops, not when it started.
    passInBackground(3600);
    await hear(2);
    return { addAudio, interrupt };
  }

  test('speech that has failed continues, but only within five minutes', async () => {
    for (const [minutes, events] of [
      [4, ['preparing', 0]],
      [6, []],
    ] as const) {
      await (await playIntoTunnel()).interrupt();
      await (await openSpeech('a')).interrupt();
      expect(takeEvents().at(-1)).toBe('sse_network_error');
      passInBackground(minutes * 60);
      await reportNetwork(true);
      expect(takeEvents()).toEqual(events);
    }
    await AudioPlayer.resume();
    expect(takeEvents()).toEqual(['preparing', 0]);
  });

  test('speech that was only delayed for longer waits for a tap, too', async () => {
    const { addAudio } = await playIntoTunnel();
    passInBackground(6 * 60);
    await addAudio(5);
    await flushPromises();
    expect(playingSources()).toEqual([]);
    expect(phone.notification).toMatchObject({ state: 'paused' });
    await AudioPlayer.resume();
    await hear(1);
    expect(position).toBeCloseTo(3, 1);

    // The user goes back to a part that has arrived.
    await playIntoTunnel();
    passInBackground(6 * 60);
    await AudioPlayer.seekTo(0);
    await hear(1);
    expect(position).toBeCloseTo(1, 1);

    const late = await playIntoTunnel();
    takeEvents();
    passInBackground(6 * 60);
    await late.interrupt();
    expect(takeEvents()).toEqual(['error', 'sse_network_error']);
  });
});

const SPEAKER = { id: '1', category: 'Built-in Speaker' };
const HEADPHONES = { id: '2', category: 'Bluetooth A2DP' };
const WATCH = { id: '3', category: 'Bluetooth SCO' };

describe.each(['a long call', 'a tunnel'])('after %s', (event) => {
  test.each([
    ['doesn’t continue on the speaker', [SPEAKER, WATCH, HEADPHONES], [SPEAKER, WATCH], false],
    ['continues on reconnected headphones', [HEADPHONES], [{ ...HEADPHONES, id: '9' }], true],
    ['continues on the speaker if it played there', [SPEAKER], [SPEAKER], true],
  ])('%s', async (_, outputs, laterOutputs, continues) => {
    phone.outputs = outputs;
    await AudioPlayer.playQueue([speech('a')]);
    const { addAudio, interrupt } = await openSpeech('a');
    await addAudio(5);
    await hear(1);
    if (event === 'a long call') {
      await emitSystemEvent('interruption', { type: 'began' });
      phone.outputs = laterOutputs;
      passInBackground(20 * 60);
      await emitSystemEvent('interruption', { type: 'ended', shouldResume: true });
    } else {
      await interrupt();
      await hear(5);
      await (await openSpeech('a')).interrupt();
      phone.outputs = laterOutputs;
      passInBackground(2 * 60);
      await reportNetwork(true);
      await loadSpeech('a', 20);
    }
    expect(playingSources()).toHaveLength(continues ? 1 : 0);
    expect(phone.notification).toMatchObject({ state: continues ? 'playing' : 'paused' });

    await AudioPlayer.resume();
    await hear(1);
    expect(playingSources()).toHaveLength(1);
  });
});

test('doesn’t start on the speaker if the headphones were unplugged before the first sound', async () => {
  phone.outputs = [SPEAKER, HEADPHONES];
  await AudioPlayer.playQueue([speech('a')]);
  await flushPromises();
  phone.outputs = [SPEAKER];
  await loadSpeech('a', 5);
  expect(playingSources()).toEqual([]);
});

test('reacts to calls, unplugged headphones and the notification’s buttons', async () => {
  phone.outputs = [{ id: '1', category: 'Built-in Speaker' }];
  await AudioPlayer.playQueue([speech('a'), speech('b')]);
  await loadSpeech('a', 60);
  await hear(1);
  expect(phone.notification).toMatchObject({ title: 'a', state: 'playing' });
  expect([...phone.controls].sort()).toEqual(['nextTrack', 'pause', 'play', 'seekTo']);

  await emitSystemEvent('interruption', { type: 'began' });
  expect(phone.notification).toMatchObject({ state: 'paused' });
  expect(playingSources()).toEqual([]);
  await emitSystemEvent('interruption', { type: 'ended', shouldResume: true });
  expect(playingSources()).toHaveLength(1);

  phone.outputs.push({ id: '2', category: 'Bluetooth A2DP' });
  await hear(1);
  expect(playingSources()).toHaveLength(1);
  phone.outputs.pop();
  await hear(1);
  expect(playingSources()).toEqual([]);

  await emitSystemEvent('playbackNotificationPlay');
  await emitSystemEvent('playbackNotificationSeekTo', { value: 30 });
  await hear(1);
  expect(position).toBeCloseTo(31, 0);
  await emitSystemEvent('playbackNotificationNextTrack');
  expect(phone.notification).toMatchObject({ title: 'b' });
  expect(phone.controls.has('nextTrack')).toBe(false);
  await AudioPlayer.clearQueue();
  await flushPromises();
  expect(phone.notification).toBeNull();
});

test.each([true, false])(
  'headphones plugged or unplugged during a pause don’t disturb playback (notified: %s)',
  async (isNotified) => {
    await AudioPlayer.playQueue([speech('a')]);
    await loadSpeech('a', 90);
    for (const reached of [3, 6]) {
      await hear(3);
      expect(position).toBeCloseTo(reached, 1);
      await AudioPlayer.pause();
      await flushPromises();
      disconnectIdleOutputs({ isNotified });
      await hear(2);
      expect(playingSources()).toEqual([]);
      await AudioPlayer.resume();
    }
    await hear(1);
    expect(takeEvents().at(-1)).toBe('playing');
    await AudioPlayer.pause();
    await flushPromises();
    expect(phone.contexts.filter(({ state }) => state !== 'closed')).toEqual([]);
  },
);

test('a pause keeps the position during decoding, the new speed, and the page flip at the end', async () => {
  await AudioPlayer.playQueue([speech('a'), speech('b')], { interstitialAsset: 'page-flip' });
  const { addAudio, finish } = await openSpeech('a');
  await addAudio(10);
  await hear(1);
  void addAudio(10);
  void AudioPlayer.pause();
  void AudioPlayer.setRate(2);
  await AudioPlayer.resume();
  await hear(1);
  expect(position).toBeCloseTo(3, 1);

  await finish();
  await AudioPlayer.pause();
  await AudioPlayer.seekTo(20);
  await flushPromises();
  await AudioPlayer.resume();
  await flushPromises();
  expect([takeEvents().at(-1), phone.singleSounds]).toEqual([1, 1]);
});

test('plays a file while it loads, decodes a minute ahead, and uses the fallback URL', async () => {
  const part = (bytes: Uint8Array) => ({ done: false, value: bytes });
  const file = mp3(FRAMES_PER_SECOND * 300);
  const parts = [part(file.slice(0, 1000)), part(file.slice(1000)), { done: true }];
  mockFetch.mockImplementation(async (url: string) => ({
    ok: url === 'good',
    status: 404,
    body: { getReader: () => ({ read: async () => parts.shift() }) },
  }));
  await AudioPlayer.playUrl({
    id: 'x',
    url: 'bad',
    fallbackUrl: 'good',
    trackMetadata: { title: 'x' },
  });
  await hear(5);
  expect(position).toBeCloseTo(5, 0);
  const queued = playingSources().flatMap(({ buffers }) => buffers);
  const queuedSeconds = queued.reduce((sum, { length }) => sum + length / 22050, 0);
  expect(queuedSeconds).toBeGreaterThan(50);
  expect(queuedSeconds).toBeLessThan(80);
  await AudioPlayer.seekTo(299);
  await hear(2);
  expect(takeEvents().at(-1)).toBe('ended');
});

/**
 * Mocks a server that sends part of a file only when a test calls `send`, and otherwise keeps the
 * connection open.
 */
function serveSlowly() {
  const connections: AbortSignal[] = [];
  const pieces: object[] = [];
  let wake = () => {};
  mockFetch.mockImplementation(async (_url: string, { signal }: { signal: AbortSignal }) => {
    connections.push(signal);
    const read = async (): Promise<object | undefined> => {
      if (signal.aborted) return { done: true };
      if (pieces.length > 0) return pieces.shift();
      await new Promise<void>((resolve) => {
        wake = resolve;
        signal.addEventListener('abort', () => resolve());
      });
      return read();
    };
    return { ok: true, body: { getReader: () => ({ read }) } };
  });
  const send = (seconds: number) => {
    pieces.push({ done: false, value: mp3(FRAMES_PER_SECOND * seconds) });
    wake();
  };
  return { connections, send };
}
const FILE = { id: 'x', url: 'x', trackMetadata: { title: 'x' } };

test.each([
  ['', async () => void jest.advanceTimersByTime(30_000)],
  [
    ' in the background',
    async () => {
      passInBackground(31);
      await reportNetwork(true);
    },
  ],
])('requests a file again when its connection is silent%s', async (_, wait) => {
  const { connections, send } = serveSlowly();
  send(5);
  await AudioPlayer.playUrl(FILE);
  await hear(6);
  expect(takeEvents().at(-1)).toBe('preparing');
  expect(connections).toHaveLength(1);
  await wait();
  await flushPromises();
  expect(connections).toHaveLength(2);
  send(9);
  await hear(1);
  expect(position).toBeCloseTo(6, 0);
});

test('a download continues during pauses, also before playback starts; closing aborts it', async () => {
  const { connections, send } = serveSlowly();
  await AudioPlayer.playUrl(FILE);
  takeEvents();
  for (let time = 0; time < 3; time++) {
    await AudioPlayer.pause();
    await AudioPlayer.pause();
    await flushPromises();
    await AudioPlayer.resume();
    await flushPromises();
    expect(takeEvents()).toEqual(['paused', 'preparing']);
  }
  await AudioPlayer.pause();
  send(5);
  await hear(1);
  expect(playingSources()).toEqual([]);
  await AudioPlayer.resume();
  await hear(2);
  expect(position).toBeCloseTo(2, 0);
  expect(takeEvents()).toEqual(['paused', 'playing']);

  // A connection that is lost during a pause is reported only when the received part has played.
  await AudioPlayer.pause();
  jest.advanceTimersByTime(30_000);
  await flushPromises();
  expect(takeEvents()).toEqual(['paused']);
  await AudioPlayer.resume();
  await hear(2);
  expect(connections).toHaveLength(1);
  await hear(2);
  expect(connections).toHaveLength(2);

  await AudioPlayer.pause();
  expect(connections[1]?.aborted).toBe(false);
  await AudioPlayer.clearQueue();
  expect(connections[1]?.aborted).toBe(true);
});

test('a speed that is set when a track starts to play applies to that track', async () => {
  const subscription = AudioPlayer.addListener('state', ({ state }) => {
    if (state === 'playing') void AudioPlayer.setRate(2);
  });
  await AudioPlayer.playQueue([speech('a'), speech('b')]);
  for (const id of ['a', 'b']) {
    await loadSpeech(id, 4);
    await hear(1);
    expect(position).toBeCloseTo(2, 0);
    await hear(1);
  }
  subscription.remove();
});
