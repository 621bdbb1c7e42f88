import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';

import { CustomBriefEntryState as State } from '@/services/api/types/custom-brief';
import { queryKeys } from '@/services/query/keys';
import { mockResponse, resetTransport } from '@/services/query/test-transport';
import { ThemeContextProvider } from '@/ui/theme';

import { CustomBriefEntrySection } from './CustomBriefEntrySection';

const mockCapture = jest.fn();
jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));
jest.mock('@/shell/analytics/analytics', () => ({
  useAnalytics: () => ({ capture: mockCapture }),
}));
jest.mock('@/shell/auth/use-auth', () => ({ useAuth: () => ({ isLoggedIn: true }) }));
jest.mock('@/shell/auth/use-require-login', () => ({ useRequireLogin: () => {} }));
jest.mock('expo-router', () => ({
  useRouter: () => ({}),
  useNavigation: () => ({ isFocused: () => true }),
}));
jest.mock('./CustomBriefSheets', () => ({ CustomBriefSheets: () => null }));
afterEach(resetTransport);

test('reports each state from the server, but not the one restored from the device', async () => {
  const cache = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  const queryKey = queryKeys.customBrief.entry();
  cache.setQueryData(queryKey, { entry_state: State.HasSavedConfig }, { updatedAt: 0 });
  let entry = { entry_state: State.GeneratedToday, has_unread: true };
  mockResponse('/custom_brief/entry', () => entry);
  render(
    <QueryClientProvider client={cache}>
      <ThemeContextProvider>
        <CustomBriefEntrySection />
      </ThemeContextProvider>
    </QueryClientProvider>,
  );
  screen.getByText('沿用上次的配置');
  await screen.findByText('今日简报已生成');
  const read = { ...entry, has_unread: false };
  for (entry of [entry, read]) await act(() => cache.refetchQueries({ queryKey }));
  expect(mockCapture.mock.calls).toEqual([
    ['custom_brief_entry_viewed', { entry_state: State.GeneratedToday, has_unread: true }],
    ['custom_brief_entry_viewed', { entry_state: State.GeneratedToday, has_unread: false }],
  ]);
});
