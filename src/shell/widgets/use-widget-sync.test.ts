import { renderHook } from '@testing-library/react-native';
import { AppState, type AppStateStatus, Linking } from 'react-native';

import { findNativeModule } from '@/platform/native-module';
import { getHotList } from '@/services/api/channels';
import { calTidewickDaily, getTidewickDaily, listTidewickDaily } from '@/services/api/daily';
import type { TidewickDaily } from '@/services/api/types/daily';
import { queryKeys } from '@/services/query/keys';
import { queryClient } from '@/services/query/query-client';
import { leaveAccount } from '@/shell/auth/last-account';

import { useWidgetSync } from './use-widget-sync';

jest.mock('@/platform/native-module', () => {
  const bridge = {
    syncWidgetData: jest.fn(async () => {}),
    reloadWidgets: jest.fn(async () => {}),
    consumePendingURL: jest.fn(async () => null),
    getInstalledWidgetKinds: jest.fn(async () => []),
  };
  return { findNativeModule: () => bridge };
});
jest.mock('@/services/api/channels');
jest.mock('@/services/api/daily');

type Operation =
  'syncWidgetData' | 'reloadWidgets' | 'consumePendingURL' | 'getInstalledWidgetKinds';

const { syncWidgetData, reloadWidgets, consumePendingURL, getInstalledWidgetKinds } =
  findNativeModule<Record<Operation, jest.Mock>>('WidgetBridge')!;

const writtenKinds = () => syncWidgetData.mock.calls.map(([kind]) => kind);

function today(daily_id: string, extra?: Partial<TidewickDaily>): TidewickDaily {
  return { daily_id, upper_time: Math.floor(Date.now() / 1000), ...extra };
}

const appStateListeners: ((state: AppStateStatus) => void)[] = [];
const changeAppState = (state: AppStateStatus) =>
  appStateListeners.forEach((listener) => listener(state));
let openURL: jest.SpyInstance;

beforeEach(() => {
  jest.useFakeTimers({ now: new Date('2024-03-05T09:00:00') });
  jest.spyOn(console, 'log').mockImplementation();
  appStateListeners.length = 0;
  openURL = jest.spyOn(Linking, 'openURL').mockResolvedValue(true);
  jest.spyOn(AppState, 'addEventListener').mockImplementation((_, listener) => {
    appStateListeners.push(listener as typeof changeAppState);
    return { remove() {} } as never;
  });
  jest.mocked(getHotList).mockRejectedValue(new Error('offline'));
  jest.mocked(listTidewickDaily).mockResolvedValue({ daily_list: [] });
});

afterEach(() => jest.useRealTimers());

test('at launch the widgets are updated from the server', async () => {
  getInstalledWidgetKinds.mockResolvedValueOnce(['DailyLargeWidget']);
  jest.mocked(listTidewickDaily).mockResolvedValue({ daily_list: [today('launch')] });
  jest.mocked(calTidewickDaily).mockResolvedValue({ tidewick_daily: today('launch') });
  jest.mocked(getTidewickDaily).mockRejectedValue(new Error('offline'));
  renderHook(useWidgetSync);
  await jest.advanceTimersByTimeAsync(0);
  expect(writtenKinds().sort()).toEqual(['widget_daily_large', 'widget_daily_small']);
  expect(getTidewickDaily).toHaveBeenCalledTimes(1);

  reloadWidgets.mockClear();
  await jest.advanceTimersByTimeAsync(5000);
  expect(reloadWidgets).toHaveBeenCalledTimes(3);
});

test("without the large widget today's briefing is not requested", async () => {
  renderHook(useWidgetSync);
  await jest.advanceTimersByTimeAsync(5000);
  expect(calTidewickDaily).not.toHaveBeenCalled();
  expect(reloadWidgets).toHaveBeenCalledTimes(3);
});

test('the widgets are cleared when an account leaves the device', async () => {
  jest.mocked(listTidewickDaily).mockResolvedValue({ daily_list: [today('private')] });
  renderHook(useWidgetSync);
  await jest.advanceTimersByTimeAsync(0);
  expect(syncWidgetData.mock.lastCall).toEqual([
    'widget_daily_small',
    expect.stringContaining('private'),
  ]);
  syncWidgetData.mockClear();
  leaveAccount();
  expect(writtenKinds()).toEqual(['widget_daily_small', 'widget_daily_large']);
  expect(JSON.stringify(syncWidgetData.mock.calls)).not.toContain('private');
});

test("a widget's link is polled at launch and on each return to the foreground", async () => {
  renderHook(useWidgetSync);
  await jest.advanceTimersByTimeAsync(470);
  consumePendingURL.mockResolvedValueOnce('tidewick://daily-detail?id=1');
  await jest.advanceTimersByTimeAsync(5000);
  expect(openURL.mock.calls).toEqual([['tidewick://daily-detail?id=1']]);
  expect(consumePendingURL).toHaveBeenCalledTimes(7);

  consumePendingURL.mockResolvedValueOnce('tidewick://channel-list');
  changeAppState('background');
  changeAppState('active');
  await jest.advanceTimersByTimeAsync(0);
  expect(openURL).toHaveBeenLastCalledWith('tidewick://channel-list');
});

test('when the app goes to the background the widgets are updated from the query cache', async () => {
  renderHook(useWidgetSync);
  await jest.advanceTimersByTimeAsync(5000);
  jest.mocked(getHotList).mockClear();
  queryClient.setQueryData(queryKeys.feed.hotTopics(), [{ topic_id: 'cached' }]);
  queryClient.setQueryData(queryKeys.daily.list(1, 2), {
    dailyList: [{ id: 'cached', date: new Date() }],
  });
  queryClient.setQueryData(queryKeys.daily.detail('gone'), { daily: undefined });
  queryClient.setQueryData(queryKeys.daily.detail('cached'), { daily: today('cached') });
  changeAppState('background');
  expect(writtenKinds()).toEqual(['widget_topic', 'widget_daily_small', 'widget_daily_large']);
  expect(getHotList).not.toHaveBeenCalled();
  queryClient.clear();
});
