import { create } from 'zustand';
import { persist } from 'zustand/middleware';

import { storedState } from '@/platform/storage/stored-value';

/** The user's settings for the article screen. Only these are persisted. */
interface PersistedSettings {
  defaultExpandAll: boolean;
  /** Shows the original page beside the article if the window is wide enough. */
  showOriginalPane: boolean;
  /**
   * Whether the user has confirmed the dialog that explains how to show the original page again
   * after closing it.
   */
  paneCloseConfirmed: boolean;
  preferOutlineTab: boolean;
}

export interface ArticleSummaryState extends PersistedSettings {
  /** Whether the outline of the open article is expanded. */
  expandAll: boolean;
  setExpandAll(expandAll: boolean): void;
  setDefaultExpandAll(defaultExpandAll: boolean): void;
  setShowOriginalPane(showOriginalPane: boolean): void;
  markPaneCloseConfirmed(): void;
  setPreferOutlineTab(preferOutlineTab: boolean): void;
}

const INITIAL_SETTINGS: PersistedSettings = {
  defaultExpandAll: true,
  showOriginalPane: true,
  paneCloseConfirmed: false,
  preferOutlineTab: false,
};

export const useArticleSummaryStore = create<ArticleSummaryState>()(
  persist(
    (set) => ({
      ...INITIAL_SETTINGS,
      expandAll: true,
      setExpandAll: (expandAll) => set({ expandAll }),
      setDefaultExpandAll: (defaultExpandAll) => set({ defaultExpandAll }),
      setShowOriginalPane: (showOriginalPane) => set({ showOriginalPane }),
      markPaneCloseConfirmed: () => set({ paneCloseConfirmed: true }),
      setPreferOutlineTab: (preferOutlineTab) => set({ preferOutlineTab }),
    }),
    {
      name: 'article-summary-storage',
      version: 0,
      storage: storedState(INITIAL_SETTINGS),
      partialize: ({
        defaultExpandAll,
        showOriginalPane,
        paneCloseConfirmed,
        preferOutlineTab,
      }): PersistedSettings => ({
        defaultExpandAll,
        showOriginalPane,
        paneCloseConfirmed,
        preferOutlineTab,
      }),
    },
  ),
);
