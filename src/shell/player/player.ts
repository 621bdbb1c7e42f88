import type { FeedEntry } from '@/services/api/types/feed';
import { toast } from '@/ui/toast';

import type { ListenableArticle, PlayerService, PlaylistStart } from './types';

export { usePlayerStore } from './player-store';
export { useVoicePlaylistStore } from './playlist-store';

/**
 * All that the app asks of listening. The audio feature isn't built yet, and this file is the one
 * place that it fills: names and signatures are final. Until then nothing ever plays, and whatever
 * would start to says so.
 */

async function tellNotAvailable(): Promise<void> {
  toast.text('收听功能即将上线');
}

export const playerService: PlayerService = {
  queueSession: 0,
  init: async () => {},
  destroy: () => {},
  play: tellNotAvailable,
  playQueue: tellNotAvailable,
  skipTo: async () => {},
  skipToNext: async () => {},
  skipToPrevious: async () => {},
  pause: async () => {},
  resume: async () => {},
  seekTo: async () => {},
  setRate: async () => {},
  insertAfterCurrent: tellNotAvailable,
  appendToQueue: async () => false,
  clearQueue: async () => {},
  setReportPlayCallback: () => {},
  setReportReadCallback: () => {},
};

/** Keeps the device's playlist in step with the server's while its caller is mounted. */
export function useVoicePlaylistSync(): void {}

/** Makes a listening playlist of cards, opens the player and plays it. Never fails. */
export async function startPlaylistFlow<Card>(_start: PlaylistStart<Card>): Promise<void> {
  await tellNotAvailable();
}

/** `startPlaylist` plays a feed's entries from the given one on. */
export function useFeedPlaylist(
  _entries: readonly FeedEntry[],
  _channelId?: string,
  _channelIds?: string[],
  _cursor?: string,
): { startPlaylist: (startEntryId?: string) => Promise<void> } {
  return { startPlaylist: tellNotAvailable };
}

interface ArticleListening {
  isLoading: boolean;
  /** Plays the article, or pauses and resumes it, and opens the player. */
  startPlay: (article: ListenableArticle) => Promise<void>;
  /** Lets the article follow the one that is playing. */
  addToQueue: (article: ListenableArticle) => Promise<void>;
}

export function useArticleTts(
  _entryId: string,
  _channelId: string | undefined,
  _entryType: number | string,
): ArticleListening {
  return { isLoading: false, startPlay: tellNotAvailable, addToQueue: tellNotAvailable };
}
