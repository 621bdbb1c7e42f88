import { fetch } from 'expo/fetch';

import { onNetworkChange } from '@/platform/network';
import { saveTokens } from '@/services/http/token-store';

import { streamInspiration, streamKeyPoints, streamOutline } from './ai-streams';
import { EntryType } from './types/enums';

jest.mock('expo/fetch', () => ({ fetch: jest.fn() }));
jest.mock('@/platform/network', () => ({ onNetworkChange: jest.fn(() => () => {}) }));
jest.mock('@/services/http/public-ip');

const request = { entry_id: '9', entry_type: EntryType.Web, media_type: 0 } as const;
const fetchMock = jest.mocked(fetch) as unknown as jest.Mock;
const consoleSpies = [jest.spyOn(console, 'error'), jest.spyOn(console, 'warn')];

beforeEach(async () => {
  consoleSpies.forEach((log) => log.mockImplementation(() => {}));
  await saveTokens({ accessToken: 'a', authToken: 'b', userId: 'reader', bId: '' });
});

/** Responds to the next request with these pieces. An `Error` interrupts the connection. */
function mockStream(
  pieces: (string | Uint8Array | Error)[],
  type = 'text/event-stream',
  status = 200,
) {
  const remaining = [...pieces];
  const body = new ReadableStream({
    pull(controller) {
      const piece = remaining.shift();
      if (piece === undefined) controller.close();
      else if (piece instanceof Error) controller.error(piece);
      else controller.enqueue(typeof piece === 'string' ? new TextEncoder().encode(piece) : piece);
    },
  });
  fetchMock.mockResolvedValueOnce(
    new Response(body, { status, headers: { 'Content-Type': type } }),
  );
}

/** Resolves to all handler calls of a stream, in order. */
function collectHandlerCalls(
  stream: typeof streamKeyPoints | typeof streamOutline | typeof streamInspiration,
) {
  const calls: unknown[][] = [];
  return new Promise<unknown[][]>((resolve) => {
    (stream as typeof streamInspiration)(request, {
      onStart: () => calls.push(['start']),
      onError: (error) => calls.push(['error', error.message]),
      onChunk: (...chunk) => {
        calls.push(chunk);
        if (chunk.at(-1) === true) resolve(calls);
      },
    });
  });
}

const createKeyPointsLine = (text: string) => `data: ${JSON.stringify({ data: { text } })}\n\n`;

test('reads packets that are split between chunks and skips invalid ones', async () => {
  const bytes = new TextEncoder().encode(createKeyPointsLine('潮汐'));
  const splitIndex = bytes.indexOf(0xe6) + 1;
  mockStream([
    `: hello\r\nevent: x\ndata:{"data":{"text":"","content":"一"}}\r\n`,
    bytes.slice(0, splitIndex),
    bytes.slice(splitIndex),
    'data: [DONE]\ndata: {"data":{}}\ndata:\n',
    'data: {"data":{"text":"never ended"}}',
  ]);
  expect(await collectHandlerCalls(streamKeyPoints)).toEqual([
    ['start'],
    ['一', false],
    ['潮汐', false],
    ['', true],
  ]);
  const [url, sent] = fetchMock.mock.lastCall!;
  expect(url).toMatch(/\/api\/tidewick\/v1\/model\/smart_outline$/);
  expect(sent.headers).toMatchObject({ Accept: 'text/event-stream', 'Access-Token': 'a' });
  expect(JSON.parse(sent.body)).toEqual(request);
});

test('passes on outline packets whole and inspiration as two texts', async () => {
  mockStream(['data: {"data":{"outlines":[{"id":1}]}}\n']);
  expect(await collectHandlerCalls(streamOutline)).toContainEqual([
    { data: { outlines: [{ id: 1 }] } },
    false,
  ]);
  mockStream(['data: {"data":{"connection_point":"二"}}\n']);
  expect(await collectHandlerCalls(streamInspiration)).toEqual([
    ['start'],
    ['', '二', false],
    ['', '', true],
  ]);
});

test.each([
  ['an error envelope with status 200', ['{"code":5,"msg":"忙"}'], 'application/json', 200, '忙'],
  ['a packet with an error', ['data: {"code":5,"msg":"忙","data":null}\n'], undefined, 200, '忙'],
  [
    'one with empty fields',
    ['data: {"code":5,"msg":"忙","data":{"text":"","content":null}}\n'],
    undefined,
    200,
    '忙',
  ],
  ['an error status', ['{"message":"限流"}'], 'application/json', 429, '限流'],
  ['a bare error', ['gone'], 'text/plain', 502, 'HTTP error! status: 502. Response: gone'],
  ['a web page', ['<html>'], 'text/html', 200, '服务器返回了非预期的内容类型: text/html'],
  ['a broken connection', [new Error('reset')], undefined, 200, 'Network error'],
])('reports %s before the end', async (_, pieces, type, status, message) => {
  mockStream(pieces, type, status);
  expect(await collectHandlerCalls(streamKeyPoints)).toEqual([
    ['start'],
    ['error', message],
    ['', true],
  ]);
});

test.each([
  ['an envelope', '{"code":10010,"msg":"过期"}', 'application/json'],
  ['its first packet', 'data: {"code":988,"msg":"过期","data":{}}\n', 'text/event-stream'],
])('refreshes an expired token, reported by %s, only once', async (_, refusal, type) => {
  const tokens = { access_token: 'new', auth_token: 'newer' };
  const refresh = jest.spyOn(global, 'fetch');
  refresh.mockResolvedValue(new Response(JSON.stringify({ code: 0, data: tokens })));
  mockStream([refusal], type);
  mockStream([createKeyPointsLine('潮汐')]);
  expect(await collectHandlerCalls(streamKeyPoints)).toEqual([
    ['start'],
    ['潮汐', false],
    ['', true],
  ]);
  expect(fetchMock.mock.lastCall![1].headers).toHaveProperty('Access-Token', 'new');

  refresh.mockResolvedValue(new Response(JSON.stringify({ code: 0, data: tokens })));
  mockStream([refusal], type);
  mockStream([refusal], type);
  expect(await collectHandlerCalls(streamKeyPoints)).toEqual([
    ['start'],
    ['error', '过期'],
    ['', true],
  ]);
  expect(refresh).toHaveBeenCalledTimes(2);
  refresh.mockRestore();
});

test('reports a network error without a connection, and no error for an envelope with code 0', async () => {
  fetchMock.mockRejectedValueOnce(new Error('offline'));
  expect(await collectHandlerCalls(streamKeyPoints)).toContainEqual(['error', 'Network error']);
  mockStream(['{"code":0,"msg":"ok","data":{}}'], 'application/json');
  expect(await collectHandlerCalls(streamKeyPoints)).toEqual([['start'], ['', true]]);
});

test.each([
  ['its network goes', () => jest.mocked(onNetworkChange).mock.lastCall![0](false)],
  ['it has been silent for 90 s', () => jest.advanceTimersByTime(30_000)],
  [
    'it is still silent 30 s after a long time in the background',
    () => {
      jest.setSystemTime(Date.now() + 600_000);
      jest.advanceTimersByTime(31_000);
    },
  ],
])('closes an open connection once %s', async (_, loseConnection) => {
  jest.useFakeTimers();
  fetchMock.mockImplementationOnce(
    (_, { signal }: RequestInit) =>
      new Promise((_resolve, reject) => signal!.addEventListener('abort', reject)),
  );
  const calls = collectHandlerCalls(streamKeyPoints);
  await jest.advanceTimersByTimeAsync(89_000);
  expect(fetchMock.mock.lastCall![1].signal.aborted).toBe(false);
  loseConnection();
  expect(await calls).toEqual([['start'], ['error', 'Network error'], ['', true]]);
  jest.useRealTimers();
});

test('calls no handler after the stream was stopped', async () => {
  mockStream([createKeyPointsLine('一'), createKeyPointsLine('二'), createKeyPointsLine('三')]);
  const onChunk = jest.fn();
  const stop: () => void = streamKeyPoints(request, {
    onChunk: (...chunk) => {
      onChunk(...chunk);
      stop();
    },
  });
  await new Promise((resolve) => setTimeout(resolve, 50));
  expect(onChunk.mock.calls).toEqual([['一', false]]);
  expect(fetchMock.mock.lastCall![1].signal.aborted).toBe(true);
});

test('a login with another account ends the stream and closes its connection', async () => {
  const body = new ReadableStream({
    start: (controller) =>
      controller.enqueue(new TextEncoder().encode(createKeyPointsLine('潮汐'))),
  });
  fetchMock.mockResolvedValueOnce(new Response(body));
  const calls = collectHandlerCalls(streamKeyPoints);
  await new Promise((resolve) => setTimeout(resolve, 50));
  await saveTokens({ accessToken: 'c', authToken: 'd', userId: 'other', bId: '' });
  expect(await calls).toEqual([['start'], ['潮汐', false], ['error', ''], ['', true]]);
  expect(fetchMock.mock.lastCall![1].signal.aborted).toBe(true);
});
