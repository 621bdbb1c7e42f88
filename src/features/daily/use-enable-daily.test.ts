import { act } from '@testing-library/react-native';

import { TidewickDailyGenerateStatus } from '@/services/api/types/daily';
import {
  mockResponse,
  renderWithCache,
  resetTransport,
  settle,
} from '@/services/query/test-transport';

import { useEnableDaily } from './use-enable-daily';

const mockCapture = jest.fn();
const mockNavigation = { isFocused: () => true };
jest.mock('@/services/http/clients', () => jest.requireActual('@/services/query/test-transport'));
jest.mock('@/shell/analytics/analytics', () => ({
  useAnalytics: () => ({ capture: mockCapture }),
}));
jest.mock('expo-router', () => ({
  useRouter: () => ({ replace() {} }),
  useNavigation: () => mockNavigation,
  useIsFocused: () => true,
}));
afterEach(resetTransport);

test('the click event contains today’s briefing, without its article count', async () => {
  const daily = {
    daily_id: 'd',
    title: '早报',
    upper_time: Date.now() / 1000,
    sub_channel_update_cnt: 9,
    generate_status: TidewickDailyGenerateStatus.Completed,
  };
  mockResponse('/tidewick_daily/list', () => ({ daily_list: [daily] }));
  const { result } = renderWithCache(() => useEnableDaily(() => {}));
  await settle();
  act(() => void result.current.enable());
  await settle();
  expect(mockCapture.mock.calls).toEqual([
    [
      'daily_card_enable_clicked',
      {
        content_entity: {
          entity_type: 'daily',
          entity_id: 'd',
          daily_id: 'd',
          entity_title: '早报',
        },
        daily_status: TidewickDailyGenerateStatus.Completed,
      },
    ],
  ]);
});
