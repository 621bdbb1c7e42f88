import { act, render } from '@testing-library/react-native';

import { useSuccessBanner } from './success-banner';

jest.mock('expo-router', () => ({ useNavigation: () => ({ isFocused: () => true }) }));

/** The visible banner's text; undefined once the banner starts to leave. */
let mockShown: string | undefined;
jest.mock('./Banner', () => ({
  Banner: ({ visible, text }: { visible: boolean; text: string }) => {
    mockShown = visible ? text : undefined;
    return null;
  },
}));

const pass = (ms: number) => act(() => jest.advanceTimersByTime(ms));

test.each([
  { restartsForSameText: false, next: '特别关注成功', leavesAfter: 3000 },
  { restartsForSameText: false, next: '私密订阅成功', leavesAfter: 5000 },
  { restartsForSameText: true, next: '特别关注成功', leavesAfter: 5000 },
])('$next after 2 s leaves after $leavesAfter ms', ({ next, leavesAfter, ...options }) => {
  jest.useFakeTimers();
  let show: (text: string) => void = () => {};
  function Screen() {
    const { showBanner, BannerHolder } = useSuccessBanner(options);
    show = showBanner;
    return BannerHolder;
  }
  render(<Screen />);
  act(() => show('特别关注成功'));
  pass(2000);
  act(() => show(next));
  pass(leavesAfter - 2001);
  expect(mockShown).toBe(next);
  pass(1);
  expect(mockShown).toBeUndefined();
});
