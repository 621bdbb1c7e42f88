import { act, render, screen } from '@testing-library/react-native';

import { ThemeContextProvider } from '@/ui/theme';

import { MyTopicsSectionHeader } from './MyTopicsSectionHeader';

const mockCapture = jest.fn();
jest.mock('@/shell/analytics/analytics', () => ({
  useAnalytics: () => ({ capture: mockCapture }),
}));
jest.mock('expo-router', () => ({ useRouter: () => ({}) }));

test('reports the number of topics once, with the first count from the server', async () => {
  const header = (totalCount: number, isLoaded: boolean) => (
    <MyTopicsSectionHeader totalCount={totalCount} isLoaded={isLoaded} />
  );
  render(header(3, false), { wrapper: ThemeContextProvider });
  await act(async () => {});
  expect(mockCapture).not.toHaveBeenCalled();
  screen.rerender(header(7, true));
  screen.rerender(header(8, true));
  expect(mockCapture.mock.calls).toEqual([['topic_newest_num_viewd', { topic_num: 7 }]]);
});
