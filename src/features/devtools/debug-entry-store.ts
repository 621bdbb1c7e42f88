import { create } from 'zustand';

import { asJson, storedValue } from '@/platform/storage/stored-value';

import { type BallPosition, DEFAULT_BALL_POSITION, normalizePosition } from './ball-geometry';

interface DebugEntryState {
  position: BallPosition;
  savePosition: (position: BallPosition) => void;
}

const storedPosition = storedValue('debug_entry_ball_pos', asJson(normalizePosition), undefined);

/** Persists the position of the debug button. */
export const useDebugEntryStore = create<DebugEntryState>()((set) => ({
  position: DEFAULT_BALL_POSITION,
  savePosition({ yRatio, side }) {
    set({ position: { yRatio, side } });
    void storedPosition.set({ yRatio, side });
  },
}));

void storedPosition.get().then((position) => {
  const { position: current } = useDebugEntryStore.getState();
  // Keep a position that the user has chosen before the stored one was read.
  if (position && current === DEFAULT_BALL_POSITION) useDebugEntryStore.setState({ position });
});
