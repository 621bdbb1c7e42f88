import { useNavigation, useRouter } from 'expo-router';

import type { EntryType } from '@/services/api/types/enums';
import { openLoginModal } from '@/shell/auth/login-modal';
import { useAuth } from '@/shell/auth/use-auth';
import { useArticleTts, usePlayerStore, useVoicePlaylistStore } from '@/shell/player/player';
import { speechTrackId } from '@/shell/player/tracks';
import type { ConfirmOptions } from '@/ui/use-confirm-dialog';

import type { ArticleDataInfo } from './article-data';

interface ListenInput {
  /** The article's id in the route. */
  copyId: string;
  copyEntryType: EntryType;
  channelId?: string;
  currentItem: ArticleDataInfo;
  confirm: (options: ConfirmOptions) => void;
}

/**
 * Returns the press handler of the listen button. If the player has another track and the article
 * isn't in the queue yet, the handler asks whether to play it now or later.
 */
export function useListen({
  copyId,
  copyEntryType,
  channelId,
  currentItem,
  confirm,
}: ListenInput): () => void {
  const router = useRouter();
  const navigation = useNavigation();
  const { isLoggedIn } = useAuth();
  const { startPlay, addToQueue } = useArticleTts(copyId, channelId, copyEntryType);

  return () => {
    // While the player screen is opening, the second tap of a double tap would pause the audio.
    if (!navigation.isFocused()) return;
    if (!isLoggedIn) {
      openLoginModal(router);
      return;
    }
    const { currentTrack } = usePlayerStore.getState();
    const { articles } = useVoicePlaylistStore.getState();
    const interrupts =
      currentTrack &&
      currentTrack.id !== speechTrackId(copyId) &&
      articles.every(({ entry_id }) => entry_id !== copyId);
    if (!interrupts) {
      void startPlay(currentItem);
      return;
    }
    confirm({
      title: '准备播放',
      message: '请选择立即收听，或加入队列稍后播放',
      cancelText: '立即播放',
      confirmText: '加入播放队列',
      reverseStyle: true,
      // Also called when the user dismisses the dialog, which counts as "play now".
      onCancel: () => void startPlay(currentItem),
      onConfirm: () => addToQueue(currentItem),
    });
  };
}
