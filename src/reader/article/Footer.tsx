import type { ArticleDataInfo } from './article-data';
import type { TrackAction } from './use-article-events';

export interface FooterProps {
  entryInfo?: ArticleDataInfo;
  canOpenOrigin?: boolean;
  readLabel?: string;
  handleOpenWeb: () => void;
  onTrackAction?: TrackAction;
}

/** The reading times and the way to the original, at the bottom edge. Its content is still to come. */
export function Footer(_props: FooterProps) {
  return null;
}
