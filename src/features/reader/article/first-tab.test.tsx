import { act, renderHook } from '@testing-library/react-native';

import { keyValueStore } from '@/platform/storage/key-value-store';

import { useArticleSummaryStore } from './article-summary-store';
import { useInitialTabSeed } from './first-tab';

const STORAGE_KEY = 'article-summary-storage';

test('waits for the stored setting, but not longer than a second', async () => {
  jest.useFakeTimers();
  let resolveStored: (text: string) => void = () => {};
  jest
    .spyOn(keyValueStore, 'getItem')
    .mockReturnValueOnce(new Promise((resolve) => (resolveStored = resolve)));
  void useArticleSummaryStore.persist.rehydrate();

  const slow = renderHook(useInitialTabSeed);
  expect(slow.result.current.seeded).toBe(false);
  act(() => jest.advanceTimersByTime(1000));
  expect(slow.result.current).toEqual({ seeded: true, initialTab: 0 });

  const next = renderHook(useInitialTabSeed);
  await act(async () => resolveStored('{"state":{"preferOutlineTab":true},"version":0}'));
  expect(next.result.current).toEqual({ seeded: true, initialTab: 1 });
  expect(useArticleSummaryStore.getState()).toMatchObject({ defaultExpandAll: true });
  jest.useRealTimers();
});

test('persists only the settings', async () => {
  useArticleSummaryStore.getState().setExpandAll(false);
  useArticleSummaryStore.getState().markPaneCloseConfirmed();
  expect(JSON.parse((await keyValueStore.getItem(STORAGE_KEY)) ?? '')).toEqual({
    state: {
      defaultExpandAll: true,
      showOriginalPane: true,
      paneCloseConfirmed: true,
      preferOutlineTab: true,
    },
    version: 0,
  });
});
