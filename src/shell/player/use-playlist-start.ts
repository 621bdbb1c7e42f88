import { useNavigation, useRouter } from 'expo-router';
import { useRef } from 'react';

import { useSaveVoiceListMutation } from '@/services/query/voice';
import { closeLayers } from '@/ui/layers';

import { startPlaylistFlow } from './playlist-flow';
import type { PlaylistStart } from './types';

/** Starts a screen's listening playlist; while one start runs, others are ignored. */
export function usePlaylistStart() {
  const router = useRouter();
  const navigation = useNavigation();
  const { save } = useSaveVoiceListMutation();
  const isStarting = useRef(false);

  return async <Card>(
    playlist: Omit<PlaylistStart<Card>, 'isShown' | 'navigateToPlayer' | 'saveVoiceList'>,
  ): Promise<void> => {
    // Once the player opens, a further tap was meant for the first start.
    if (isStarting.current || !navigation.isFocused()) return;
    isStarting.current = true;
    await startPlaylistFlow({
      ...playlist,
      isShown: () => navigation.isFocused(),
      navigateToPlayer: () => {
        // The first speech may have taken a while, and the reader have opened a sheet.
        closeLayers();
        router.navigate('/(player)/player');
      },
      saveVoiceList: save,
    }).finally(() => {
      isStarting.current = false;
    });
  };
}
