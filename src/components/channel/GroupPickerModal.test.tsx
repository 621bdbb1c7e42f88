import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { act, fireEvent, render, screen } from '@testing-library/react-native';

import { closeOverlays, setOverlaysHidden } from '@/ui/overlays';
import { ThemeContextProvider } from '@/ui/theme';

import { GroupPickerModal } from './GroupPickerModal';

const mockPresent = jest.fn();
jest.mock('@/ui/BottomSheetModal', () => ({
  BottomSheetModal: ({ ref }: { ref: { current: unknown } }) => {
    ref.current = { present: mockPresent, dismiss: async () => {} };
    return null;
  },
}));
jest.mock('@/services/query/subscriptions', () => ({
  useSubscriptionGroups: () => ({ data: [], refetch: jest.fn() }),
  useMoveSubscriptionGroup: jest.fn(),
  useUpsertSubscriptionGroup: jest.fn(),
}));

test('keeps the typed group name during a login, and closes the dialog with its page', () => {
  const onClose = jest.fn();
  render(
    <QueryClientProvider client={new QueryClient()}>
      <GroupPickerModal open focusCreate channelIds={['1']} onClose={onClose} />
    </QueryClientProvider>,
    { wrapper: ThemeContextProvider },
  );
  const field = () => screen.queryByPlaceholderText(/在此输入分组名称/);
  fireEvent.changeText(field()!, '睡前');
  act(() => setOverlaysHidden(true));
  expect(field()).toBeNull();
  act(() => setOverlaysHidden(false));
  expect(field()?.props.value).toBe('睡前');

  act(closeOverlays);
  expect(onClose).toHaveBeenCalledTimes(1);
  expect(mockPresent).not.toHaveBeenCalled();
});
