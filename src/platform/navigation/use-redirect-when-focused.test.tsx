import { act, renderHook } from '@testing-library/react-native';

import { useRunWhenFocused } from './use-redirect-when-focused';

let mockIsFocused = true;
jest.mock('expo-router', () => {
  const navigation = { isFocused: () => mockIsFocused };
  return { useNavigation: () => navigation, useIsFocused: () => mockIsFocused };
});

test('acts at once if the screen is focused, else on return, and never after an unmount', () => {
  jest.useFakeTimers();
  const leave = jest.fn();
  const { result, rerender, unmount } = renderHook(useRunWhenFocused);
  const setFocused = (isFocused: boolean) => {
    mockIsFocused = isFocused;
    rerender({});
    act(() => jest.runAllTimers());
  };
  act(() => result.current(leave));
  expect(leave).toHaveBeenCalledTimes(1);

  setFocused(false);
  act(() => result.current(leave));
  act(() => jest.runAllTimers());
  expect(leave).toHaveBeenCalledTimes(1);
  setFocused(true);
  setFocused(false);
  setFocused(true);
  expect(leave).toHaveBeenCalledTimes(2);

  unmount();
  act(() => result.current(leave));
  expect(leave).toHaveBeenCalledTimes(2);
});
