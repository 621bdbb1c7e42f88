import type { ReactNode } from 'react';

import type { NovelFormDetail } from '@/services/api/types/articles';
import type { CitedPassages } from '@/services/api/types/ai-content';

import type { ArticleDataInfo } from './article-data';
import type { ArticleParams } from './article-params';

interface OriginalPageInput {
  params: ArticleParams;
  detail?: NovelFormDetail;
  dataInfo?: ArticleDataInfo;
  pageUrl?: string;
  /** The original stands in a column beside the article. */
  docked: boolean;
  /** Opens the sheet with the sources of a gathered article. */
  openSources: () => void;
}

export interface OriginalPage {
  canOpenOrigin: boolean;
  readLabel: string;
  /** Whether outline points can be shown in the original. */
  locateEnabled: boolean;
  handleOpenWeb: () => void;
  handleLocate: (positions: CitedPassages, point: { outline_content: string }) => void;
  /** What the column beside the article holds. */
  pane: ReactNode;
  /** The drawers and dialogs over the screen. */
  overlays: ReactNode;
}

/** The ways from the article back to its original. They are still to come. */
export function useOriginalPage(_input: OriginalPageInput): OriginalPage {
  return {
    canOpenOrigin: false,
    readLabel: '阅读原文',
    locateEnabled: false,
    handleOpenWeb: () => {},
    handleLocate: () => {},
    pane: null,
    overlays: null,
  };
}
