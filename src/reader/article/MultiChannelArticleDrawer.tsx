import type { ThemeColor } from '@/services/api/types/common';

import type { ArticleDataInfo } from './article-data';

export interface MultiChannelArticleDrawerProps {
  isOpen: boolean;
  onClose: () => void;
  dataInfo: Partial<
    Pick<ArticleDataInfo, 'channels' | 'entry_info_channel_id_map' | 'related_resource'>
  > & { themeColor?: ThemeColor };
}

/** The channels and articles that a gathered article was made from. Its content is still to come. */
export function MultiChannelArticleDrawer(_props: MultiChannelArticleDrawerProps) {
  return null;
}
