import { act, renderHook } from '@testing-library/react-native';

import { reportTopicExposure } from '@/services/api/topics';
import { clearTokens, saveTokens } from '@/services/http/token-store';

import { useTopicExposures } from './use-topic-exposures';

const mockNavigation = { isFocused: () => true, addListener: () => () => {} };
jest.mock('expo-router', () => ({ useNavigation: () => mockNavigation }));
jest.mock('@/services/api/topics', () => ({ reportTopicExposure: jest.fn(async () => {}) }));

const TOPICS = [{ topic_id: 'a' }];

test('reports topics seen as a guest again after the login', async () => {
  jest.useFakeTimers();
  const { result } = renderHook(() => useTopicExposures(TOPICS as never, true));
  act(() => {
    result.current.onScroll(0, 500);
    result.current.onRowLayout('a', 0, 100);
    jest.runAllTimers();
  });
  const login = { accessToken: 'a', authToken: 'b', userId: 'lin', bId: '' };
  await act(() => saveTokens(login));
  expect(reportTopicExposure).toHaveBeenCalledTimes(1);
  act(() => jest.runAllTimers());
  await act(clearTokens);
  expect(jest.mocked(reportTopicExposure).mock.calls).toEqual([[['a']], [['a']]]);
});

test('reports visible topics during slow scrolling', () => {
  jest.useFakeTimers();
  const ids = ['a', 'b', 'c', 'd', 'e'];
  const topics = ids.map((topic_id) => ({ topic_id }));
  const { result } = renderHook(() => useTopicExposures(topics as never, true));
  act(() => {
    ids.forEach((id, index) => result.current.onRowLayout(id, index * 100, 100));
    for (let offset = 0; offset < 10; offset++) {
      result.current.onScroll(offset, 500);
      jest.advanceTimersByTime(100);
    }
  });
  expect(reportTopicExposure).toHaveBeenCalledWith(ids);
});
