/*
 * Connects the player's store and service to `AudioControls`: store values go down as props, and
 * its callbacks come back as seeks, skips, rate changes and play or pause. A drag runs from start
 * through moves to an end or a cancel, and only the end seeks. Until then `dragTime` holds the
 * previewed time, while the parent holds the seeking flag. The seek and skip handlers read
 * position and duration from the store when they run, so they don't depend on the last render.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { useSafeAreaInsets } from 'react-native-safe-area-context';

import { playerService, playPlaylist, usePlayerStore } from '@/shell/player/player';
import type { PlaybackState } from '@/shell/player/types';

import { AudioControls } from './AudioControls';
import { logPlayerFailure } from './log-player-failure';

const SPEEDS = [0.75, 1, 1.25, 1.5, 2];
const SKIP_SECONDS = 10;

interface PlayerControlsProps {
  playbackState: PlaybackState;
  isSeeking: boolean;
  onSeekingChange: (isSeeking: boolean) => void;
}

/**
 * The player's controls. They re-render every second, so they are separate from the rest of the
 * screen.
 */
export function PlayerControls({ playbackState, isSeeking, onSeekingChange }: PlayerControlsProps) {
  const insets = useSafeAreaInsets();
  const isQueue = usePlayerStore(({ currentTrack }) => currentTrack?.sourceType === 'tts');
  // Rounded down inside the selector, so the component re-renders only when the second changes:
  // 61.2 and 61.9 both give 61.
  const currentTime = usePlayerStore(({ position }) => Math.floor(position));
  const duration = usePlayerStore((state) => state.duration);
  const playbackRate = usePlayerStore((state) => state.playbackRate);
  const isFullyLoaded = usePlayerStore(({ ttsStreamReady }) => ttsStreamReady);
  const canSkipPrevious = usePlayerStore(({ currentIndex }) => currentIndex > 0);
  // With 3 tracks this is true for indexes 0 and 1. An empty queue makes the limit -1, so index 0
  // gives false.
  const canSkipNext = usePlayerStore(({ currentIndex, queue }) => currentIndex < queue.length - 1);
  const [dragTime, setDragTime] = useState(0);
  const [isPickingSpeed, setPickingSpeed] = useState(false);
  // A ref, because only the seek callbacks need the width and a change needn't re-render. It stays
  // 0 until the first layout.
  const barWidth = useRef(0);

  const isPlaying = playbackState === 'playing';
  const seekDisabled = playbackState === 'loading' || duration <= 0 || !isFullyLoaded;
  // An effect event, so that the effect calls the latest `onSeekingChange` without running again
  // whenever the parent passes a new function.
  const endSeeking = useEffectEvent(() => onSeekingChange(false));
  useEffect(() => {
    // Disabling the progress bar during a drag doesn't fire `onSeekCancel` reliably.
    if (seekDisabled) endSeeking();
  }, [seekDisabled]);

  // Converts a distance along the bar to whole seconds, clamped to the bar's ends. With a width of
  // 300 and a duration of 200, x = 75 gives 50 and x = 330 gives 200. Returns undefined before the
  // bar is laid out or the duration is known, and each caller picks its own fallback.
  const timeAt = (x: number): number | undefined => {
    const { duration: total } = usePlayerStore.getState();
    const width = barWidth.current;
    if (width <= 0 || total <= 0) return undefined;
    return Math.floor(Math.min(1, Math.max(0, x / width)) * total);
  };
  // Clamps the target to the track. With a duration of 200, going back 10 from 4 gives 0, and
  // going forward 10 from 195 gives 200.
  const skip = (seconds: number) => {
    const { position, duration: total } = usePlayerStore.getState();
    logPlayerFailure(playerService.seekTo(Math.min(total, Math.max(0, position + seconds))));
  };

  const togglePlay = () => {
    if (isPlaying) return logPlayerFailure(playerService.pause());
    // If the app has restarted on this screen, no track is loaded. Start the listening playlist.
    const isLoaded = usePlayerStore.getState().currentTrack !== null;
    logPlayerFailure(isLoaded ? playerService.resume() : playPlaylist());
  };

  return (
    <AudioControls
      mode={isQueue ? 'queue' : 'single'}
      currentTime={currentTime}
      totalDuration={duration}
      isDragging={isSeeking}
      dragTime={dragTime}
      isPlaying={isPlaying}
      playbackRate={playbackRate}
      showSpeedPicker={isPickingSpeed}
      speedOptions={SPEEDS}
      insets={insets}
      seekDisabled={seekDisabled}
      canSkipPrevious={canSkipPrevious}
      canSkipNext={canSkipNext}
      onProgressBarLayout={({ nativeEvent }) => {
        barWidth.current = nativeEvent.layout.width;
      }}
      onSeekStart={(x) => {
        // Without a usable time the preview starts at the current position, so it doesn't show the
        // value left over from an earlier drag.
        setDragTime(timeAt(x) ?? Math.floor(usePlayerStore.getState().position));
        onSeekingChange(true);
      }}
      onSeekMove={(x) => setDragTime((before) => timeAt(x) ?? before)}
      onSeekEnd={(x) => {
        const time = timeAt(x);
        // An undefined time skips the seek, but the flag below must still be cleared, or the text
        // would stop following the audio.
        if (time !== undefined) logPlayerFailure(playerService.seekTo(time));
        onSeekingChange(false);
      }}
      onSeekCancel={() => onSeekingChange(false)}
      onTogglePlay={togglePlay}
      onSkipBackward={() => skip(-SKIP_SECONDS)}
      onSkipForward={() => skip(SKIP_SECONDS)}
      onSkipToPrevious={() => logPlayerFailure(playerService.skipToPrevious())}
      onSkipToNext={() => logPlayerFailure(playerService.skipToNext())}
      onSpeedChange={(rate) => {
        logPlayerFailure(playerService.setRate(rate));
        // Closes the picker at once, without waiting for the service to apply the rate.
        setPickingSpeed(false);
      }}
      onToggleSpeedPicker={() => setPickingSpeed((isOpen) => !isOpen)}
    />
  );
}
