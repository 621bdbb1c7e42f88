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
  ['an answer without a word on it', { status: 0 }, 'not_link', -1],
  ['a link added at once', link(2), 'success', -1],
  ['a link out of reach', link(4, 2), 'failed', 4],
  ['an answer that says nothing of the link', { is_text: false }, 'failed', 5],
  ['a refusal', new ApiError(300001, ''), 'failed', 3],
  ['an ended login', new ApiError(998, ''), 'idle', -1],
] as const)('%s takes one question', async (_name, answer, outcome, status) => {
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
])(
  'what the server could not judge is a link that failed, or a word: %s',
  async (text, ...told) => {
    const { now, start } = detect(new Error('offline'));
    start(text);
    await pass(0);
    expect(now()).toMatchObject({ outcome: told[0], status: told[1] });
  },
);

test('what has been called a link is no word when a later question fails', async () => {
  const { now, start } = detect(link(1), new Error('offline'));
  start('news latest');
  await pass(500);
  expect(now()).toMatchObject({ outcome: 'failed', status: 3 });
});

test('a link is followed with a pause after each answer until it is added', async () => {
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

test('a link that never gets added is given up after 101 questions, and stays in view', async () => {
  const { ask, now, start } = detect(link(1));
  start();
  await pass(200 * 500);
  expect(ask).toHaveBeenCalledTimes(101);
  expect(now()).toMatchObject({ outcome: 'polling', status: 1 });
});

test('the same text sent again leaves one chain, and no late answer speaks up', async () => {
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

test('after a cancel, another keyword or a new start nothing of the old one is heard', async () => {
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
  detection.follow('https://a.example/feed');
  expect(now()?.outcome).toBe('polling');
  detection.follow('');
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
