import type { DailyItemData } from '@/services/query/daily';

import { getDateKey } from './days';
import {
  canGenerate,
  findDay,
  openSection,
  reduceSection,
  type SectionEvent,
  type SectionState,
} from './section-state';

const MINUTE = 60_000;
const noon = new Date(2026, 2, 14, 12).getTime();
const today = new Date(noon);
const yesterday = new Date(2026, 2, 13, 7, 30);
const DONE = 0;
const PENDING = 1;

const item = (date: Date, generateStatus: number, more: Partial<DailyItemData> = {}) =>
  ({ id: getDateKey(date), date, generateStatus, hasRead: false, ...more }) as DailyItemData;
const seconds = (date: Date) => Math.floor(date.getTime() / 1000);
const endOf = (date: Date) => seconds(new Date(new Date(date).setHours(23, 59, 59)));

const listed = (
  dailyList: DailyItemData[],
  { isAnswer = true, now = noon, hasTriggerDaily = true } = {},
): SectionEvent => ({ type: 'listed', list: { dailyList, hasTriggerDaily }, isAnswer, now });

const run = (state: SectionState, ...events: SectionEvent[]) => events.reduce(reduceSection, state);
const start = (...items: DailyItemData[]) => run(openSection(noon), listed(items));
const typeOf = (state: SectionState, day = today) => findDay(state, day).type;

test('a briefing that is asked for shows as pending until its polling ends', () => {
  let state = start();
  expect(typeOf(state)).toBe('not_completed');

  state = run(state, { type: 'generate', day: today });
  expect([typeOf(state), canGenerate(state, today)]).toEqual(['pending', false]);
  expect(canGenerate(state, yesterday)).toBe(true);

  const pending = item(today, PENDING);
  state = run(
    state,
    { type: 'generated', day: today, item: pending, now: noon },
    listed([pending]),
  );
  expect(state.polling).toEqual([endOf(today), seconds(today)]);
  expect([typeOf(state), canGenerate(state, today)]).toEqual(['pending', false]);

  const stray = item(yesterday, DONE);
  expect(run(state, { type: 'polled', items: [pending, stray] })).toBe(state);
  state = run(state, { type: 'polled', items: [item(today, DONE), stray] });
  expect(state.polling).toEqual([]);
  expect([typeOf(state), typeOf(state, yesterday)]).toEqual([
    'completed_unread',
    'completed_unread',
  ]);
  expect(run(state, { type: 'polled', items: [item(today, DONE, { hasRead: true })] })).toBe(state);
});

test('a failed request leaves the day as it was', () => {
  const state = run(start(), { type: 'generate', day: today }, { type: 'failed', day: today });
  expect([typeOf(state), canGenerate(state, today)]).toEqual(['not_completed', true]);
});

test.each([
  ['eight minutes after it began', noon, noon + 8 * MINUTE],
  ['at midnight', new Date(2026, 2, 14, 23, 58).getTime(), new Date(2026, 2, 15).getTime()],
])('a polling ends %s, however much joins it', (_, now, end) => {
  let state = run(openSection(now), listed([item(today, PENDING)], { now }));
  state = run(state, listed([item(yesterday, PENDING)], { now: now + MINUTE }));
  expect([state.polling.length, state.pollingEnds]).toEqual([2, end]);
  state = run(state, { type: 'pollingEnded' }, listed([item(today, PENDING)], { now: end }));
  expect(state.pollingEnds).toBe(end + 8 * MINUTE);
});

test('what the reader did shows at once, and a newer list corrects it', () => {
  let state = run(start(item(today, DONE)), { type: 'read', day: today });
  expect(typeOf(state)).toBe('completed_read');
  state = run(state, listed([item(today, DONE, { voicePlayAddress: 'a.mp3' })]));
  expect(findDay(state, today)).toMatchObject({
    type: 'completed_unread',
    item: { voicePlayAddress: 'a.mp3' },
  });
});

test('a list from before a briefing was finished does not take it back', () => {
  const state = run(
    start(),
    { type: 'generated', day: today, item: item(today, DONE), now: noon },
    listed([item(today, PENDING)]),
  );
  expect(typeOf(state)).toBe('completed_unread');
});

test('a refresh keeps all until its answer comes, which then counts alone', () => {
  let state = run(
    start(),
    { type: 'select', index: 3 },
    { type: 'generated', day: today, item: item(today, PENDING), now: noon },
    { type: 'generate', day: yesterday },
    { type: 'refresh', now: noon + MINUTE },
    listed([], { isAnswer: false }),
  );
  expect([typeOf(state), typeOf(state, yesterday)]).toEqual(['pending', 'pending']);
  state = run(state, listed([]));
  expect([typeOf(state), typeOf(state, yesterday)]).toEqual(['not_completed', 'not_completed']);
  expect([state.polling, state.selected]).toEqual([[], 3]);
});

test('the days move on with the first refresh of another day, and stay switched on meanwhile', () => {
  const tomorrow = new Date(2026, 2, 15, 8);
  const state = run(
    start(item(today, DONE)),
    { type: 'select', index: 3 },
    { type: 'refresh', now: tomorrow.getTime() },
  );
  expect([state.anchor, state.selected]).toEqual([tomorrow, 13]);
  expect([typeOf(state, tomorrow), typeOf(state)]).toEqual(['not_completed', 'completed_unread']);
});

test('before the briefing is on there is nothing but the offer', () => {
  expect(typeOf(openSection(noon))).toBe('not_triggered');
  const off = run(openSection(noon), listed([item(today, DONE)], { hasTriggerDaily: false }));
  expect(typeOf(off)).toBe('not_triggered');
});
