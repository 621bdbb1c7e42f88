import { getPostHogClient, tryGetPostHogClient } from '@/services/http/analytics-client';

import { getPostHogBinding, initAndIdentifyPostHogClient } from './start-analytics';

jest.mock('@/settings', () => ({ ANALYTICS_KEY: '' }));
jest.mock('@/services/http/device-id', () => ({ getDeviceId: async () => 'IMEI-1' }));

test('without a key every call works and nothing is sent', async () => {
  const fetch = jest.spyOn(globalThis, 'fetch');
  expect(tryGetPostHogClient()).toBeNull();
  expect(getPostHogClient).toThrow(
    'PostHog client not initialized. Call initAndIdentifyPostHogClient first.',
  );
  await initAndIdentifyPostHogClient();
  getPostHogClient().capture('tap');
  getPostHogClient().overrideFeatureFlag({ flag: 'on' });
  expect(getPostHogClient().getFeatureFlag('flag')).toBeUndefined();
  expect(getPostHogBinding()).toBeNull();
  expect(fetch).not.toHaveBeenCalled();
});
