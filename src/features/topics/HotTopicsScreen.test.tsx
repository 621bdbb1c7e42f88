import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, render, screen } from '@testing-library/react-native';
import { SafeAreaProvider } from 'react-native-safe-area-context';

import { hotTopics } from '@/services/query/hot-list';
import { syncChannelSubscriptionStatus } from '@/services/query/sync-channel-subscription';
import { mockResponse, resetTransport } from '@/services/query/test-transport';
import { ThemeContextProvider } from '@/ui/theme';

import { HotTopicsScreen } from './HotTopicsScreen';

const mockCapture = jest.fn();
jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));
jest.mock('@/shell/analytics/analytics', () => ({
  useAnalytics: () => ({ capture: mockCapture }),
}));
const mockNavigation = { isFocused: () => true, addListener: () => () => {} };
jest.mock('expo-router', () => ({
  useRouter: () => ({}),
  useNavigation: () => mockNavigation,
  useFocusEffect() {},
}));
afterEach(resetTransport);

const WINDOW = {
  frame: { x: 0, y: 0, width: 400, height: 860 },
  insets: { top: 0, right: 0, bottom: 0, left: 0 },
};

const topic = (topic_id: string, single_doc_cnt: number) => ({
  topic_id,
  name: `专题${topic_id}`,
  single_doc_cnt,
  related_article: [{ entry_id: '1', channel: { channel_id: 'c', has_subscribed: false } }],
});

test('reports viewed topics when the ranking changes or unmounts, not after subscribing', async () => {
  let ranking = [topic('a', 3), topic('b', 2)];
  mockResponse('/hot/list?query_type=0', () => ({ topic: ranking }));
  const cache = new QueryClient({ defaultOptions: { queries: { gcTime: Infinity } } });
  render(
    <QueryClientProvider client={cache}>
      <SafeAreaProvider initialMetrics={WINDOW}>
        <ThemeContextProvider>
          <HotTopicsScreen />
        </ThemeContextProvider>
      </SafeAreaProvider>
    </QueryClientProvider>,
  );
  await screen.findByText('专题a');
  await act(async () => syncChannelSubscriptionStatus(cache, 'c', true));
  expect(cache.getQueryData(hotTopics.queryKey)?.[0]?.related_article).toMatchObject([
    { channel: { has_subscribed: true } },
  ]);
  expect(mockCapture).not.toHaveBeenCalled();

  const reported = () =>
    mockCapture.mock.calls.map(([event, { content_entity }]) => [
      event,
      content_entity.article_num,
    ]);
  ranking = [topic('a', 5)];
  await act(() => cache.refetchQueries({ queryKey: hotTopics.queryKey }));
  expect(reported()).toEqual([
    ['topic_hotrank_item_viewed', 3],
    ['topic_hotrank_item_viewed', 2],
  ]);
  screen.unmount();
  expect(reported().slice(2)).toEqual([['topic_hotrank_item_viewed', 5]]);
  // Stops the queries' timers. Where Jest runs without workers, it would wait for them to end.
  cache.clear();
});
