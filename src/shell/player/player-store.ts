import { create } from 'zustand';
import { persist } from 'zustand/middleware';

import { storedState } from '@/platform/storage/stored-value';

import type { PlaybackState, PlayerTrack, SubtitleTiming } from './types';

type SourceType = PlayerTrack['sourceType'];

interface KeptState {
  /** The rate that the reader last chose for each kind of sound. */
  playbackRates: Record<SourceType, number>;
  queue: PlayerTrack[];
  currentIndex: number;
  /** Points from the window's top left corner; -1 until the reader has moved it. */
  miniBarPosition: { x: number; y: number };
}

interface PlayerFields extends KeptState {
  playbackState: PlaybackState;
  currentTrack: PlayerTrack | null;
  /** Seconds, as `duration`. */
  position: number;
  duration: number;
  playbackRate: number;
  subtitles: SubtitleTiming[];
  /** The line being spoken, -1 for none. */
  activeSubtitleIndex: number;
  miniBarVisible: boolean;
  /** The whole of the current track has arrived. */
  ttsStreamReady: boolean;
}

export interface PlayerState extends PlayerFields {
  setPlaybackState(playbackState: PlaybackState): void;
  setCurrentTrack(track: PlayerTrack | null): void;
  /** A duration of 0 is one that isn't known: the one before stays. */
  setProgress(position: number, duration: number): void;
  setQueue(queue: PlayerTrack[]): void;
  setCurrentIndex(currentIndex: number): void;
  /** With a source, further tracks of its kind get the rate as well. */
  setPlaybackRate(rate: number, source?: SourceType): void;
  updateSubtitleTimings(subtitles: SubtitleTiming[]): void;
  setMiniBarPosition(x: number, y: number): void;
  setTtsStreamReady(ready: boolean): void;
  /** Back to the start; only the chosen rates stay. */
  reset(): void;
}

const startFields = (): Omit<PlayerFields, 'playbackRates'> => ({
  playbackState: 'idle',
  currentTrack: null,
  position: 0,
  duration: 0,
  playbackRate: 1,
  queue: [],
  currentIndex: 0,
  subtitles: [],
  activeSubtitleIndex: -1,
  miniBarVisible: false,
  miniBarPosition: { x: -1, y: -1 },
  ttsStreamReady: false,
});

const START: PlayerFields = { ...startFields(), playbackRates: { pregenerated: 1, tts: 1 } };

/** Lines that aren't timed yet stand at 0 and 0, so they are never the one. */
export function computeActiveSubtitle(lines: SubtitleTiming[], position: number): number {
  return lines.findIndex(({ clipStart, clipEnd }) => clipStart <= position && clipEnd > position);
}

/** All that the views show of the player. They only read it; the service writes it. */
export const usePlayerStore = create<PlayerState>()(
  persist(
    (set) => ({
      ...START,
      setPlaybackState: (playbackState) => set({ playbackState }),
      setCurrentTrack: (track) =>
        set(({ playbackRate, playbackRates }) => ({
          currentTrack: track,
          subtitles: track?.subtitles ?? [],
          activeSubtitleIndex: -1,
          miniBarVisible: track !== null,
          position: 0,
          duration: track?.duration ?? 0,
          playbackRate: track ? playbackRates[track.sourceType] : playbackRate,
          ttsStreamReady: track !== null && track.sourceType !== 'tts',
        })),
      setProgress: (position, duration) =>
        set((state) => ({
          position,
          duration: duration > 0 ? duration : state.duration,
          activeSubtitleIndex: computeActiveSubtitle(state.subtitles, position),
        })),
      setQueue: (queue) => set({ queue }),
      setCurrentIndex: (currentIndex) => set({ currentIndex }),
      setPlaybackRate: (playbackRate, source) =>
        set(({ playbackRates }) => ({
          playbackRate,
          ...(source && { playbackRates: { ...playbackRates, [source]: playbackRate } }),
        })),
      updateSubtitleTimings: (subtitles) =>
        set(({ position }) => ({
          subtitles,
          activeSubtitleIndex: computeActiveSubtitle(subtitles, position),
        })),
      setMiniBarPosition: (x, y) => set({ miniBarPosition: { x, y } }),
      setTtsStreamReady: (ttsStreamReady) => set({ ttsStreamReady }),
      reset: () => set(startFields()),
    }),
    {
      name: 'player-storage',
      storage: storedState<KeptState>(START),
      partialize: ({ playbackRates, queue, currentIndex, miniBarPosition }): KeptState => ({
        playbackRates,
        queue,
        currentIndex,
        miniBarPosition,
      }),
      // What has begun, or was cleared, before the stored state was read is newer than it.
      merge: (saved, current) => {
        const { queue, currentIndex } = current;
        const begun = queue !== START.queue && { queue, currentIndex };
        return { ...current, ...(saved as KeptState | undefined), ...begun };
      },
    },
  ),
);
