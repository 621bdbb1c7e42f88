import { useFocusEffect } from 'expo-router';
import { create } from 'zustand';

interface PageContext {
  currentPageName?: string;
  setCurrentPageName(name?: string): void;
}

/** The page the reader is on, by the name that reports use. */
export const usePageContextStore = create<PageContext>()((set) => ({
  setCurrentPageName: (currentPageName) => set({ currentPageName }),
}));

/** Names the calling screen whenever it gains focus; a screen without a name clears the last one. */
export function useTrackPageName(name?: string): void {
  const setCurrentPageName = usePageContextStore((state) => state.setCurrentPageName);
  useFocusEffect(() => setCurrentPageName(name));
}
