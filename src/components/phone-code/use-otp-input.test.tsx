import { act, renderHook } from '@testing-library/react-native';

import { useOtpInput } from './use-otp-input';

const onComplete = jest.fn();

function start() {
  const { result } = renderHook(() => useOtpInput(onComplete));
  const type = (text: string) => {
    act(() => result.current.handleOtpChange(text));
    act(() => jest.advanceTimersByTime(300));
  };
  return { result, type };
}

beforeEach(() => jest.useFakeTimers());
afterEach(() => jest.useRealTimers());

test('extracts six digits from any text and submits each complete code once', () => {
  const { result, type } = start();
  type('12-3 a45');
  expect(result.current).toMatchObject({ otp: ['1', '2', '3', '4', '5', ''], focusedIndex: 5 });
  expect(onComplete).not.toHaveBeenCalled();
  type('12-3 a456789');
  type('1234567');
  expect(result.current).toMatchObject({ otpString: '123456', focusedIndex: 5 });
  expect(onComplete).toHaveBeenCalledTimes(1);

  type('12345');
  type('123456');
  act(() => result.current.resetOtp());
  type('123456');
  expect(onComplete).toHaveBeenCalledTimes(3);
});

test('counts down from a minute and stops', () => {
  const { result } = start();
  act(() => result.current.startCountdown());
  expect(result.current.countdown).toBe(60);
  for (let second = 0; second < 62; second++) act(() => jest.advanceTimersByTime(1000));
  expect(result.current.countdown).toBe(0);
});
