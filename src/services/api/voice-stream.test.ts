import { openEventStream } from '@/services/http/event-stream';

import { streamEntryVoice } from './voice-stream';

jest.mock('@/services/http/event-stream', () => ({ openEventStream: jest.fn() }));

const request = { entryId: '9', entryType: '7' };

/** Simulates a response with these packets and returns all handler calls. */
function simulateStream(
  packets: unknown[],
  { abortAfter = Infinity, failure = '', hasEndMarker = true } = {},
) {
  const stop = jest.fn();
  jest.mocked(openEventStream).mockReturnValueOnce(stop);
  const calls: unknown[] = [];
  const record = (call: unknown) => {
    calls.push(call);
    if (calls.length === abortAfter) stream.abort();
  };
  const stream = streamEntryVoice(request, {
    onMetadata: record,
    onAudioChunk: ({ content }) => record(content),
    onComplete: () => record('complete'),
    onError: ({ message }) => record(message),
  });
  const handlers = jest.mocked(openEventStream).mock.lastCall![2];
  for (const packet of packets) {
    if (stop.mock.calls.length === 0) handlers.onPacket(packet);
  }
  if (stop.mock.calls.length === 0) {
    if (failure) handlers.onError?.(new Error(failure));
    handlers.onEnd(hasEndMarker);
  }
  return calls;
}

const createSpeechPacket = (...texts: string[]) => ({
  code: 0,
  data: { voice_to_text_infos: texts.map((content) => ({ clip_start: 0, clip_end: 1, content })) },
});
const expectedMetadata = {
  estimatedDuration: 900,
  format: 'pcm',
  sampleRate: 22050,
  content: ['潮汐'],
};

test('reports the metadata of the speech once, then the audio chunks', () => {
  const first = { ...createSpeechPacket('潮'), estimated_duration: 900, content: ['潮汐'] };
  const packets = [
    { code: 0, estimated_duration: 0 },
    first,
    { ...createSpeechPacket('汐'), ...first },
  ];
  expect(simulateStream(packets)).toEqual([expectedMetadata, '潮', '潮', 'complete']);
  expect(jest.mocked(openEventStream).mock.lastCall!.slice(0, 2)).toEqual([
    '/api/tidewick/v1/entry/voice/get',
    { entry_id: '9', entry_type: '7', channel_id: undefined, play_channel: false },
  ]);
});

test('calls no handler after an error, not even onComplete', () => {
  expect(
    simulateStream([createSpeechPacket('潮'), { code: 500 }, createSpeechPacket('汐')]),
  ).toEqual(['潮', 'API error']);
  expect(simulateStream([{ msg: '忙' }])).toEqual(['忙']);
  expect(simulateStream([createSpeechPacket('潮')], { failure: 'Network error' })).toEqual([
    '潮',
    'Network error',
  ]);
});

test('a response without the end marker is incomplete only right after one that had it', () => {
  const outcomeOf = (hasEndMarker: boolean) => simulateStream([], { hasEndMarker })[0];
  const responses = [true, false, false, false, true, false];
  expect(responses.map(outcomeOf)).toEqual([
    'complete',
    'Network error',
    'complete',
    'complete',
    'complete',
    'Network error',
  ]);
});

test('skips the rest of a packet after an abort', () => {
  expect(simulateStream([createSpeechPacket('潮', '汐')], { abortAfter: 1 })).toEqual(['潮']);
});
