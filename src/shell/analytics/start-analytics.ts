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

/** Replaces PostHog if the build has no key: every call works, and nothing is sent. */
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
let clientCreation: Promise<void> | null = null;

/** Call it only after the user has accepted the agreements. */
export async function initAndIdentifyPostHogClient(): Promise<void> {
  clientCreation ??= createClient();
  await clientCreation;
  getPostHogClient().identify(await getDeviceId());
}

/** PostHog's client and React provider. Null without a key, and before the client is created. */
export function getPostHogBinding(): PostHogBinding | null {
  return binding;
}

async function createClient(): Promise<void> {
  if (!ANALYTICS_KEY) {
    setPostHogClient(silentClient);
    return;
  }
  // A dynamic import, because PostHog is large and a browser would have to download it at startup.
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
