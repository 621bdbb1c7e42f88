import { VoiceListType } from '@/services/api/types/voice';
import { usePlaylistStart } from '@/shell/player/player';

import { extractFromSecondPageCard } from './playlist';
import type { RecommendCard } from './recommend-cards';

/**
 * `startPlaylist` reads the cards' articles aloud. With the `cursor` of the last loaded page, the
 * player can load more.
 */
export function useRecommendPlaylist(cards: RecommendCard[], cursor: string | undefined) {
  const start = usePlaylistStart();
  const startPlaylist = (startEntryId?: string) =>
    start({
      cards,
      extract: extractFromSecondPageCard,
      voiceListType: VoiceListType.RecommendList,
      playChannel: true,
      startEntryId,
      cursor,
    });
  return { startPlaylist };
}
