import { VoiceListType } from '@/services/api/types/voice';
import { usePlaylistStart } from '@/shell/player/player';

import { extractFromSecondPageCard } from './playlist';
import type { RecommendCard } from './recommend-cards';

/** Reads the cards' articles aloud. With the last page's `cursor`, the playlist loads more. */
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
