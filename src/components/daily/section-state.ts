import { TidewickDailyGenerateStatus as Status } from '@/services/api/types/daily';
import type { DailyItemData, DailyList } from '@/services/query/daily';

import { type DailyCardType, getDailyCardType } from './card-type';
import { dayBounds, DAYS, daysUntil, getDateKey, isSameDay } from './days';

/** Maximum polling time before the list is refetched instead, in milliseconds. */
const POLLING_LIMIT = 480_000;

/** State of the home tab's briefing section. Briefings are identified by their local day. */
export interface SectionState {
  lastDay: Date;
  /** Index of the selected day. */
  selected: number;
  /** The user has turned on daily briefings. */
  isOn: boolean;
  /** The server's last list, by day. */
  listed: Record<string, DailyItemData>;
  /** Changes since that list, by day, such as new briefings. They take precedence over `listed`. */
  overrides: Record<string, DailyItemData>;
  /** Days whose generate request is running. Each is the first second of its day. */
  generating: number[];
  /** Days whose briefings the server is generating, as timestamps in seconds for polling. */
  polling: number[];
  /** When polling stops, in milliseconds. Undefined while nothing is polled. */
  pollingEnds?: number;
  /** A refresh is running. The next response of the list resets `overrides`. */
  isRefreshing: boolean;
}

export type SectionEvent =
  | { type: 'listed'; list: DailyList; isServerResponse: boolean; now: number }
  | { type: 'refresh'; now: number }
  | { type: 'select'; index: number }
  | { type: 'read'; day: Date }
  | { type: 'generate'; day: Date }
  | { type: 'generated'; day: Date; item?: DailyItemData; now: number }
  | { type: 'failed'; day: Date }
  | { type: 'polled'; items: DailyItemData[] }
  | { type: 'pollingEnded' };

export const createSectionState = (now: number): SectionState => ({
  lastDay: new Date(now),
  selected: DAYS - 1,
  isOn: false,
  listed: {},
  overrides: {},
  generating: [],
  polling: [],
  isRefreshing: false,
});

const toSeconds = (date: Date) => Math.floor(date.getTime() / 1000);
const isOnDay = (day: Date) => (seconds: number) => isSameDay(new Date(seconds * 1000), day);

/** Polling stops after `POLLING_LIMIT`, or at midnight if that is earlier. */
function withPolling(state: SectionState, polling: number[], now: number): SectionState {
  if (polling.length === 0) return { ...state, polling, pollingEnds: undefined };
  const midnight = new Date(now).setHours(24, 0, 0, 0);
  const pollingEnds = state.pollingEnds ?? Math.min(now + POLLING_LIMIT, midnight);
  return { ...state, polling, pollingEnds };
}

/**
 * Merges a day's override with the server's new list. If their briefings or states differ, the list
 * may be outdated, so only its `hasRead` is used.
 */
function mergeWithList(override: DailyItemData, listed: DailyItemData | undefined): DailyItemData {
  if (!listed) return override;
  const isSame = listed.id === override.id && listed.generateStatus === override.generateStatus;
  return isSame ? listed : { ...override, hasRead: listed.hasRead };
}

function applyList(state: SectionState, event: SectionEvent & { type: 'listed' }): SectionState {
  const { dailyList, hasTriggerDaily } = event.list;
  const isNew = state.isRefreshing && event.isServerResponse;
  const listed = Object.fromEntries(dailyList.map((item) => [getDateKey(item.date), item]));
  const pending = dailyList
    .filter((item) => item.generateStatus === Status.Pending)
    .map(({ date }) => toSeconds(date));
  const overrides = Object.entries(isNew ? {} : state.overrides).map(([key, item]) => [
    key,
    mergeWithList(item, listed[key]),
  ]);
  const next = {
    ...state,
    isOn: hasTriggerDaily,
    selected: hasTriggerDaily && !state.isOn ? DAYS - 1 : state.selected,
    listed,
    overrides: Object.fromEntries(overrides),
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
      return applyList(state, event);
    case 'refresh': {
      const now = new Date(event.now);
      const moved = isSameDay(state.lastDay, now) ? {} : { lastDay: now, selected: DAYS - 1 };
      return { ...state, ...moved, isRefreshing: true };
    }
    case 'select':
      return { ...state, selected: event.index };
    case 'read': {
      const { item } = findDay(state, event.day);
      return item ? withOverride(state, event.day, { ...item, hasRead: true }) : state;
    }
    case 'generate':
      return { ...state, generating: [...state.generating, dayBounds(event.day).start] };
    case 'failed':
      return withoutRequest(state, event.day);
    case 'generated': {
      const { day, item, now } = event;
      const next = withoutRequest(state, day);
      if (!item) return next;
      const updated = withOverride(next, day, item);
      if (item.generateStatus !== Status.Pending) return updated;
      return withPolling(updated, [...new Set([...state.polling, dayBounds(day).end])], now);
    }
    case 'polled':
      return applyPolled(state, event.items);
    case 'pollingEnded':
      return { ...state, polling: [], pollingEnds: undefined };
  }
}

const withOverride = (state: SectionState, day: Date, item: DailyItemData) => ({
  ...state,
  overrides: { ...state.overrides, [getDateKey(day)]: item },
});

const withoutRequest = (state: SectionState, day: Date) => ({
  ...state,
  generating: state.generating.filter((start) => start !== dayBounds(day).start),
});

function applyPolled(state: SectionState, items: DailyItemData[]): SectionState {
  const done = items.filter(
    ({ generateStatus }) =>
      generateStatus === Status.Completed || generateStatus === Status.NotCompleted,
  );
  const isDone = (seconds: number) => done.some(({ date }) => isOnDay(date)(seconds));
  const polling = state.polling.filter((seconds) => !isDone(seconds));
  if (polling.length === state.polling.length) return state;
  return {
    ...done.reduce((next, item) => withOverride(next, item.date, item), state),
    polling,
    pollingEnds: polling.length > 0 ? state.pollingEnds : undefined,
  };
}

export interface SectionDay {
  type: DailyCardType;
  item?: DailyItemData;
}

/** A day's briefing and the state of its card. */
export function findDay(state: SectionState, day: Date): SectionDay {
  const key = getDateKey(day);
  const item = state.overrides[key] ?? state.listed[key];
  const isRequested = state.isOn && state.generating.includes(dayBounds(day).start);
  const type = isRequested
    ? 'pending'
    : getDailyCardType(state.isOn, item?.generateStatus, item?.hasRead);
  return { type, item };
}

/** False if the day's briefing is already being generated. */
export function canGenerate({ generating, polling }: SectionState, day: Date): boolean {
  return !generating.includes(dayBounds(day).start) && !polling.some(isOnDay(day));
}

/** All days with their cards, for the date strip and the carousel. */
export const sectionDays = (state: SectionState) =>
  daysUntil(state.lastDay).map((date) => ({ date, ...findDay(state, date) }));
