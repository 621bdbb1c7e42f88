import { type QueryClient, useQueryClient } from '@tanstack/react-query';

import { mapChanged, patchCached, refresh, withField } from './cache-patches';
import { queryKeys } from './keys';

type Fields = Record<string, unknown>;

/** What an entry has under that name is the channel that it came through. */
const isChannel = (record: Fields) => 'channel_id' in record && !('entry_id' in record);

/**
 * Writes the new state of one channel, or of several, into every cached copy of it. Answers carry
 * channels in many places, so all of them are looked through, to the last record.
 */
export function syncChannelSubscriptionStatus(
  client: QueryClient,
  channelIds: string | readonly string[],
  hasSubscribed: boolean,
): void {
  const changed = new Set<unknown>([channelIds].flat());
  const patch = (value: unknown): unknown => {
    if (typeof value !== 'object' || value === null) return value;
    if (Array.isArray(value)) return mapChanged(value, patch);
    let record = value as Fields;
    for (const [key, field] of Object.entries(record))
      record = withField(record, key, patch(field));
    return isChannel(record) && changed.has(record.channel_id)
      ? withField(record, 'has_subscribed', hasSubscribed)
      : record;
  };
  patchCached(client, [], patch);

  // Which articles come from the reader's own channels has changed; what is on screen stays.
  void client.invalidateQueries({ queryKey: queryKeys.feed.topics(), refetchType: 'none' });
  // Today's topics tell how many articles those are.
  refresh(client, queryKeys.channels.created(), [...queryKeys.topics.all, 'todayInfinite']);
  // The lists drop a channel before the server does, and the feed that followed them may still have it.
  if (!hasSubscribed) refresh(client, queryKeys.feed.ofAll());
}

export function useSyncChannelSubscriptionStatus() {
  const client = useQueryClient();
  return (channelId: string, hasSubscribed: boolean) =>
    syncChannelSubscriptionStatus(client, channelId, hasSubscribed);
}
