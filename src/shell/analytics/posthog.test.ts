import { getPostHogBinding, initAndIdentifyPostHogClient } from './start-analytics';

jest.mock('@/settings', () => ({
  ANALYTICS_KEY: 'phc_test',
  ANALYTICS_HOST: 'https://analytics.test',
}));
jest.mock('@/services/http/device-id', () => ({ getDeviceId: async () => 'IMEI-1' }));

test('there is one client, which reads our flags and never asks for its own', async () => {
  const fetch = jest
    .spyOn(globalThis, 'fetch')
    .mockImplementation(async () => new Response('{}', { status: 200 }));
  await Promise.all([initAndIdentifyPostHogClient(), initAndIdentifyPostHogClient()]);
  const client = getPostHogBinding()!.client;
  await initAndIdentifyPostHogClient();
  expect(getPostHogBinding()!.client).toBe(client);
  expect(client.getDistinctId()).toBe('IMEI-1');

  await client.overrideFeatureFlag({ digest: 'test' });
  expect(client.getFeatureFlags()).toEqual({ digest: 'test' });
  expect(client.getFeatureFlag('digest')).toBe('test');
  client.identify('reader');
  await client.reloadFeatureFlagsAsync();
  await client.shutdown();

  const asked = fetch.mock.calls.map(([url]) => String(url));
  expect(asked).toContainEqual(expect.stringContaining('https://analytics.test/batch'));
  expect(asked.filter((url) => url.includes('/flags'))).toEqual([]);
});
