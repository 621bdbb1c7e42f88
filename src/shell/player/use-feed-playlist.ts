import { useRouter } from 'expo-router';
import { useRef } from 'react';

import type { FeedEntry } from '@/services/api/types/feed';
import { VoiceListType } from '@/services/api/types/voice';
import { useSaveVoiceListMutation } from '@/services/query/voice';

import { extractFromFeedItem, startPlaylistFlow } from './playlist-flow';

/** `startPlaylist` plays a feed's entries from the given one on, or from the first. */
export function useFeedPlaylist(
  entries: readonly FeedEntry[],
  channelId?: string,
  channelIds?: string[],
  cursor?: string,
): { startPlaylist: (startEntryId?: string) => Promise<void> } {
  const router = useRouter();
  const { save } = useSaveVoiceListMutation();
  const isStarting = useRef(false);

  const startPlaylist = async (startEntryId?: string) => {
    if (isStarting.current) return;
    isStarting.current = true;
    const ownChannel = channelId ? [channelId] : undefined;
    await startPlaylistFlow({
      cards: entries,
      extract: extractFromFeedItem,
      voiceListType: VoiceListType.SubscriptionList,
      playChannel: channelId === 'all',
      startEntryId,
      channelIds: channelIds?.length ? channelIds : ownChannel,
      cursor,
      navigateToPlayer: () => router.navigate('/(player)/player'),
      saveVoiceList: save,
    });
    isStarting.current = false;
  };
  return { startPlaylist };
}
