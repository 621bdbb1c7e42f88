import { act, renderHook } from '@testing-library/react-native';

import { useToastStore } from '@/ui/toast';

import { useChannelSelection } from './use-channel-selection';

const channels = Array.from({ length: 60 }, (_, index) => ({ channel_id: `c${index}` }));
const [first, , third] = channels as [{ channel_id: string }, unknown, { channel_id: string }];

test('preselects the first eight recommendations once', () => {
  const { result, rerender } = renderHook(useChannelSelection, {
    initialProps: [] as typeof channels,
  });
  rerender(channels);
  expect(result.current.chosen).toEqual(channels.slice(0, 8));
  for (const channel of channels.slice(0, 8)) act(() => void result.current.toggle(channel));
  rerender([]);
  rerender(channels);
  expect(result.current.chosen).toEqual([]);
});

test('preselects nothing if the user has already selected a channel', () => {
  const { result, rerender } = renderHook(useChannelSelection, {
    initialProps: [] as typeof channels,
  });
  act(() => void result.current.toggle(third));
  rerender(channels);
  expect(result.current.chosen).toEqual([third]);
});

test('at most fifty channels can be selected', () => {
  const { result } = renderHook(() => useChannelSelection(channels));
  for (const channel of channels.slice(8)) act(() => void result.current.toggle(channel));
  expect(result.current.chosen).toHaveLength(50);
  expect(useToastStore.getState().text).toBe('最多选择 50 个频道');
  act(() => void result.current.toggle(first));
  expect(result.current.chosen).toHaveLength(49);
});
