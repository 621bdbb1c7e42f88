import { act, renderHook } from '@testing-library/react-native';

import { formatTimeAgo } from './time';
import { useTimeText } from './use-time-text';

test('updates the text while it is shown', () => {
  jest.useFakeTimers();
  const now = Date.now() / 1000;
  const { result } = renderHook(() => useTimeText(() => formatTimeAgo(now)));
  expect(result.current).toBe('刚刚');
  act(() => jest.advanceTimersByTime(300_000));
  expect(result.current).toBe('5 分钟前');
  jest.useRealTimers();
});
