import type { ReactNode } from 'react';

import type { ArticleDataInfo } from './article-data';
import { ArticleHeader } from './ArticleHeader';
import type { TrackAction } from './use-article-events';

export interface ShortDocCardProps {
  dataInfo: ArticleDataInfo;
  /** Stands below the card. */
  extra?: ReactNode;
  handleOpenWeb: () => void;
  canOpenOrigin?: boolean;
  readLabel?: string;
  onTrackAction?: TrackAction;
}

/** The page of an article that is too short for an AI form. The card of its original is still to come. */
export function ShortDocCard({ dataInfo, extra }: ShortDocCardProps) {
  return (
    <>
      <ArticleHeader imageUrl={dataInfo.surface_img ?? ''} dataInfo={dataInfo} />
      {extra}
    </>
  );
}
