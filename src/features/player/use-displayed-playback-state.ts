import { useEffect, useState } from 'react';

import { usePlayerStore } from '@/shell/player/player';
import type { PlaybackState } from '@/shell/player/types';

const LOADING_DELAY = 400;

/**
 * The playback state for the UI. Each seek sets it to "loading" for a moment, which would make the
 * screen flicker, so "loading" is shown with a delay. A new track shows it immediately.
 */
export function useDisplayedPlaybackState(): PlaybackState {
  const state = usePlayerStore(({ playbackState }) => playbackState);
  const trackId = usePlayerStore(({ currentTrack }) => currentTrack?.id);
  const [shown, setShown] = useState({ state, trackId });
  const isDelayed = state === 'loading' && trackId === shown.trackId;
  if (!isDelayed && (shown.state !== state || shown.trackId !== trackId)) {
    setShown({ state, trackId });
  }
  useEffect(() => {
    if (!isDelayed) return;
    const timer = setTimeout(() => setShown({ state: 'loading', trackId }), LOADING_DELAY);
    return () => clearTimeout(timer);
  }, [isDelayed, trackId]);
  return shown.state;
}
