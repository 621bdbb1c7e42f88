import { act, render } from '@testing-library/react-native';

import { ThemeContextProvider } from '@/ui/theme';

import { GuideVideo } from './GuideVideo';

const mockPlayer = {
  currentTime: 0,
  status: 'readyToPlay',
  play: jest.fn(),
  addListener: () => ({ remove() {} }),
};
jest.mock('expo-video', () => ({ useVideoPlayer: () => mockPlayer, VideoView: 'VideoView' }));

const reach = jest.fn();
const guide = (page: number) => (
  <ThemeContextProvider>
    <GuideVideo page={page} onReachPage={reach} />
  </ThemeContextProvider>
);
const showTime = (seconds: number) => {
  mockPlayer.currentTime = seconds;
  act(() => jest.advanceTimersByTime(100));
};

beforeEach(() => {
  jest.useFakeTimers();
  mockPlayer.currentTime = 0;
});
afterEach(() => jest.useRealTimers());

test('the playing video turns the page without seeking', () => {
  const { rerender } = render(guide(0));
  showTime(4.2);
  expect(reach).not.toHaveBeenCalled();
  showTime(4.35);
  expect(reach).toHaveBeenLastCalledWith(1);
  rerender(guide(1));
  expect(mockPlayer.currentTime).toBe(4.35);
});

test('after a swipe the video turns pages only once it has reached the new page', () => {
  const { rerender } = render(guide(0));
  showTime(12);
  reach.mockClear();
  rerender(guide(1));
  expect(mockPlayer.currentTime).toBe(4.3);
  showTime(12.1);
  showTime(0.2);
  expect(reach).not.toHaveBeenCalled();
  showTime(4.29);
  showTime(11.5);
  expect(reach.mock.calls).toEqual([[2]]);
});
