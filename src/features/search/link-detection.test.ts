import type { LinkParseStatus } from '@/services/api/types/search';
import { ApiError } from '@/services/http/errors';

import { LinkDetection, type LinkDetectionState } from './link-detection';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

type MockResponse = LinkParseStatus | Error;
const link = (status: number, type = 1): MockResponse => ({ is_text: false, status, type });

function detect(...responses: (MockResponse | Promise<MockResponse>)[]) {
  const request = jest.fn(async (_request: { keyword: string }) => {
    const response = await (responses.length > 1 ? responses.shift() : responses[0]);
    if (!response || response instanceof Error) throw response;
    return response;
  });
  const states: LinkDetectionState[] = [];
  const onLink = jest.fn();
  const detection = new LinkDetection(request, (state) => states.push(state));
  const start = (text = 'https://a.example/feed') => detection.start(text, onLink);
  return { request, onLink, detection, start, latestState: () => states.at(-1), states };
}

/** A response that the test resolves later. */
function pendingResponse() {
  let respond!: (response: MockResponse) => void;
  const response = new Promise<MockResponse>((resolve) => (respond = resolve));
  return { response, respond };
}

const advanceTime = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

test.each([
  ['a plain word', { status: 0, is_text: true }, 'not_link', -1],
  ['a response without `is_text`', { status: 0 }, 'not_link', -1],
  ['a link that is added at once', link(2), 'success', -1],
  ['an unreachable link', link(4, 2), 'failed', 4],
  ['a response with an invalid status', link(-1), 'failed', 5],
  ['an API error', new ApiError(300001, ''), 'failed', 3],
  ['an expired login', new ApiError(998, ''), 'idle', -1],
] as const)('sends one request for %s', async (_name, response, outcome, status) => {
  const { request, latestState, start } = detect(response as MockResponse);
  start();
  await advanceTime(5000);
  expect(request).toHaveBeenCalledTimes(1);
  expect(latestState()).toMatchObject({ outcome, status });
});

test.each([
  ['咖啡 3.5', 'not_link', -1],
  ['a.example/feed', 'failed', 3],
  ['http://192.168.1.5:1200/news/latest', 'failed', 3],
  ['/news/latest', 'failed', 3],
])(
  'decides itself whether a text is a link if the request fails: %s',
  async (text, outcome, status) => {
    const { latestState, start } = detect(new Error('offline'));
    start(text);
    await advanceTime(0);
    expect(latestState()).toMatchObject({ outcome, status });
  },
);

test('still treats a text as a link if a later request fails', async () => {
  const { latestState, start } = detect(link(1), new Error('offline'));
  start('news latest');
  await advanceTime(500);
  expect(latestState()).toMatchObject({ outcome: 'failed', status: 3 });
});

test('polls with a pause after each response until the link is added', async () => {
  const { request, latestState, onLink, start } = detect(
    { is_text: false, type: 1 } as MockResponse,
    link(1),
    link(2),
  );
  start();
  await advanceTime(499);
  expect(request).toHaveBeenCalledTimes(1);
  expect(latestState()).toEqual({ outcome: 'polling', status: 0, type: 1 });
  await advanceTime(501);
  expect(latestState()).toEqual({ outcome: 'success', status: -1, type: 0 });
  await advanceTime(5000);
  expect(request).toHaveBeenCalledTimes(3);
  expect(onLink).toHaveBeenCalledTimes(3);
});

test('stops polling after 101 requests and keeps the modal open', async () => {
  const { request, latestState, start } = detect(link(1));
  start();
  await advanceTime(200 * 500);
  expect(request).toHaveBeenCalledTimes(101);
  expect(latestState()).toMatchObject({ outcome: 'polling', status: 1 });
});

test('submitting the same text again restarts polling and ignores late responses', async () => {
  const first = pendingResponse();
  const { request, latestState, start } = detect(first.response, link(2));
  start();
  start();
  await advanceTime(0);
  expect(latestState()?.outcome).toBe('success');
  first.respond(link(1));
  await advanceTime(5000);
  expect(latestState()).toMatchObject({ outcome: 'success', status: -1 });
  expect(request).toHaveBeenCalledTimes(2);
});

test('ignores old responses after a cancel, another keyword or a new start', async () => {
  const responses = [pendingResponse(), pendingResponse(), pendingResponse()];
  const { request, detection, latestState, start } = detect(
    link(1),
    ...responses.map(({ response }) => response),
    link(4),
  );
  start();
  await advanceTime(500);
  detection.cancel();
  responses[0]!.respond(link(1));
  await advanceTime(5000);
  expect(latestState()).toEqual({ outcome: 'polling', status: -1, type: 0 });

  start();
  detection.onKeywordChange('https://a.example/feed');
  expect(latestState()?.outcome).toBe('polling');
  detection.onKeywordChange('');
  responses[1]!.respond(link(3));
  await advanceTime(5000);
  expect(latestState()).toEqual({ outcome: 'idle', status: -1, type: 0 });

  start();
  start('https://b.example/feed');
  responses[2]!.respond(link(2));
  await advanceTime(0);
  expect(latestState()).toMatchObject({ outcome: 'failed', status: 4 });
  expect(request).toHaveBeenCalledTimes(5);
});
