import { fireEvent, render, screen, waitFor } from '@testing-library/react-native';
import { Linking, Text } from 'react-native';

import { tryGetPostHogClient } from '@/services/http/analytics-client';

import { TidePostHog } from './posthog';
import { PostHogContextProvider } from './PostHogContextProvider';
import { getPostHogBinding, initAndIdentifyPostHogClient } from './start-analytics';

jest.mock('@/settings', () => ({
  ANALYTICS_KEY: 'phc_test',
  ANALYTICS_HOST: 'https://analytics.test',
}));
jest.mock('@/services/http/device-id', () => ({ getDeviceId: async () => 'IMEI-1' }));
jest.mock('expo-router', () => ({ usePathname: () => '/profile-settings' }));

interface Message {
  event: string;
  properties: Record<string, unknown>;
}

const PHONE = '13812345678';

const fetch = jest.spyOn(globalThis, 'fetch');
beforeEach(() => {
  fetch.mockImplementation(async () => new Response('{}', { status: 200 }));
});

test('events contain our device properties, but no screen texts and no link parameters', async () => {
  jest.spyOn(Linking, 'getInitialURL').mockResolvedValue('tidewick://app/wx/oauth?code=secret');
  await initAndIdentifyPostHogClient();
  const { client } = getPostHogBinding()!;
  const messages: Message[] = [];
  for (const type of ['capture', 'autocapture', 'screen']) {
    client.on(type, (message: Message) => messages.push(message));
  }
  render(
    <PostHogContextProvider>
      <Text accessibilityLabel={`手机号 ${PHONE}`} testID={PHONE}>
        {PHONE}
      </Text>
    </PostHogContextProvider>,
  );
  const touched = screen.getByText(PHONE);
  fireEvent(touched, 'touchEndCapture', {
    _targetInst: (touched as unknown as { _fiber: unknown })._fiber,
    nativeEvent: { pageX: 1, pageY: 2 },
  });
  const sent = (event: string) => messages.find((message) => message.event === event)?.properties;
  await waitFor(() => expect(sent('Application Opened')).toBeDefined());
  expect(sent('Application Opened')).toMatchObject({ url: 'tidewick://app/wx/oauth' });
  expect(sent('$autocapture')?.$elements).toContainEqual({ tag_name: 'Text' });
  expect(JSON.stringify(messages)).not.toMatch(/138|secret/);

  tryGetPostHogClient()?.capture('tap');
  expect(sent('tap')).toMatchObject({ $device_type: 'Android' });
});

test('a long queue stored by an older version is shortened at the first event, and sends no texts', async () => {
  const queue = Array.from({ length: 1000 }, (_, index) => ({
    message: {
      event: '$autocapture',
      properties: { index, $elements: [{ tag_name: 'Text', $el_text: PHONE }] },
    },
  }));
  const stored = JSON.stringify({ version: 'v1', content: { queue } });
  const client = new TidePostHog('phc_test', {
    preloadFeatureFlags: false,
    disableCompression: true,
    customStorage: { getItem: () => stored, setItem() {} },
  });
  client.capture('tap');
  await client.shutdown();

  const batches = fetch.mock.calls.filter(([url]) => String(url).includes('/batch'));
  const sent = batches.flatMap(
    ([, options]) => JSON.parse(String(options?.body)).batch as Message[],
  );
  expect(sent).toHaveLength(100);
  expect(sent.map(({ properties }) => properties.index)).toContain(999);
  expect(sent.map(({ event }) => event)).toContain('tap');
  expect(JSON.stringify(sent)).not.toContain(PHONE);
});

test('there is one client, which uses our flags and never fetches its own', async () => {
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

  const requestedUrls = fetch.mock.calls.map(([url]) => String(url));
  expect(requestedUrls).toContainEqual(expect.stringContaining('https://analytics.test/batch'));
  expect(requestedUrls.filter((url) => url.includes('/flags'))).toEqual([]);
});
