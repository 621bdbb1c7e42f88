import {
  CustomBriefDepth as Depth,
  CustomBriefGenerateStatus as Status,
  type CustomBriefItem,
  type CustomBriefRecord,
  CustomBriefScope as Scope,
  CustomBriefTimeRange as Range,
} from '@/services/api/types/custom-brief';

import {
  historyBucket,
  historyMeta,
  historyRows,
  historyScopeLine,
  historyScopeLineCompact,
} from './brief-history';
import { descriptionOf, itemSourceText } from './brief-item';
import {
  cardAfterDrag,
  cardLayoutOf,
  dragOffset,
  groupStepOf,
  splitDrag,
} from './deep-stack-motion';

const at = (day: number, hour: number, minute = 0) =>
  new Date(2026, 2, day, hour, minute).getTime() / 1000;

const brief = (fields: Partial<CustomBriefRecord>): CustomBriefRecord => ({
  brief_id: '1',
  config: { scope: Scope.ByChannel, time_range: Range.Last3Days, depth: Depth.TitleOnly },
  generate_status: Status.Completed,
  create_time: at(10, 8),
  total_count: 42,
  ...fields,
});

beforeEach(() => jest.useFakeTimers({ now: at(10, 9) * 1000 }));
afterEach(() => jest.useRealTimers());

test('groups briefs by calendar day', () => {
  const times = [at(10, 0), at(9, 23, 59), at(8, 8), at(11, 0)];
  expect(times.map((time) => historyBucket(time))).toEqual(['今天', '昨天', '更早', '更早']);
  expect(
    [at(10, 0, 5), at(9, 21, 40), at(7, 9, 5)].map((time) =>
      historyMeta(brief({ create_time: time })),
    ),
  ).toEqual(['0:05 · 共 42 篇', '昨天 21:40 · 共 42 篇', '3月7日 9:05 · 共 42 篇']);
  expect(historyMeta({ ...brief({}), create_time: undefined as never })).toBe('共 42 篇');
});

test('lists finished briefs below day labels, even if a day occurs twice', () => {
  const rows = historyRows([
    brief({ brief_id: 'a' }),
    brief({ brief_id: 'running', generate_status: Status.Pending }),
    brief({ brief_id: 'b' }),
    brief({ brief_id: 'c', create_time: at(9, 8) }),
    brief({ brief_id: 'd' }),
  ]);
  const shown = rows.map((row) => (row.kind === 'day' ? row.day : row.brief.brief_id));
  expect(shown).toEqual(['今天', 'a', 'b', '昨天', 'c', '今天', 'd']);
  expect(new Set(rows.map(({ key }) => key)).size).toBe(rows.length);
});

test.each([
  ['指定频道 · 甲、乙 、丙', Scope.ByChannel, '指定频道 · 甲等 3 个频道 · 3 天 · 仅标题'],
  ['指定分组 · 甲、乙', Scope.ByGroup, '指定分组 · 甲等 2 个分组 · 3 天 · 仅标题'],
  ['指定频道 · 甲、', Scope.ByChannel, undefined],
  ['指定频道', Scope.ByChannel, undefined],
  ['全部 · 甲、乙', Scope.AllChannel, undefined],
  [undefined, Scope.ByChannel, undefined],
])('shortens the scope %s only if it names several sources', (scope_summary, scope, short) => {
  const record = brief({ scope_summary });
  record.config.scope = scope;
  expect(historyScopeLineCompact(record)).toBe(short);
  expect(historyScopeLine(record)).toBe(
    scope_summary ? `${scope_summary} · 3 天 · 仅标题` : '3 天 · 仅标题',
  );
});

test('shows the source and the description of an item', () => {
  const item: CustomBriefItem = { entry_id: '1', entry_type: 7, title: '' };
  const topic = { ...item, entry_type: 12, article_count: 5 };
  expect(itemSourceText(item)).toBe('');
  expect(itemSourceText({ ...item, channel_name: 'AI 晨读', is_filler: true })).toBe(
    'AI 晨读 · 相关推荐',
  );
  expect(itemSourceText({ ...topic, pub_time: at(10, 7) })).toBe('专题 · 5 篇 · 2 小时前');
  expect(itemSourceText(topic, { hidesTopic: true })).toBe('5 篇');
  expect(descriptionOf({ ...item, summary: '<hl> </hl>', abstract: '  <hl>AI</hl> 模型 ' })).toBe(
    'AI 模型',
  );
});

test('a drag that is long enough moves by one card at most', () => {
  const targets = [-49, -48, 56, 57].map((dy) => cardAfterDrag(dy, 3, 9));
  expect(targets).toEqual([4, 3, 3, 2]);
  expect([cardAfterDrag(99, 0, 9), cardAfterDrag(-99, 9, 9), cardAfterDrag(-99, 0, 0)]).toEqual([
    0, 9, 0,
  ]);
  expect([dragOffset(100), dragOffset(-100)]).toEqual([50, -100]);
});

test('a card that is higher than the stack scrolls to its end before it flips', () => {
  expect(splitDrag(-150, 0, 200)).toEqual({ scrollOffset: 150, pull: 0 });
  expect(splitDrag(-150, 100, 200)).toEqual({ scrollOffset: 200, pull: 0 });
  expect(splitDrag(-150, 160, 200)).toEqual({ scrollOffset: 200, pull: -110 });
  expect(splitDrag(60, 0, 200)).toEqual({ scrollOffset: 0, pull: 60 });
  // The card above was taller, and its scroll offset is still animating to 0.
  expect(splitDrag(-150, 100, 0)).toEqual({ scrollOffset: 0, pull: -150 });
});

test('a long or fast horizontal swipe changes the group', () => {
  const steps = [
    groupStepOf(-51, 0),
    groupStepOf(50, 0),
    groupStepOf(20, 501),
    groupStepOf(-50, 0),
  ];
  expect(steps).toEqual([1, 0, -1, 0]);
});

test('the other cards overlap below the top card', () => {
  const heights = { top: 300, collapsed: 90 };
  const tops = [0, 1, 2, 3].map((order) => cardLayoutOf(order, order, heights).top);
  expect(tops).toEqual([0, 290, 368, 446]);
  expect(cardLayoutOf(4, -1, { ...heights, measured: 250 })).toMatchObject({
    height: 250,
    opacity: 0,
  });
});
