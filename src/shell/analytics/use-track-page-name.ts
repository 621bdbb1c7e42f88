import { useFocusEffect } from 'expo-router';
import { useCallback } from 'react';
import { create } from 'zustand';

interface PageContext {
  currentPageName?: string;
  setCurrentPageName(name?: string): void;
}

/** The page name for analytics that `useTrackPageName` last set. */
export const usePageContextStore = create<PageContext>()((set) => ({
  setCurrentPageName: (currentPageName) => set({ currentPageName }),
}));

/**
 * Sets the page name whenever the calling screen gains focus. Without a name, the last one is
 * cleared.
 */
export function useTrackPageName(name?: string): void {
  const setCurrentPageName = usePageContextStore((state) => state.setCurrentPageName);
  useFocusEffect(useCallback(() => setCurrentPageName(name), [setCurrentPageName, name]));
}
