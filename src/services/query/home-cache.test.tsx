import AsyncStorage from '@react-native-async-storage/async-storage';
import { QueryClient } from '@tanstack/react-query';
import { waitFor } from '@testing-library/react-native';

import { CustomBriefEntryState as State } from '@/services/api/types/custom-brief';

import { useCustomBriefEntry } from './custom-brief';
import { useDailyList } from './daily';
import { restoreHomeCache } from './home-cache';
import { queryKeys } from './keys';
import { mockResponse, renderWithCache, resetTransport } from './test-transport';

jest.mock('@/services/http/clients', () => jest.requireActual('./test-transport'));

const HOUR = 3_600_000;
const EVENING = new Date(2026, 2, 9, 21).getTime();

beforeEach(() => jest.spyOn(Date, 'now').mockReturnValue(EVENING));
afterEach(() => {
  jest.useRealTimers();
  jest.restoreAllMocks();
  resetTransport();
});

/** Returns the cached data of the home tab after a start at `time`. */
async function startAt(time: number) {
  jest.restoreAllMocks();
  jest.useFakeTimers({ now: time, doNotFake: ['nextTick', 'setImmediate'] });
  const client = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  await restoreHomeCache(client, { lower: 3, upper: 4 });
  return {
    brief: client.getQueryData(queryKeys.customBrief.entry()),
    dailies: client.getQueryData(queryKeys.daily.list(3, 4)),
  };
}

test("the next day starts with the stored briefings, but without yesterday's custom brief", async () => {
  const config = { filter_ad: true };
  mockResponse('/custom_brief/entry', () => ({
    entry_state: State.GeneratedToday,
    current_brief_id: 'b',
    has_unread: true,
    prefill_config: config,
  }));
  mockResponse('/tidewick_daily/list', ({ date_lower }) => ({
    has_trigger_daily: true,
    daily_list: date_lower === 1 ? [{ daily_id: 'd', upper_time: EVENING / 1000 }] : [],
  }));
  const { result } = renderWithCache(() => [
    useCustomBriefEntry(),
    useDailyList(1, 2, { persist: true }),
    useDailyList(2, 2),
  ]);
  await waitFor(() => expect(result.current.every(({ isSuccess }) => isSuccess)).toBe(true));

  const sameDay = await startAt(EVENING + HOUR);
  expect(sameDay.brief).toMatchObject({ entry_state: State.GeneratedToday, has_unread: true });
  const nextDay = await startAt(EVENING + 4 * HOUR);
  expect(nextDay.brief).toMatchObject({ entry_state: State.HasSavedConfig, has_unread: false });
  expect(nextDay.dailies).toMatchObject({ hasTriggerDaily: true, dailyList: [{ id: 'd' }] });
});

test('ignores stored data without a date', async () => {
  const stored = { queryKey: queryKeys.daily.list(3, 4), answer: { has_trigger_daily: true } };
  await AsyncStorage.setItem('tidewick_daily_list', JSON.stringify(stored));
  expect((await startAt(EVENING)).dailies).toBeUndefined();
});
