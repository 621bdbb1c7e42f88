import { useQueryClient } from '@tanstack/react-query';

import type { PlaylistArticle } from '@/services/api/types/voice';
import {
  moveToTopOfVoiceHistory,
  useBatchDeleteVoiceHistoryMutation,
} from '@/services/query/voice';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { playPlaylist, savePlaylist, useVoicePlaylistStore } from '@/shell/player/player';
import { toEntryList } from '@/shell/player/tracks';
import { toastFailure } from '@/shell/toast-failure';

import type { PlaylistTab } from './TabHeader';

/**
 * Returns a function that removes an article from the playlist or the history. The player's queue
 * doesn't change, so a queued article is still played.
 */
export function useDeleteItem(source: PlaylistTab): (article: PlaylistArticle) => void {
  const { mutateAsync: deleteFromHistory } = useBatchDeleteVoiceHistoryMutation();
  const runAccountAction = useAccountAction();
  return (article) => {
    if (source === 'history') {
      // Not `mutate` with callbacks: React Query calls those only for the latest deletion.
      void runAccountAction(() =>
        deleteFromHistory(toEntryList([article])).catch((error: unknown) =>
          toastFailure(error, '删除失败，请重试'),
        ),
      );
      return;
    }
    useVoicePlaylistStore.getState().removeIfPresent(article.entry_id);
    savePlaylist();
  };
}

/**
 * Returns a function that puts an article of the history at the top of the playlist, and plays the
 * playlist from there.
 */
export function usePlayFromHistory(): (article: PlaylistArticle) => void {
  const client = useQueryClient();
  return (article) => {
    useVoicePlaylistStore.getState().insertAbove(null, article);
    savePlaylist();
    moveToTopOfVoiceHistory(client, article.entry_id);
    playPlaylist(0).catch((error: unknown) =>
      console.warn('[usePlayFromHistory] playQueue failed', error),
    );
  };
}
