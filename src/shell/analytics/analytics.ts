import { createContext, use } from 'react';

import { tryGetPostHogClient } from '@/services/http/analytics-client';
import { getDeviceId } from '@/services/http/device-id';

import { registerDevice } from './register-device';

type Properties = Record<string, unknown>;

export interface AnalyticsContextValue {
  capture(event: string, properties?: Properties): void;
  identify(distinctId: string, properties?: Properties): void;
  setPersonProperties(properties: Properties): void;
  /** Call it on logout: later events belong to the device's id, not to the user. */
  reset(): Promise<void>;
  captureException(error: Error, properties?: Properties): void;
}

/** Sends events to the PostHog client. Does nothing until the client has been created. */
export const analytics: AnalyticsContextValue = {
  capture(event, properties) {
    tryGetPostHogClient()?.capture(event, properties);
  },
  identify(distinctId, properties) {
    tryGetPostHogClient()?.identify(distinctId, properties);
  },
  setPersonProperties(properties) {
    tryGetPostHogClient()?.capture('$set', { $set: properties });
  },
  async reset() {
    tryGetPostHogClient()?.reset();
    await registerDevice();
    tryGetPostHogClient()?.identify(await getDeviceId());
  },
  captureException(error, properties) {
    tryGetPostHogClient()?.capture('$exception', {
      $exception_message: error.message,
      $exception_type: error.name,
      $exception_stack_trace_raw: error.stack ?? '',
      ...properties,
    });
  },
};

/** The default value sends nothing. It is used until the user has accepted the agreements. */
export const AnalyticsContext = createContext<AnalyticsContextValue>({
  capture() {},
  identify() {},
  setPersonProperties() {},
  async reset() {},
  captureException() {},
});

export function useAnalytics(): AnalyticsContextValue {
  return use(AnalyticsContext);
}
