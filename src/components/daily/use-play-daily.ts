import { useQueryClient } from '@tanstack/react-query';
import { useNavigation, useRouter } from 'expo-router';
import { useState } from 'react';

import { toastIfOffline } from '@/components/loading/try-again';
import { getUserMessage } from '@/services/http/errors';
import { CACHE_TIMES } from '@/services/query/cache-strategies';
import { dailyVoiceInfo } from '@/services/query/daily';
import { playTrack } from '@/shell/player/player';
import type { PlayerTrack } from '@/shell/player/types';
import { toastFailure } from '@/shell/toast-failure';
import { closeOverlays } from '@/ui/overlays';
import { toast } from '@/ui/toast';
import { useScreenTask } from '@/ui/use-screen-task';

import { buildDailyPlayerTrack } from './daily-audio';

const FAILED = '播放失败，请稍后重试';

/** Returns a function that plays a briefing and opens the player, which shows playback errors. */
export function useOpenPlayer() {
  const router = useRouter();
  return (track: PlayerTrack) => {
    playTrack(track).catch((error: unknown) => console.warn('[Daily] play failed', error));
    // A sheet that is still open would cover the player.
    closeOverlays();
    router.push('/player');
  };
}

interface PlayableDaily {
  id: string;
  date: Date;
  surfaceUrl?: string;
}

/** `play` loads a briefing's audio and opens the player. It shows a toast if loading fails. */
export function usePlayDaily() {
  const cache = useQueryClient();
  const navigation = useNavigation();
  const openPlayer = useOpenPlayer();
  const task = useScreenTask();
  const [requestedId, setRequestedId] = useState<string>();

  const play = ({ id, date, surfaceUrl }: PlayableDaily) => {
    if (toastIfOffline()) return;
    task.run(async () => {
      setRequestedId(id);
      try {
        const voiceInfo = await cache.fetchQuery({
          ...dailyVoiceInfo(id),
          // Refetch a response that was cached before the audio was ready.
          staleTime: ({ state }) => (state.data?.play_address ? CACHE_TIMES.MEDIUM : 0),
        });
        if (!voiceInfo?.play_address) return toast.text(FAILED);
        if (!navigation.isFocused()) return;
        openPlayer(
          buildDailyPlayerTrack({ dailyId: id, date, voiceInfo, fallbackSurfaceUrl: surfaceUrl }),
        );
      } catch (error) {
        toastFailure(error, getUserMessage(error) ?? FAILED);
      }
    });
  };
  return {
    play,
    /** The briefing whose audio is being requested. */
    loadingId: task.busy ? requestedId : undefined,
  };
}
