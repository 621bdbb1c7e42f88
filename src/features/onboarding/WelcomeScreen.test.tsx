import { act, fireEvent, render, screen } from '@testing-library/react-native';
import PagerView from 'react-native-pager-view';

import { ThemeContextProvider } from '@/ui/theme';

import { GUIDE_PAGES } from './guide-pages';
import { WelcomeScreen } from './WelcomeScreen';

const mockReplace = jest.fn();
const mockNavigation = { isFocused: () => true };
jest.mock('expo-router', () => ({
  useRouter: () => ({ replace: mockReplace }),
  useNavigation: () => mockNavigation,
  useIsFocused: () => true,
}));
jest.mock('react-native-safe-area-context', () => ({
  useSafeAreaInsets: () => ({ top: 0, bottom: 0 }),
}));
jest.mock('./GuideVideo', () => ({ GuideVideo: () => null }));

jest.useFakeTimers();

test('unmounts the pager a few frames before it navigates, once, and keeps the page visible', () => {
  render(<WelcomeScreen />, { wrapper: ThemeContextProvider });
  const nativeEvent = { position: 1, offset: 0.7 };
  fireEvent(screen.UNSAFE_getByType(PagerView), 'pageScroll', { nativeEvent });
  fireEvent.press(screen.getByText('开始探索'));
  act(() => jest.advanceTimersByTime(50));
  expect(screen.UNSAFE_queryByType(PagerView)).toBeNull();
  expect(screen.getByRole('header')).toHaveTextContent(GUIDE_PAGES[2]!.title, { exact: false });
  expect(mockReplace).not.toHaveBeenCalled();

  fireEvent.press(screen.getByText('开始探索'));
  act(() => jest.advanceTimersByTime(1000));
  expect(mockReplace).toHaveBeenCalledTimes(1);
});
