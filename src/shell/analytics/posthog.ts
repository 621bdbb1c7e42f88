import { PostHog, PostHogPersistedProperty } from 'posthog-react-native';

export { PostHogProvider } from 'posthog-react-native';

type EventProperties = ReturnType<PostHog['getCommonEventProperties']>;

/**
 * How many events are stored while the service can't be reached; older ones are dropped. Each new
 * event writes the whole queue to storage again, so a long queue slows down every tap.
 */
const MAX_QUEUE_SIZE = 100;

/** Feature flags come from our own server as overrides, so this client never fetches them. */
export class TidePostHog extends PostHog {
  override async flagsAsync() {
    return undefined;
  }

  override reloadFeatureFlags() {}

  override async reloadFeatureFlagsAsync() {
    return undefined;
  }

  /**
   * Removes personal data. Runs when an event is stored and again when it is sent, so it also
   * covers events that an older app version has stored.
   */
  protected override normalizeMessage(message: EventProperties): EventProperties {
    return super.normalizeMessage({
      ...message,
      properties: withoutPersonalData(message.properties as EventProperties | undefined),
    });
  }

  /**
   * Cuts the event queue to its maximum size. The library's own `maxQueueSize` drops only one event
   * for each new one, so a longer queue from an older app version would stay too long.
   */
  override setPersistedProperty<T>(key: PostHogPersistedProperty, value: T | null): void {
    const isTooLong =
      key === PostHogPersistedProperty.Queue &&
      Array.isArray(value) &&
      value.length > MAX_QUEUE_SIZE;
    super.setPersistedProperty(key, isTooLong ? value.slice(-MAX_QUEUE_SIZE) : value);
  }
}

/** Touched elements keep only their component names, and links lose their parameters. */
function withoutPersonalData(properties: EventProperties = {}): EventProperties {
  const { $elements, url } = properties;
  return {
    ...properties,
    ...(Array.isArray($elements) && {
      $elements: $elements.map((element) => ({
        tag_name: (element as EventProperties).tag_name ?? '',
      })),
    }),
    ...(typeof url === 'string' && { url: url.replace(/[?#].*/s, '') }),
  };
}
