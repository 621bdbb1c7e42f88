import type { ArticleDataInfo } from './article-data';

export interface RecommendListProps {
  /** The article by the id in its route. */
  entryId: string;
  currentItem: ArticleDataInfo;
  onHeightChange?: (height: number) => void;
}

/** What to read after this article. Its content is still to come. */
export function RecommendList(_props: RecommendListProps) {
  return null;
}
