import { type QueryClient, useQueryClient } from '@tanstack/react-query';

import { mapChanged, patchCached, refresh, withField } from './cache-patches';
import { queryKeys } from './keys';
import { markTodayTopicsOutdated } from './topics';

type Fields = Record<string, unknown>;

/** Distinguishes channels from entries, which have a `channel_id`, too. */
const isChannel = (record: Fields) => 'channel_id' in record && !('entry_id' in record);

/**
 * Updates the subscription state of one or more channels in all cached data. Responses contain
 * channels in many places, so every record is searched.
 */
export function syncChannelSubscriptionStatus(
  client: QueryClient,
  channelIds: string | readonly string[],
  hasSubscribed: boolean,
): void {
  const changedIds = new Set<unknown>([channelIds].flat());
  const patch = (value: unknown): unknown => {
    if (typeof value !== 'object' || value === null) return value;
    if (Array.isArray(value)) return mapChanged(value, patch);
    let record = value as Fields;
    for (const [key, field] of Object.entries(record))
      record = withField(record, key, patch(field));
    return isChannel(record) && changedIds.has(record.channel_id)
      ? withField(record, 'has_subscribed', hasSubscribed)
      : record;
  };
  patchCached(client, [], patch);

  // Topic feeds can be limited to the user's channels, so mark them as stale. A feed that is on
  // screen isn't refetched at once.
  void client.invalidateQueries({ queryKey: queryKeys.feed.topics(), refetchType: 'none' });
  // Today's topics contain the number of articles from the user's channels.
  markTodayTopicsOutdated(client);
  refresh(client, queryKeys.channels.created());
  // The optimistic update removes a channel from the lists before the server does. A combined feed
  // that was fetched in between may still contain its articles.
  if (!hasSubscribed) refresh(client, queryKeys.feed.allSubscriptions());
}

export function useSyncChannelSubscriptionStatus() {
  const client = useQueryClient();
  return (channelId: string, hasSubscribed: boolean) =>
    syncChannelSubscriptionStatus(client, channelId, hasSubscribed);
}
