import type { DailyItemData } from '@/services/query/daily';

import { getDateKey } from './days';
import {
  canGenerate,
  findDay,
  createSectionState,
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
  { isServerResponse = true, now = noon, hasTriggerDaily = true } = {},
): SectionEvent => ({
  type: 'listed',
  list: { dailyList, hasTriggerDaily },
  isServerResponse,
  now,
});

const run = (state: SectionState, ...events: SectionEvent[]) => events.reduce(reduceSection, state);
const start = (...items: DailyItemData[]) => run(createSectionState(noon), listed(items));
const typeOf = (state: SectionState, day = today) => findDay(state, day).type;

test('shows a requested briefing as pending until polling has finished', () => {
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

test('resets the day after a failed request', () => {
  const state = run(start(), { type: 'generate', day: today }, { type: 'failed', day: today });
  expect([typeOf(state), canGenerate(state, today)]).toEqual(['not_completed', true]);
});

test.each([
  ['eight minutes after the start', noon, noon + 8 * MINUTE],
  ['at midnight', new Date(2026, 2, 14, 23, 58).getTime(), new Date(2026, 2, 15).getTime()],
])('stops polling %s, even if more briefings are added', (_, now, end) => {
  let state = run(createSectionState(now), listed([item(today, PENDING)], { now }));
  state = run(state, listed([item(yesterday, PENDING)], { now: now + MINUTE }));
  expect([state.polling.length, state.pollingEnds]).toEqual([2, end]);
  state = run(state, { type: 'pollingEnded' }, listed([item(today, PENDING)], { now: end }));
  expect(state.pollingEnds).toBe(end + 8 * MINUTE);
});

test('applies the user’s changes at once, and a newer list replaces them', () => {
  let state = run(start(item(today, DONE)), { type: 'read', day: today });
  expect(typeOf(state)).toBe('completed_read');
  state = run(state, listed([item(today, DONE, { voicePlayAddress: 'a.mp3' })]));
  expect(findDay(state, today)).toMatchObject({
    type: 'completed_unread',
    item: { voicePlayAddress: 'a.mp3' },
  });
});

test('an outdated list does not undo a finished briefing', () => {
  const state = run(
    start(),
    { type: 'generated', day: today, item: item(today, DONE), now: noon },
    listed([item(today, PENDING)]),
  );
  expect(typeOf(state)).toBe('completed_unread');
});

test('keeps the state during a refresh and replaces it with the response', () => {
  let state = run(
    start(),
    { type: 'select', index: 3 },
    { type: 'generated', day: today, item: item(today, PENDING), now: noon },
    { type: 'generate', day: yesterday },
    { type: 'refresh', now: noon + MINUTE },
    listed([], { isServerResponse: false }),
  );
  expect([typeOf(state), typeOf(state, yesterday)]).toEqual(['pending', 'pending']);
  state = run(state, listed([]));
  expect([typeOf(state), typeOf(state, yesterday)]).toEqual(['not_completed', 'not_completed']);
  expect([state.polling, state.selected]).toEqual([[], 3]);
});

test('moves to the new day on the first refresh after midnight, and stays turned on', () => {
  const tomorrow = new Date(2026, 2, 15, 8);
  const state = run(
    start(item(today, DONE)),
    { type: 'select', index: 3 },
    { type: 'refresh', now: tomorrow.getTime() },
  );
  expect([state.lastDay, state.selected]).toEqual([tomorrow, 13]);
  expect([typeOf(state, tomorrow), typeOf(state)]).toEqual(['not_completed', 'completed_unread']);
});

test('shows only the offer while briefings are turned off', () => {
  expect(typeOf(createSectionState(noon))).toBe('not_triggered');
  const off = run(
    createSectionState(noon),
    listed([item(today, DONE)], { hasTriggerDaily: false }),
  );
  expect(typeOf(off)).toBe('not_triggered');
});
