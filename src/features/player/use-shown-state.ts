import { useEffect, useState } from 'react';

import { usePlayerStore } from '@/shell/player/player';
import type { PlaybackState } from '@/shell/player/types';

const MOMENT = 400;

/**
 * The playback state for the eye. Each seek loads for a moment, and a screen that told so at once
 * would flicker; a track that has just begun to load says so without delay.
 */
export function useShownState(): PlaybackState {
  const state = usePlayerStore(({ playbackState }) => playbackState);
  const trackId = usePlayerStore(({ currentTrack }) => currentTrack?.id);
  const [shown, setShown] = useState({ state, trackId });
  const isHeldBack = state === 'loading' && trackId === shown.trackId;
  if (!isHeldBack && (shown.state !== state || shown.trackId !== trackId)) {
    setShown({ state, trackId });
  }
  useEffect(() => {
    if (!isHeldBack) return;
    const timer = setTimeout(() => setShown({ state: 'loading', trackId }), MOMENT);
    return () => clearTimeout(timer);
  }, [isHeldBack, trackId]);
  return shown.state;
}
