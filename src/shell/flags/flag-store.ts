import { create } from 'zustand';
import { persist } from 'zustand/middleware';

import { storedState } from '@/platform/storage/stored-value';

import type { FlagMap } from './flag-rules';

export const FEATURE_FLAGS_STORAGE_NAME = 'feature-flags-storage';

interface SavedFlags {
  flags: FlagMap;
  /** When the request that loaded the flags was sent; 0 before the first one. */
  fetchedAt: number;
  serverTime: number;
}

interface FeatureFlagState extends SavedFlags {
  /** The stored flags have been restored, or reading them took too long. */
  hydrated: boolean;
  setFlags(flags: FlagMap, serverTime: number, fetchedAt: number): void;
  markHydrated(): void;
}

const INITIAL_FLAGS: SavedFlags = { flags: {}, fetchedAt: 0, serverTime: 0 };

export const useFeatureFlagStore = create<FeatureFlagState>()(
  persist(
    (set) => ({
      ...INITIAL_FLAGS,
      hydrated: false,
      setFlags: (flags, serverTime, fetchedAt) => set({ flags, serverTime, fetchedAt }),
      markHydrated: () => set({ hydrated: true }),
    }),
    {
      name: FEATURE_FLAGS_STORAGE_NAME,
      version: 1,
      storage: storedState(INITIAL_FLAGS),
      partialize: ({ flags, fetchedAt, serverTime }): SavedFlags => ({
        flags,
        fetchedAt,
        serverTime,
      }),
      // If the storage is slow, newer flags may have been fetched meanwhile. Keep those.
      merge: (saved, current) =>
        current.fetchedAt > 0 ? current : { ...current, ...(saved as SavedFlags | undefined) },
      // `hydrateFeatureFlags` reads the storage after the user has accepted the agreements.
      skipHydration: true,
      onRehydrateStorage: () => (state) => state?.markHydrated(),
    },
  ),
);
