import { useNavigation, useRouter } from 'expo-router';
import { useRef } from 'react';

import { useSaveVoiceListMutation } from '@/services/query/voice';
import { closeOverlays } from '@/ui/overlays';

import { startPlaylistFlow } from './playlist-flow';
import type { PlaylistStart } from './types';

/** Starts a screen's listening playlist. Further calls are ignored until it has started. */
export function usePlaylistStart() {
  const router = useRouter();
  const navigation = useNavigation();
  const { save } = useSaveVoiceListMutation();
  const isStarting = useRef(false);

  return async <Card>(
    playlist: Omit<PlaylistStart<Card>, 'isShown' | 'navigateToPlayer' | 'saveVoiceList'>,
  ): Promise<void> => {
    // If the player is already open, this is the second half of a double tap.
    if (isStarting.current || !navigation.isFocused()) return;
    isStarting.current = true;
    await startPlaylistFlow({
      ...playlist,
      isShown: () => navigation.isFocused(),
      navigateToPlayer: () => {
        // Loading may have taken a while, and the user may have opened a sheet meanwhile.
        closeOverlays();
        router.navigate('/(player)/player');
      },
      saveVoiceList: save,
    }).finally(() => {
      isStarting.current = false;
    });
  };
}
