import { useRouter } from 'expo-router';

import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { useClearVoiceHistoryMutation } from '@/services/query/voice';
import { voiceListSaver } from '@/services/query/voice-list-saver';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { playerService, savePlaylist, useVoicePlaylistStore } from '@/shell/player/player';
import { toastFailure } from '@/shell/toast-failure';
import { useConfirmDialog } from '@/ui/use-confirm-dialog';

import type { PlaylistTab } from './TabHeader';

const EMPTY_LIST = { entry_list: [] };

/** `deleteAll` asks the user for confirmation and then empties the active tab's list. */
export function useDeleteAll(activeTab: PlaylistTab, close: () => unknown) {
  const router = useRouter();
  const runWhenFocused = useRunWhenFocused();
  const { mutateAsync: clearHistory } = useClearVoiceHistoryMutation();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const runAccountAction = useAccountAction();

  /**
   * Empties the device's playlist and stops playback after the server has deleted the playlist.
   * `revision` and `session` are from before the request: a playlist or track that the user has
   * started since then is kept.
   */
  const clearDeletedPlaylist = async (revision: number, session: number) => {
    const playlist = useVoicePlaylistStore.getState();
    const isChanged = playlist.revision !== revision;
    const isOtherQueue = playerService.queueSession !== session;
    // The user has started another playlist during the request. Save it, because the server's list
    // is empty now.
    if (isChanged && isOtherQueue) return savePlaylist();
    playlist.setArticles([]);
    if (isChanged) voiceListSaver.save(EMPTY_LIST);
    if (isOtherQueue) return;
    await playerService.clearQueue();
    runWhenFocused(async () => {
      await close();
      router.back();
    });
  };

  const deleteAll = () => {
    const isHistory = activeTab === 'history';
    confirm({
      title: '全部删除',
      message: isHistory ? '确认全部删除播放历史吗？' : '确认全部删除播放列表吗？',
      confirmText: '删除',
      danger: true,
      onConfirm: () =>
        runAccountAction(async () => {
          const { revision } = useVoicePlaylistStore.getState();
          const { queueSession } = playerService;
          try {
            await (isHistory ? clearHistory() : voiceListSaver.saveNow(EMPTY_LIST));
          } catch (error) {
            toastFailure(error, '删除失败，请重试');
            return;
          }
          if (!isHistory) await clearDeletedPlaylist(revision, queueSession);
        }),
    });
  };

  return { deleteAll, ConfirmDialogHolder };
}
