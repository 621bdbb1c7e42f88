import type { LinkParseStatus } from '@/services/api/types/search';
import { ApiError } from '@/services/http/errors';

import { LinkDetection, type LinkDetectionState } from './link-detection';

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

type Answer = LinkParseStatus | Error;
const link = (status: number, type = 1): Answer => ({ is_text: false, status, type });

function detect(...answers: (Answer | Promise<Answer>)[]) {
  const ask = jest.fn(async (_request: { keyword: string }) => {
    const answer = await (answers.length > 1 ? answers.shift() : answers[0]);
    if (!answer || answer instanceof Error) throw answer;
    return answer;
  });
  const states: LinkDetectionState[] = [];
  const onLink = jest.fn();
  const detection = new LinkDetection(ask, (state) => states.push(state));
  const start = (text = 'https://a.example/feed') => detection.start(text, onLink);
  return { ask, onLink, detection, start, now: () => states.at(-1), states };
}

/** A response that the test resolves later. */
function later() {
  let give!: (answer: Answer) => void;
  const answer = new Promise<Answer>((resolve) => (give = resolve));
  return { answer, give };
}

const pass = (milliseconds: number) => jest.advanceTimersByTimeAsync(milliseconds);

test.each([
  ['a plain word', { status: 0, is_text: true }, 'not_link', -1],
  ['a response without `is_text`', { status: 0 }, 'not_link', -1],
  ['a link that is added at once', link(2), 'success', -1],
  ['an unreachable link', link(4, 2), 'failed', 4],
  ['a response without a status', { is_text: false }, 'failed', 5],
  ['an API error', new ApiError(300001, ''), 'failed', 3],
  ['an expired login', new ApiError(998, ''), 'idle', -1],
] as const)('sends one request for %s', async (_name, answer, outcome, status) => {
  const { ask, now, start } = detect(answer as Answer);
  start();
  await pass(5000);
  expect(ask).toHaveBeenCalledTimes(1);
  expect(now()).toMatchObject({ outcome, status });
});

test.each([
  ['咖啡 3.5', 'not_link', -1],
  ['a.example/feed', 'failed', 3],
  ['http://192.168.1.5:1200/news/latest', 'failed', 3],
  ['/news/latest', 'failed', 3],
])('decides itself whether a text is a link if the request fails: %s', async (text, ...told) => {
  const { now, start } = detect(new Error('offline'));
  start(text);
  await pass(0);
  expect(now()).toMatchObject({ outcome: told[0], status: told[1] });
});

test('still treats a text as a link if a later request fails', async () => {
  const { now, start } = detect(link(1), new Error('offline'));
  start('news latest');
  await pass(500);
  expect(now()).toMatchObject({ outcome: 'failed', status: 3 });
});

test('polls with a pause after each response until the link is added', async () => {
  const { ask, now, onLink, start } = detect(link(0), link(1), link(2));
  start();
  await pass(499);
  expect(ask).toHaveBeenCalledTimes(1);
  expect(now()).toEqual({ outcome: 'polling', status: 0, type: 1 });
  await pass(501);
  expect(now()).toEqual({ outcome: 'success', status: -1, type: 0 });
  await pass(5000);
  expect(ask).toHaveBeenCalledTimes(3);
  expect(onLink).toHaveBeenCalledTimes(3);
});

test('stops polling after 101 requests and keeps the modal open', async () => {
  const { ask, now, start } = detect(link(1));
  start();
  await pass(200 * 500);
  expect(ask).toHaveBeenCalledTimes(101);
  expect(now()).toMatchObject({ outcome: 'polling', status: 1 });
});

test('submitting the same text again restarts polling and ignores late responses', async () => {
  const first = later();
  const { ask, now, start } = detect(first.answer, link(2));
  start();
  start();
  await pass(0);
  expect(now()?.outcome).toBe('success');
  first.give(link(1));
  await pass(5000);
  expect(now()).toMatchObject({ outcome: 'success', status: -1 });
  expect(ask).toHaveBeenCalledTimes(2);
});

test('ignores old responses after a cancel, another keyword or a new start', async () => {
  const answers = [later(), later(), later()];
  const { ask, detection, now, start } = detect(
    link(1),
    ...answers.map(({ answer }) => answer),
    link(4),
  );
  start();
  await pass(500);
  detection.cancel();
  answers[0]!.give(link(1));
  await pass(5000);
  expect(now()).toEqual({ outcome: 'polling', status: -1, type: 0 });

  start();
  detection.onKeywordChange('https://a.example/feed');
  expect(now()?.outcome).toBe('polling');
  detection.onKeywordChange('');
  answers[1]!.give(link(3));
  await pass(5000);
  expect(now()).toEqual({ outcome: 'idle', status: -1, type: 0 });

  start();
  start('https://b.example/feed');
  answers[2]!.give(link(2));
  await pass(0);
  expect(now()).toMatchObject({ outcome: 'failed', status: 4 });
  expect(ask).toHaveBeenCalledTimes(5);
});
