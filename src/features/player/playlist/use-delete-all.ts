import { useRouter } from 'expo-router';

import { useRunWhenFocused } from '@/platform/navigation/use-redirect-when-focused';
import { useClearVoiceHistoryMutation } from '@/services/query/voice';
import { voiceListSaver } from '@/services/query/voice-list-saver';
import { useAccountAction } from '@/shell/auth/use-account-action';
import { playerService, savePlaylist, useVoicePlaylistStore } from '@/shell/player/player';
import { toastFailure } from '@/shell/toast-failure';
import { useConfirmDialog } from '@/ui/confirm-dialog';

import type { PlaylistTab } from './TabHeader';

const EMPTY_LIST = { entry_list: [] };

/** Empties the active tab's list after the user has confirmed it. */
export function useDeleteAll(activeTab: PlaylistTab, close: () => unknown) {
  const router = useRouter();
  const runWhenFocused = useRunWhenFocused();
  const { mutateAsync: clearHistory } = useClearVoiceHistoryMutation();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();
  const runAccountAction = useAccountAction();

  /**
   * Empties the playlist and stops its queue, unless the user has started another one since the
   * request.
   */
  const clearDeletedPlaylist = async (revision: number, session: number) => {
    const playlist = useVoicePlaylistStore.getState();
    const isChanged = playlist.revision !== revision;
    const isOtherQueue = playerService.queueSession !== session;
    // The user has started another playlist. The server has just deleted it, so save it again.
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
