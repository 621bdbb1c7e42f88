import { QueryClient, QueryClientProvider, skipToken, useQuery } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import type { EntryChannel } from '@/services/api/types/channels';
import { ApiError } from '@/services/http/errors';
import { syncChannelSubscriptionStatus } from '@/services/query/sync-channel-subscription';
import { mockResponse, resetTransport, requestsTo, settle } from '@/services/query/test-transport';
import { ThemeContextProvider } from '@/ui/theme';
import { useToastStore } from '@/ui/toast';

import { articleCard, articleEntity } from './card-analytics';
import { CardFooter } from './CardFooter';
import { DislikeReason } from './dislike-reasons';
import { FeedbackPopover } from './FeedbackPopover';

const mockCapture = jest.fn();
jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));
jest.mock('@/shell/analytics/analytics', () => ({
  useAnalytics: () => ({ capture: mockCapture }),
}));
jest.mock('@/shell/auth/use-require-login', () => ({
  useRequireLogin: () => (action: () => void) => action(),
}));
beforeEach(() => mockCapture.mockClear());
afterEach(resetTransport);

const report = {
  cardInfo: articleCard('large', 2),
  contentEntity: articleEntity({ entry_id: 'a', title: '潮汐' }),
  source: 'recommendation',
};
const cache = new QueryClient({ defaultOptions: { mutations: { gcTime: Infinity } } });
const CHANNEL_KEY = ['homeRecommend', 'card'];
const Card = () => (
  <CardFooter
    {...report}
    channel={useQuery<EntryChannel>({ queryKey: CHANNEL_KEY, queryFn: skipToken }).data}
  />
);
const footer = () => (
  <QueryClientProvider client={cache}>
    <ThemeContextProvider>
      <Card />
    </ThemeContextProvider>
  </QueryClientProvider>
);

test('subscribes to a channel from a card, also after a failed first try', async () => {
  const path = '/user_subscribe/upsert';
  mockResponse(path, () => Promise.reject(new ApiError(500, '')));
  cache.setQueryData(CHANNEL_KEY, { channel_id: 'c', name: '海岸' });
  render(footer());
  fireEvent.press(screen.getByLabelText('订阅'));
  fireEvent.press(screen.getByLabelText('订阅'));
  await settle();
  expect(requestsTo(path)).toHaveLength(1);
  expect(useToastStore.getState().text).toBe('订阅失败，请稍后重试');
  expect(mockCapture).not.toHaveBeenCalled();

  mockResponse(path, () => Promise.resolve({}));
  fireEvent.press(screen.getByLabelText('订阅'));
  await settle();
  expect(screen.getByText('已订阅')).toBeTruthy();
  expect(mockCapture.mock.calls).toEqual([
    [
      'card_interacted',
      expect.objectContaining({ article_card_interaction: 'channel_subscribed' }),
    ],
  ]);

  // The user unsubscribes on another screen.
  await act(async () => syncChannelSubscriptionStatus(cache, 'c', false));
  expect(screen.getByLabelText('订阅')).toBeTruthy();
  cache.clear();
});

test('passes the reasons on in the order of selection and logs them in display order', () => {
  const onConfirm = jest.fn();
  render(
    <ThemeContextProvider>
      <FeedbackPopover
        {...report}
        visible
        anchorPosition={{ x: 0, y: 0 }}
        onClose={() => {}}
        onConfirm={onConfirm}
      />
    </ThemeContextProvider>,
  );
  for (const text of ['内容过时', '令人不适', '不喜欢此类内容', '令人不适', '确定']) {
    fireEvent.press(screen.getByText(text));
  }
  expect(onConfirm).toHaveBeenCalledWith([
    DislikeReason.ContentTooOld,
    DislikeReason.DislikeContent,
  ]);
  expect(mockCapture).toHaveBeenCalledWith(
    'card_feedback_submitted',
    expect.objectContaining({ feedback_content: '不喜欢此类内容,内容过时' }),
  );
});
