import { ContentDisplayMode } from '@/services/api/types/articles';

import type { ArticleDataInfo } from './article-data';

/** Whether the article has a summary that can be read aloud. */
export function isListenable({
  content_is_short,
  content_display_mode: mode,
  abstract,
  description,
}: Pick<
  ArticleDataInfo,
  'content_is_short' | 'content_display_mode' | 'abstract' | 'description'
>): boolean {
  if (content_is_short || (mode ?? ContentDisplayMode.Default) !== ContentDisplayMode.Default)
    return false;
  return Boolean((abstract ?? description)?.trim());
}
