import type { FeedEntry } from '@/services/api/types/feed';
import { VoiceListType } from '@/services/api/types/voice';

import { extractFromFeedItem } from './playlist-flow';
import { usePlaylistStart } from './use-playlist-start';

/** `startPlaylist` plays a feed's entries, starting at the given one or at the first. */
export function useFeedPlaylist(
  entries: readonly FeedEntry[],
  channelId?: string,
  channelIds?: string[],
  cursor?: string,
): { startPlaylist: (startEntryId?: string) => Promise<void> } {
  const start = usePlaylistStart();
  const singleChannel = channelId ? [channelId] : undefined;
  const startPlaylist = async (startEntryId?: string) => {
    // A channel group without channels has nothing to play.
    if (channelIds?.length === 0) return;
    await start({
      cards: entries,
      extract: extractFromFeedItem,
      voiceListType: VoiceListType.SubscriptionList,
      playChannel: channelId === 'all',
      startEntryId,
      channelIds: channelIds ?? singleChannel,
      cursor,
    });
  };
  return { startPlaylist };
}
