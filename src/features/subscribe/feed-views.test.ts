import type { FeedEntry } from '@/services/api/types/feed';

import { FeedViews, REPORT_DELAY, type ViewedPage } from './feed-views';

const entry = (id: string, has_read = false): FeedEntry => ({ entry_id: id, title: id, has_read });
const entries = [entry('a'), entry('b'), entry('c', true), entry('d')];
const rows = (...indexes: number[]) => indexes.map((index) => ({ entry: entries[index]!, index }));

let log: string[];
const page = (fields: Partial<ViewedPage> = {}): ViewedPage => ({
  viewStyle: 'list',
  entries,
  marksWhileScrolling: true,
  reportRead: (reported) => log.push(`report ${reported.map((one) => one.entry_id).join()}`),
  markAsRead: (ids) => log.push(`mark ${[...ids].join()}`),
  reportView: ({ card_info, duration, content_entity }) =>
    log.push(`view ${content_entity.entity_id}@${card_info.list_index} ${duration}`),
  savePosition: () => {},
  ...fields,
});
const newViews = (fields?: Partial<ViewedPage>) => {
  const views = new FeedViews();
  views.setPage(page(fields));
  views.setCurrent(true);
  return views;
};

beforeEach(() => {
  jest.useFakeTimers();
  log = [];
});
afterEach(() => jest.useRealTimers());

test('a row is reported when scrolling stops, and shown as read after it has left the screen', () => {
  const views = newViews();
  views.onVisibleRows(rows(0, 1));
  jest.advanceTimersByTime(1000);
  views.onVisibleRows(rows(1, 2));
  expect(log).toEqual(['view a@0 1000', 'mark a']);
  views.onVisibleRows(rows(2, 3));
  jest.advanceTimersByTime(REPORT_DELAY);
  expect(log.slice(2)).toEqual(['view b@1 1000', 'mark b', 'report a,b,d']);
});

test('leaving a feed sends all pending reports', () => {
  const views = newViews();
  views.onVisibleRows(rows(0, 2));
  jest.advanceTimersByTime(500);
  views.leave();
  expect(log).toEqual(['mark a', 'report a', 'view a@0 500', 'view c@2 500']);
  jest.advanceTimersByTime(REPORT_DELAY);
  expect(log).toHaveLength(4);
});

test('rows of a hidden page are neither reported nor timed', () => {
  const views = newViews();
  views.setCurrent(false);
  views.onVisibleRows(rows(0));
  jest.advanceTimersByTime(REPORT_DELAY);
  expect(log).toEqual([]);
  views.setCurrent(true);
  jest.advanceTimersByTime(REPORT_DELAY);
  expect(log).toEqual(['report a']);
});

test('reports only view times if marking while scrolling is off', () => {
  const views = newViews({ marksWhileScrolling: false });
  views.onVisibleRows(rows(0));
  jest.advanceTimersByTime(REPORT_DELAY);
  views.onVisibleRows([]);
  expect(log).toEqual([`view a@0 ${REPORT_DELAY}`]);
});

test('a card of the stack is reported when it appears, and shown as read when the user moves on', () => {
  const views = newViews({ viewStyle: 'large' });
  views.onCardShown(0);
  views.onCardShown(0);
  views.onCardChange(0, 1);
  expect(log).toEqual(['report a', 'report b', 'mark a']);
});
