import { useNavigation, useRouter } from 'expo-router';
import { useRef } from 'react';

import { useSaveVoiceListMutation } from '@/services/query/voice';
import { closeOverlays } from '@/ui/overlays';

import { startPlaylistFlow } from './playlist-flow';
import type { PlaylistStart } from './types';

/**
 * Returns a function that starts a screen's listening playlist. Further calls are ignored until the
 * playlist has started.
 */
export function usePlaylistStart() {
  const router = useRouter();
  const navigation = useNavigation();
  const { save } = useSaveVoiceListMutation();
  const isStarting = useRef(false);

  return async <Card>(
    playlist: Omit<PlaylistStart<Card>, 'isShown' | 'navigateToPlayer' | 'saveVoiceList'>,
  ): Promise<void> => {
    // If another screen is already on top, this is the second tap of a double tap.
    if (isStarting.current || !navigation.isFocused()) return;
    isStarting.current = true;
    await startPlaylistFlow({
      ...playlist,
      isShown: () => navigation.isFocused(),
      navigateToPlayer: () => {
        // The user may have opened a sheet while the playlist was loading.
        closeOverlays();
        router.navigate('/(player)/player');
      },
      saveVoiceList: save,
    }).finally(() => {
      isStarting.current = false;
    });
  };
}
