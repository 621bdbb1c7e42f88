import { useRouter } from 'expo-router';
import { useRef } from 'react';

import { useSaveVoiceListMutation } from '@/services/query/voice';

import { startPlaylistFlow } from './playlist-flow';
import type { PlaylistStart } from './types';

/** Starts a screen's listening playlist; while one start runs, others are ignored. */
export function usePlaylistStart() {
  const router = useRouter();
  const { save } = useSaveVoiceListMutation();
  const isStarting = useRef(false);

  return async <Card>(
    playlist: Omit<PlaylistStart<Card>, 'navigateToPlayer' | 'saveVoiceList'>,
  ): Promise<void> => {
    if (isStarting.current) return;
    isStarting.current = true;
    await startPlaylistFlow({
      ...playlist,
      navigateToPlayer: () => router.navigate('/(player)/player'),
      saveVoiceList: save,
    });
    isStarting.current = false;
  };
}
