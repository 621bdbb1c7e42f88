type Properties = Record<string, unknown>;

/** What the app uses of the analytics client. */
export interface AnalyticsClient {
  capture(event: string, properties?: Properties): void;
  screen(name: string): unknown;
  identify(distinctId: string, properties?: Properties): void;
  register(properties: Properties): unknown;
  reset(): void;
  /** Null takes all overrides away. */
  overrideFeatureFlag(flags: Record<string, string> | null): unknown;
  getFeatureFlags(): Record<string, unknown> | undefined;
  /** Reading a flag reports that this reader has met it. */
  getFeatureFlag(key: string): unknown;
}

let client: AnalyticsClient | null = null;

export function setPostHogClient(next: AnalyticsClient | null): void {
  client = next;
}

/** Null until the reader has accepted the agreements. */
export function tryGetPostHogClient(): AnalyticsClient | null {
  return client;
}

export function getPostHogClient(): AnalyticsClient {
  if (!client) {
    throw new Error('PostHog client not initialized. Call initAndIdentifyPostHogClient first.');
  }
  return client;
}
