import { create } from 'zustand';
import { persist } from 'zustand/middleware';

import { storedState } from '@/platform/storage/stored-value';

import type { PlaybackState, PlayerTrack, SubtitleTiming } from './types';

type SourceType = PlayerTrack['sourceType'];

interface PersistedState {
  /** The rate that the user last chose for each kind of audio. */
  playbackRates: Record<SourceType, number>;
  queue: PlayerTrack[];
  currentIndex: number;
  /**
   * Distance from the window's top left corner, in points. -1 until the user moves the mini player,
   * and again after `reset`.
   */
  miniBarPosition: { x: number; y: number };
}

interface PlayerFields extends PersistedState {
  playbackState: PlaybackState;
  currentTrack: PlayerTrack | null;
  /** In seconds, like `duration`. */
  position: number;
  duration: number;
  playbackRate: number;
  subtitles: SubtitleTiming[];
  /** The index of the line being spoken, or -1. */
  activeSubtitleIndex: number;
  miniBarVisible: boolean;
  /** Whether the current track's speech has arrived completely. Always true for an audio file. */
  ttsStreamReady: boolean;
}

export interface PlayerState extends PlayerFields {
  setPlaybackState(playbackState: PlaybackState): void;
  setCurrentTrack(track: PlayerTrack | null): void;
  /** A duration of 0 means "unknown" and keeps the previous one. */
  setProgress(position: number, duration: number): void;
  setQueue(queue: PlayerTrack[]): void;
  setCurrentIndex(currentIndex: number): void;
  /** With `source`, later tracks of that type get the same rate. */
  setPlaybackRate(rate: number, source?: SourceType): void;
  updateSubtitleTimings(subtitles: SubtitleTiming[]): void;
  setMiniBarPosition(x: number, y: number): void;
  setTtsStreamReady(ready: boolean): void;
  /** Resets everything except `playbackRates`. */
  reset(): void;
}

/**
 * A function, so that each reset creates a new `queue` array. `merge` compares it with the initial
 * one to find out whether the queue has changed.
 */
const createInitialFields = (): Omit<PlayerFields, 'playbackRates'> => ({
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

const INITIAL_STATE: PlayerFields = {
  ...createInitialFields(),
  playbackRates: { pregenerated: 1, tts: 1 },
};

/** Lines without timings start and end at 0, so they are never active. */
export function computeActiveSubtitle(lines: SubtitleTiming[], position: number): number {
  return lines.findIndex(({ clipStart, clipEnd }) => clipStart <= position && clipEnd > position);
}

/** The player state that the UI shows. The UI itself only writes `miniBarPosition`. */
export const usePlayerStore = create<PlayerState>()(
  persist(
    (set) => ({
      ...INITIAL_STATE,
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
      reset: () => set(createInitialFields()),
    }),
    {
      name: 'player-storage',
      storage: storedState<PersistedState>(INITIAL_STATE),
      partialize: ({ playbackRates, queue, currentIndex, miniBarPosition }): PersistedState => ({
        playbackRates,
        queue,
        currentIndex,
        miniBarPosition,
      }),
      // Keep a queue that was started or cleared before the stored one was read: it is newer.
      merge: (saved, current) => {
        const { queue, currentIndex } = current;
        const newerQueue = queue !== INITIAL_STATE.queue && { queue, currentIndex };
        return { ...current, ...(saved as PersistedState | undefined), ...newerQueue };
      },
    },
  ),
);
