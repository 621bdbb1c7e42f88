import { findNativeModule } from '@/platform/native-module';
import {
  type DailyBlock,
  type TidewickDaily,
  TidewickDailyGenerateStatus as Status,
} from '@/services/api/types/daily';
import type { TopicRecord } from '@/services/api/types/topics';

import { syncDailyLargeWidget, syncDailySmallWidget, syncTopicWidget } from './widget-sync';

jest.mock('@/platform/native-module', () => {
  const bridge = { syncWidgetData: jest.fn(async () => {}), reloadWidgets: jest.fn() };
  return { findNativeModule: jest.fn(() => bridge) };
});

const bridge = jest.mocked(findNativeModule<{ syncWidgetData: jest.Mock }>('WidgetBridge')!);

/** The payloads that the native module received for a kind. */
function payloadsOf(kind: string): unknown[] {
  return bridge.syncWidgetData.mock.calls
    .filter(([each]) => each === kind)
    .map(([, json]) => JSON.parse(json));
}

const seconds = (text: string) => new Date(text).getTime() / 1000;

const NOW = new Date('2024-03-05T09:00:00');

const BLOCK: DailyBlock = {
  theme: '科技',
  contents: [
    {
      content: '段落',
      entry_list: [{ entry_id: 'e1', content: '正文', surface_url: ['icon-1', 'icon-2'] }],
    },
  ],
};

/** A finished briefing. Servers in Go leave out its status, 0. */
const TODAY: TidewickDaily = {
  daily_id: 'd5',
  upper_time: seconds('2024-03-05T07:30:00'),
  has_read: true,
  user_sub_channel_cnt: 12,
  sub_channel_update_cnt: 80,
  blocks: [BLOCK, { theme: '财经', contents: [{ entry_list: [] }] }, BLOCK, BLOCK, BLOCK],
};

const topics = (...ids: string[]): TopicRecord[] => ids.map((topic_id) => ({ topic_id }));

beforeEach(() => {
  jest.useFakeTimers({ now: NOW });
  jest.spyOn(console, 'log').mockImplementation();
});

afterEach(() => jest.useRealTimers());

test('the topic widget gets the first eight topics, and again when their order changes', () => {
  const ids = ['a', 'b', 'c', 'd', 'e', 'f', 'g', 'h', 'i', 'j'];
  const [first, second, ...rest] = topics(...ids);
  const list = [
    { ...first!, name: '登月', single_doc_cnt: 100 },
    { ...second!, single_doc_cnt: 99 },
    ...rest,
  ];
  syncTopicWidget(list);
  expect(payloadsOf('widget_topic')).toEqual([
    {
      items: [
        { topic_id: 'a', name: '登月', single_doc_cnt: 100, is_hot: true },
        { topic_id: 'b', name: '', single_doc_cnt: 99, is_hot: false },
        ...ids
          .slice(2, 8)
          .map((topic_id) => ({ topic_id, name: '', single_doc_cnt: 0, is_hot: false })),
      ],
      updatedAt: NOW.getTime(),
    },
  ]);
  syncTopicWidget(topics(...ids));
  expect(payloadsOf('widget_topic')).toHaveLength(1);
  syncTopicWidget(list.reverse());
  expect(payloadsOf('widget_topic')).toHaveLength(2);
});

test('the small widget gets seven days from either type of briefing record', () => {
  const late = {
    id: 'd2',
    date: new Date('2024-03-02T23:30:00'),
    title: '潮芯日报',
    recReason: undefined,
    hasRead: false,
    channelCount: 3,
    topicCount: 1,
    articleCount: 9,
    surfaceUrl: undefined,
    generateStatus: Status.Pending,
    voicePlayAddress: undefined,
  };
  const early = { ...TODAY, daily_id: 'early', upper_time: seconds('2024-03-02T00:10:00') };
  const old = { ...TODAY, daily_id: 'old', upper_time: seconds('2024-02-27T23:59:00') };
  syncDailySmallWidget([TODAY, early, late, old]);

  const none = { daily_id: '', has_read: false, generate_status: Status.NotCompleted };
  expect(payloadsOf('widget_daily_small')).toEqual([
    {
      days: [
        { date: '2024-02-28', ...none },
        { date: '2024-02-29', ...none },
        { date: '2024-03-01', ...none },
        { date: '2024-03-02', daily_id: 'd2', has_read: false, generate_status: Status.Pending },
        { date: '2024-03-03', ...none },
        { date: '2024-03-04', ...none },
        { date: '2024-03-05', daily_id: 'd5', has_read: true, generate_status: Status.Completed },
      ],
      channel_count: 12,
      article_count: 80,
      read_count: 1,
      updatedAt: NOW.getTime(),
    },
  ]);
  syncDailySmallWidget([TODAY, late]);
  expect(payloadsOf('widget_daily_small')).toHaveLength(1);
  syncDailySmallWidget([{ ...TODAY, has_read: false }, late]);
  expect(payloadsOf('widget_daily_small')).toHaveLength(2);
});

test("the large widget gets today's briefing, and again once it has sections", () => {
  syncDailyLargeWidget({ ...TODAY, upper_time: seconds('2024-03-04T23:59:00') });
  expect(payloadsOf('widget_daily_large')).toEqual([]);

  syncDailyLargeWidget({ ...TODAY, blocks: undefined });
  syncDailyLargeWidget({ ...TODAY, blocks: [] });
  syncDailyLargeWidget(TODAY);
  syncDailyLargeWidget({ ...TODAY, blocks: [BLOCK] });
  const head = { daily_id: 'd5', date: '03/05', updatedAt: NOW.getTime() };
  const science = { theme: '科技', content: '正文', avatar_url: 'icon-1', entry_id: 'e1' };
  const finance = { theme: '财经', content: '', avatar_url: '', entry_id: '' };
  expect(payloadsOf('widget_daily_large')).toEqual([
    { ...head, blocks: [], is_not_generated: true },
    { ...head, blocks: [science, finance, science, science], is_not_generated: false },
  ]);
});

test.each([
  ['missing', null],
  ['failing', new Proxy({}, { get: () => () => Promise.reject(new Error('broken')) })],
])('a %s native module causes no error', async (_, nativeModule) => {
  jest.spyOn(console, 'warn').mockImplementation();
  let widgets: typeof import('./widget-bridge');
  jest.isolateModules(() => {
    jest.doMock('@/platform/native-module', () => ({ findNativeModule: () => nativeModule }));
    widgets = jest.requireActual('./widget-bridge');
  });
  await widgets!.syncWidgetData('widget_topic', '{}');
  await widgets!.reloadWidgets();
  expect(await widgets!.consumePendingURL()).toBeNull();
  expect(await widgets!.isWidgetInstalled('DailyLargeWidget')).toBeNull();
});
