import type { NovelForm, NovelFormDetail } from '@/services/api/types/articles';
import type { InfoSource, SubscriptionChannel } from '@/services/api/types/channels';
import type { ThemeColor } from '@/services/api/types/common';
import type { EntryType } from '@/services/api/types/enums';

import type { ArticleParams } from './article-params';

/** An article together with other fields of its response, such as channels and theme colour. */
export interface ArticleDataInfo
  extends
    NovelForm,
    Pick<
      NovelFormDetail,
      | 'topic'
      | 'enlightenment'
      | 'has_collected'
      | 'entry_info_channel_id_map'
      | 'smart_outline'
      | 'novel_form_length'
      | 'content_display_mode'
      | 'style_rewrite_content'
      | 'style_rewrite_html_url'
    > {
  entryId: string;
  entryType: EntryType;
  infoSources: InfoSource[];
  themeColor: ThemeColor;
  channels: SubscriptionChannel[];
}

export const DEFAULT_THEME_COLOR: ThemeColor = {
  low_lightness_rgb: '#666666',
  high_lightness_rgb: '#999999',
};

export function buildArticleData(
  detail: NovelFormDetail,
  { entityId, entryType }: Pick<ArticleParams, 'entityId' | 'entryType'>,
): ArticleDataInfo {
  return {
    ...detail.novel_form,
    topic: detail.topic,
    enlightenment: detail.enlightenment,
    entryId: entityId,
    entryType,
    has_collected: detail.has_collected,
    infoSources: detail.info_sources ?? [],
    themeColor: detail.theme_color ?? DEFAULT_THEME_COLOR,
    channels: detail.channels ?? [],
    entry_info_channel_id_map: detail.entry_info_channel_id_map,
    smart_outline: detail.smart_outline,
    novel_form_length: detail.novel_form_length,
    content_display_mode: detail.content_display_mode,
    style_rewrite_content: detail.style_rewrite_content,
    style_rewrite_html_url: detail.style_rewrite_html_url,
  };
}
