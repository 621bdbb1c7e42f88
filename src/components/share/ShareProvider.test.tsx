import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { useImperativeHandle } from 'react';
import { Text } from 'react-native';

import { mockResponse, resetTransport } from '@/services/query/test-transport';

import { ShareProvider, useShareContext } from './ShareProvider';
import type { ShareSheet } from './ShareSheet';

const mockPresent = jest.fn();
const mockUseImperativeHandle = useImperativeHandle;
jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));
jest.mock('./ShareSheet', () => ({
  ShareSheet: ({ ref, url }: Parameters<typeof ShareSheet>[0]) => {
    mockUseImperativeHandle(ref, () => ({ present: () => mockPresent(url), dismiss: () => {} }));
    return null;
  },
}));
afterEach(resetTransport);

function Share() {
  const { share } = useShareContext();
  const press = () => share({ type: 'topic', topicId: 't', title: '', description: '' });
  return <Text onPress={press}>分享</Text>;
}

test('opens the share sheet even right after the app has started', async () => {
  mockResponse('/share/link/create', () => Promise.resolve({ share_url: 'https://a.example/s/1' }));
  // Without this frame, `Deferred` doesn't mount the share sheet before the press.
  jest.spyOn(globalThis, 'requestAnimationFrame').mockReturnValueOnce(0);
  const cache = new QueryClient({ defaultOptions: { mutations: { gcTime: Infinity } } });
  render(
    <QueryClientProvider client={cache}>
      <ShareProvider>
        <Share />
      </ShareProvider>
    </QueryClientProvider>,
  );
  fireEvent.press(screen.getByText('分享'));
  await waitFor(() => expect(mockPresent).toHaveBeenCalledWith('https://a.example/s/1'));
});
