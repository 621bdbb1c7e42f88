import { create } from 'zustand';
import { persist } from 'zustand/middleware';

import { storedState } from '@/platform/storage/stored-value';

/** The reader's choices for the article screen, which outlive the app's end. */
interface KeptChoices {
  defaultExpandAll: boolean;
  /** Shows the original beside the article where the window is wide enough. */
  showOriginalPane: boolean;
  /** The reader has been told how the original's column comes back. */
  paneCloseConfirmed: boolean;
  preferOutlineTab: boolean;
}

export interface ArticleSummaryState extends KeptChoices {
  /** Whether the outline on the screen is unfolded. */
  expandAll: boolean;
  setExpandAll(expandAll: boolean): void;
  setDefaultExpandAll(defaultExpandAll: boolean): void;
  setShowOriginalPane(showOriginalPane: boolean): void;
  markPaneCloseConfirmed(): void;
  setPreferOutlineTab(preferOutlineTab: boolean): void;
}

const START: KeptChoices = {
  defaultExpandAll: true,
  showOriginalPane: true,
  paneCloseConfirmed: false,
  preferOutlineTab: false,
};

export const useArticleSummaryStore = create<ArticleSummaryState>()(
  persist(
    (set) => ({
      ...START,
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
      storage: storedState(START),
      partialize: ({
        defaultExpandAll,
        showOriginalPane,
        paneCloseConfirmed,
        preferOutlineTab,
      }): KeptChoices => ({
        defaultExpandAll,
        showOriginalPane,
        paneCloseConfirmed,
        preferOutlineTab,
      }),
    },
  ),
);
