import { create } from 'zustand';
import { persist } from 'zustand/middleware';

import { storedState } from '@/platform/storage/stored-value';

import type { FlagMap } from './flag-rules';

export const FEATURE_FLAGS_STORAGE_NAME = 'feature-flags-storage';

interface SavedFlags {
  flags: FlagMap;
  /** When the refresh that brought the flags began; 0 before the first. */
  fetchedAt: number;
  serverTime: number;
}

interface FeatureFlagState extends SavedFlags {
  /** The saved flags have been read back, or given up on. */
  hydrated: boolean;
  setFlags(flags: FlagMap, serverTime: number, fetchedAt: number): void;
  markHydrated(): void;
}

const START: SavedFlags = { flags: {}, fetchedAt: 0, serverTime: 0 };

export const useFeatureFlagStore = create<FeatureFlagState>()(
  persist(
    (set) => ({
      ...START,
      hydrated: false,
      setFlags: (flags, serverTime, fetchedAt) => set({ flags, serverTime, fetchedAt }),
      markHydrated: () => set({ hydrated: true }),
    }),
    {
      name: FEATURE_FLAGS_STORAGE_NAME,
      version: 1,
      storage: storedState(START),
      partialize: ({ flags, fetchedAt, serverTime }): SavedFlags => ({
        flags,
        fetchedAt,
        serverTime,
      }),
      // A slow read must not bring old flags back over those that were fetched meanwhile.
      merge: (saved, current) =>
        current.fetchedAt > 0 ? current : { ...current, ...(saved as SavedFlags | undefined) },
      // Read back once the reader has accepted the agreements.
      skipHydration: true,
      onRehydrateStorage: () => (state) => state?.markHydrated(),
    },
  ),
);
