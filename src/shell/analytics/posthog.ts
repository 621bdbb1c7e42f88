import { PostHog } from 'posthog-react-native';

export { PostHogProvider } from 'posthog-react-native';

/** Flags come from our own server as overrides; this client never asks for any itself. */
export class TidePostHog extends PostHog {
  override async flagsAsync() {
    return undefined;
  }

  override reloadFeatureFlags() {}

  override async reloadFeatureFlagsAsync() {
    return undefined;
  }
}
