import { useRouter } from 'expo-router';

import { useClearVoiceHistoryMutation } from '@/services/query/voice';
import { voiceListSaver } from '@/services/query/voice-list-saver';
import { playerService, useVoicePlaylistStore } from '@/shell/player/player';
import { toastFailure } from '@/shell/toast-failure';
import { useConfirmDialog } from '@/ui/confirm-dialog';

import type { PlaylistTab } from './TabHeader';

const NOTHING = { entry_list: [] };

/** Empties the list of the active tab, once the reader has confirmed it. */
export function useDeleteAll(activeTab: PlaylistTab, close: () => unknown) {
  const router = useRouter();
  const { mutateAsync: clearHistory } = useClearVoiceHistoryMutation();
  const { confirm, ConfirmDialogHolder } = useConfirmDialog();

  const endPlaylist = async (revision: number) => {
    const playlist = useVoicePlaylistStore.getState();
    playlist.clear();
    // What came in while the server was asked is on its way there.
    if (playlist.revision !== revision) voiceListSaver.save(NOTHING);
    await playerService.clearQueue();
    await close();
    router.back();
  };

  const deleteAll = () => {
    const isHistory = activeTab === 'history';
    confirm({
      title: '全部删除',
      message: isHistory ? '确认全部删除播放历史吗？' : '确认全部删除播放列表吗？',
      confirmText: '删除',
      danger: true,
      onConfirm: async () => {
        const { revision } = useVoicePlaylistStore.getState();
        try {
          await (isHistory ? clearHistory() : voiceListSaver.saveNow(NOTHING));
        } catch (error) {
          toastFailure(error, '删除失败，请重试');
          return;
        }
        if (!isHistory) await endPlaylist(revision);
      },
    });
  };

  return { deleteAll, ConfirmDialogHolder };
}
