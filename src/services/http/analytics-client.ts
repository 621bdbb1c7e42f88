type Properties = Record<string, unknown>;

/** The part of the PostHog client that the app uses. */
export interface AnalyticsClient {
  capture(event: string, properties?: Properties): void;
  screen(name: string): unknown;
  identify(distinctId: string, properties?: Properties): void;
  register(properties: Properties): unknown;
  reset(): void;
  /** Null removes all overrides. */
  overrideFeatureFlag(flags: Record<string, string> | null): unknown;
  getFeatureFlags(): Record<string, unknown> | undefined;
  /** Also sends PostHog's `$feature_flag_called` event for this user. */
  getFeatureFlag(key: string): unknown;
}

let client: AnalyticsClient | null = null;

export function setPostHogClient(next: AnalyticsClient | null): void {
  client = next;
}

/** Null until the client is created, after the user has accepted the agreements. */
export function tryGetPostHogClient(): AnalyticsClient | null {
  return client;
}

export function getPostHogClient(): AnalyticsClient {
  if (!client) {
    throw new Error('PostHog client not initialized. Call initAndIdentifyPostHogClient first.');
  }
  return client;
}
