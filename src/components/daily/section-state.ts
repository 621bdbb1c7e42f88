import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import type { DailyItemData, DailyList } from '@/services/query/daily';

import { type DailyCardType, getDailyCardType } from './card-type';
import { dayBounds, DAYS, daysUntil, getDateKey, isSameDay } from './days';

/** For so long a briefing is asked after before its list is asked anew. */
const POLLING_LIMIT = 480_000;

/** What the home section knows of its days. Briefings are told apart by their local day. */
export interface SectionState {
  /** The last of them. */
  anchor: Date;
  /** The chosen day's place among them. */
  selected: number;
  /** The reader has switched the briefing on. */
  isOn: boolean;
  /** By day, as the server listed them last. */
  listed: Record<string, DailyItemData>;
  /** By day, what became known since; it wins over the list. */
  learnt: Record<string, DailyItemData>;
  /** The first seconds of the days whose request is under way. */
  generating: number[];
  /** The times, in seconds, by which the server is asked after briefings that it makes. */
  polling: number[];
  /** In milliseconds; nothing while nothing is polled. */
  pollingEnds?: number;
  /** The next answer replaces all that became known since. */
  isRefreshing: boolean;
}

export type SectionEvent =
  | { type: 'listed'; list: DailyList; isAnswer: boolean; now: number }
  | { type: 'refresh'; now: number }
  | { type: 'select'; index: number }
  | { type: 'read'; day: Date }
  | { type: 'generate'; day: Date }
  | { type: 'generated'; day: Date; item?: DailyItemData; now: number }
  | { type: 'failed'; day: Date }
  | { type: 'polled'; items: DailyItemData[] }
  | { type: 'pollingEnded' };

export const openSection = (now: number): SectionState => ({
  anchor: new Date(now),
  selected: DAYS - 1,
  isOn: false,
  listed: {},
  learnt: {},
  generating: [],
  polling: [],
  isRefreshing: false,
});

const toSeconds = (date: Date) => Math.floor(date.getTime() / 1000);
const isOnDay = (day: Date) => (seconds: number) => isSameDay(new Date(seconds * 1000), day);

/** The polling lasts for its limit, but not into another day. */
function withPolling(state: SectionState, polling: number[], now: number): SectionState {
  if (polling.length === 0) return { ...state, polling, pollingEnds: undefined };
  const midnight = new Date(now).setHours(24, 0, 0, 0);
  const pollingEnds = state.pollingEnds ?? Math.min(now + POLLING_LIMIT, midnight);
  return { ...state, polling, pollingEnds };
}

/** What became known of a day, once the server has listed its briefings anew. */
function correct(learnt: DailyItemData, listed: DailyItemData | undefined): DailyItemData {
  if (!listed) return learnt;
  const isSame = listed.id === learnt.id && listed.generateStatus === learnt.generateStatus;
  return isSame ? listed : { ...learnt, hasRead: listed.hasRead };
}

function takeList(state: SectionState, event: SectionEvent & { type: 'listed' }): SectionState {
  const { dailyList, hasTriggerDaily } = event.list;
  const isNew = state.isRefreshing && event.isAnswer;
  const listed = Object.fromEntries(dailyList.map((item) => [getDateKey(item.date), item]));
  const pending = dailyList
    .filter((item) => item.generateStatus === Status.Pending)
    .map(({ date }) => toSeconds(date));
  const learnt = Object.entries(isNew ? {} : state.learnt).map(([key, item]) => [
    key,
    correct(item, listed[key]),
  ]);
  const next = {
    ...state,
    isOn: hasTriggerDaily,
    selected: hasTriggerDaily && !state.isOn ? DAYS - 1 : state.selected,
    listed,
    learnt: Object.fromEntries(learnt),
    generating: isNew ? [] : state.generating,
    isRefreshing: state.isRefreshing && !isNew,
    pollingEnds: isNew ? undefined : state.pollingEnds,
  };
  const before = isNew ? [] : state.polling;
  return withPolling(next, [...new Set([...before, ...pending])], event.now);
}

export function reduceSection(state: SectionState, event: SectionEvent): SectionState {
  switch (event.type) {
    case 'listed':
      return takeList(state, event);
    case 'refresh': {
      const now = new Date(event.now);
      const moved = isSameDay(state.anchor, now) ? {} : { anchor: now, selected: DAYS - 1 };
      return { ...state, ...moved, isRefreshing: true };
    }
    case 'select':
      return { ...state, selected: event.index };
    case 'read': {
      const { item } = findDay(state, event.day);
      return item ? learn(state, event.day, { ...item, hasRead: true }) : state;
    }
    case 'generate':
      return { ...state, generating: [...state.generating, dayBounds(event.day).start] };
    case 'failed':
      return withoutRequest(state, event.day);
    case 'generated': {
      const { day, item, now } = event;
      const next = withoutRequest(state, day);
      if (!item) return next;
      const known = learn(next, day, item);
      if (item.generateStatus !== Status.Pending) return known;
      return withPolling(known, [...new Set([...state.polling, dayBounds(day).end])], now);
    }
    case 'polled':
      return takePolled(state, event.items);
    case 'pollingEnded':
      return { ...state, polling: [], pollingEnds: undefined };
  }
}

const learn = (state: SectionState, day: Date, item: DailyItemData) => ({
  ...state,
  learnt: { ...state.learnt, [getDateKey(day)]: item },
});

const withoutRequest = (state: SectionState, day: Date) => ({
  ...state,
  generating: state.generating.filter((start) => start !== dayBounds(day).start),
});

function takePolled(state: SectionState, items: DailyItemData[]): SectionState {
  const done = items.filter(
    ({ generateStatus }) =>
      generateStatus === Status.Completed || generateStatus === Status.NotCompleted,
  );
  const isDone = (seconds: number) => done.some(({ date }) => isOnDay(date)(seconds));
  const polling = state.polling.filter((seconds) => !isDone(seconds));
  if (polling.length === state.polling.length) return state;
  return {
    ...done.reduce((next, item) => learn(next, item.date, item), state),
    polling,
    pollingEnds: polling.length > 0 ? state.pollingEnds : undefined,
  };
}

export interface SectionDay {
  type: DailyCardType;
  item?: DailyItemData;
}

/** A day as its card shows it. */
export function findDay(state: SectionState, day: Date): SectionDay {
  const key = getDateKey(day);
  const item = state.learnt[key] ?? state.listed[key];
  const isAsked = state.isOn && state.generating.includes(dayBounds(day).start);
  const type = isAsked
    ? 'pending'
    : getDailyCardType(state.isOn, item?.generateStatus, item?.hasRead);
  return { type, item };
}

/** Whether the server may be asked to make a day's briefing: it isn't at it already. */
export function canGenerate({ generating, polling }: SectionState, day: Date): boolean {
  return !generating.includes(dayBounds(day).start) && !polling.some(isOnDay(day));
}

/** All days with their cards, for the strip and the carousel alike. */
export const sectionDays = (state: SectionState) =>
  daysUntil(state.anchor).map((date) => ({ date, ...findDay(state, date) }));
