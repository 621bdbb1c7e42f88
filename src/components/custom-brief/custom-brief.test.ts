import {
  CustomBriefDepth as Depth,
  CustomBriefScope as Scope,
  type CustomBriefConfig,
} from '@/services/api/types/custom-brief';

import { configSummary, defaultConfig, depthNote, normalizeConfig } from './brief-config';
import { useCustomBriefConfigStore } from './config-store';
import { allToggled, hasAll, matching, toggled } from './picker-choice';
import { CreepingProgress, creepStep, progressHint, progressPct } from './progress';
import { intentOf, ratioOf, nearestStop } from './slider-motion';

test('completes a saved configuration and keeps disabled options disabled', () => {
  const saved = { scope: Scope.ByGroup, include_subscribed_topics: false, filter_ad: false };
  const config = normalizeConfig({ ...saved, channel_ids: null } as unknown as CustomBriefConfig);
  expect(config).toMatchObject({ ...saved, filter_ad: true, channel_ids: [], depth: Depth.Brief });
  expect(configSummary(config)).toBe('分组 0 个 · 24 小时内 · 简短');
  expect(configSummary(defaultConfig())).toBe('全部频道 · 24 小时内 · 简短');
});

test.each([
  [Depth.TitleOnly, undefined, '上限 500 篇'],
  [Depth.TitleOnly, 1200, '全部 1200 篇'],
  [Depth.Brief, undefined, '精选 60 篇内'],
  [Depth.Deep, 1200, '精选 60 篇'],
  [Depth.Deep, 0, '精选 0 篇'],
])('depth %s with an estimate of %s shows %s', (depth, count, note) => {
  expect(depthNote(depth, count)).toBe(note);
});

test('keywords are trimmed and not duplicated', () => {
  const store = useCustomBriefConfigStore;
  const { setIncludeDraft, addKeyword, removeKeyword, reset } = store.getState();
  reset();
  for (const draft of [' AI ', 'AI', '  ']) {
    setIncludeDraft(draft);
    addKeyword('include');
  }
  expect(store.getState()).toMatchObject({
    config: { include_keywords: ['AI'] },
    includeDraft: '  ',
  });
  removeKeyword('include', 'AI');
  expect(store.getState().config.include_keywords).toEqual([]);
});

test('select all only changes the items that match the search', () => {
  const items = [{ name: 'AI 晨读' }, { name: '商业切片' }];
  expect(matching(items, ' ai ')).toEqual([items[0]]);
  expect(matching(items, ' ')).toEqual(items);
  expect(allToggled(['x', 'a'], ['a', 'b'])).toEqual(['x', 'a', 'b']);
  expect(allToggled(['x', 'a', 'b'], ['a', 'b'])).toEqual(['x']);
  expect(hasAll([], [])).toBe(false);
  expect(toggled(['a', 'b'], 'a')).toEqual(['b']);
});

test.each([
  [undefined, 4],
  [3.4, 4],
  [99.5, 100],
  [250, 100],
])('a progress of %s is displayed as %s percent', (progress, percent) => {
  expect(progressPct(progress)).toBe(percent);
});

test('the displayed progress rises in steps and never decreases', () => {
  expect(creepStep(4, 100)).toBe(20);
  expect(creepStep(99.9, 100)).toBe(100);
  expect(creepStep(60, 40)).toBe(60);
  expect(progressHint(0)).toContain('预计2分钟');
});

test('all components show the same progress, which is reset for another brief', () => {
  jest.useFakeTimers();
  const creeping = new CreepingProgress();
  const shown = (briefId: string) => Math.round(creeping.shownFor({ briefId }));
  const stops = [creeping.start(), creeping.start()];
  creeping.report({ briefId: 'a' });
  creeping.report({ briefId: 'a', progress: 25 });
  expect(shown('a')).toBe(25);
  creeping.report({ briefId: 'a', progress: 85 });
  stops.pop()?.();
  jest.advanceTimersByTime(500);
  expect(shown('a')).toBe(35);
  expect(shown('b')).toBe(4);
  creeping.report({ briefId: 'b', progress: 0 });
  expect(shown('b')).toBe(4);
  stops.pop()?.();
  expect(jest.getTimerCount()).toBe(0);
  jest.useRealTimers();
});

test('the slider handles horizontal drags and snaps to the nearest stop', () => {
  const travel = 200;
  expect([11, 61, 62, 161, 162, 500].map((x) => nearestStop(x, travel))).toEqual([
    0, 0, 1, 1, 2, 2,
  ]);
  expect(ratioOf(50, 0)).toBe(0);
  expect(intentOf(3, 10)).toBe('unclear');
  expect(intentOf(-4, 3)).toBe('drag');
  expect(intentOf(8, 11)).toBe('scroll');
  expect(intentOf(20, 11)).toBe('drag');
});
