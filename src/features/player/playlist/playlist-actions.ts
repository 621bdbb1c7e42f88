import { useQueryClient } from '@tanstack/react-query';

import type { PlaylistArticle } from '@/services/api/types/voice';
import {
  moveToTopOfVoiceHistory,
  useBatchDeleteVoiceHistoryMutation,
} from '@/services/query/voice';
import { useAccountChange } from '@/shell/auth/use-account-change';
import { playPlaylist, savePlaylist, useVoicePlaylistStore } from '@/shell/player/player';
import { toEntryList } from '@/shell/player/tracks';
import { toastFailure } from '@/shell/toast-failure';

import type { PlaylistTab } from './TabHeader';

/** Takes one entry out of its list. One that is queued already still plays. */
export function useDeleteItem(source: PlaylistTab): (article: PlaylistArticle) => void {
  const { mutateAsync: deleteFromHistory } = useBatchDeleteVoiceHistoryMutation();
  const asAccount = useAccountChange();
  return (article) => {
    if (source === 'history') {
      // Not by a callback of `mutate`, which is called for the newest deletion only.
      void asAccount(() =>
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

/** Puts an entry that was heard before on top of the playlist, and plays that from there. */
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
