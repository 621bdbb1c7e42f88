import type { FeedEntry } from '@/services/api/types/feed';
import { VoiceListType } from '@/services/api/types/voice';

import { extractFromFeedItem } from './playlist-flow';
import { usePlaylistStart } from './use-playlist-start';

/** `startPlaylist` plays a feed's entries from the given one on, or from the first. */
export function useFeedPlaylist(
  entries: readonly FeedEntry[],
  channelId?: string,
  channelIds?: string[],
  cursor?: string,
): { startPlaylist: (startEntryId?: string) => Promise<void> } {
  const start = usePlaylistStart();
  const ownChannel = channelId ? [channelId] : undefined;
  const startPlaylist = async (startEntryId?: string) => {
    // A group without members has nothing to ask for.
    if (channelIds?.length === 0) return;
    await start({
      cards: entries,
      extract: extractFromFeedItem,
      voiceListType: VoiceListType.SubscriptionList,
      playChannel: channelId === 'all',
      startEntryId,
      channelIds: channelIds ?? ownChannel,
      cursor,
    });
  };
  return { startPlaylist };
}
