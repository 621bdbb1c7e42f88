import {
  type AnalyticsClient,
  getPostHogClient,
  setPostHogClient,
} from '@/services/http/analytics-client';
import { getDeviceId } from '@/services/http/device-id';
import { ANALYTICS_HOST, ANALYTICS_KEY } from '@/settings';

import { deviceProperties } from './register-device';

type PostHogBinding = Pick<typeof import('./posthog'), 'PostHogProvider'> & {
  client: InstanceType<typeof import('./posthog').TidePostHog>;
};

/** Stands in where the build has no key: every call works and nothing leaves the device. */
const silentClient: AnalyticsClient = {
  capture() {},
  screen() {},
  identify() {},
  register() {},
  reset() {},
  overrideFeatureFlag() {},
  getFeatureFlags: () => undefined,
  getFeatureFlag: () => undefined,
};

let binding: PostHogBinding | null = null;
let created: Promise<void> | null = null;

/** Only for a reader who has accepted the agreements. */
export async function initAndIdentifyPostHogClient(): Promise<void> {
  created ??= createClient();
  await created;
  getPostHogClient().identify(await getDeviceId());
}

/** What the provider ties to the screens; null without a key or before the start. */
export function getPostHogBinding(): PostHogBinding | null {
  return binding;
}

async function createClient(): Promise<void> {
  if (!ANALYTICS_KEY) {
    setPostHogClient(silentClient);
    return;
  }
  // Loaded only when it's needed: it is big, and a browser would have to fetch it.
  const { PostHogProvider, TidePostHog } = await import('./posthog');
  const client = new TidePostHog(ANALYTICS_KEY, {
    host: ANALYTICS_HOST,
    captureAppLifecycleEvents: true,
    preloadFeatureFlags: false,
    // The library's own device properties would override the registered ones.
    customAppProperties: (properties) => ({ ...properties, ...deviceProperties }),
  });
  binding = { client, PostHogProvider };
  setPostHogClient(client);
}
