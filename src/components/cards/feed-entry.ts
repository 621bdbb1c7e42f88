import type { FeedEntry, TopicReference } from '@/services/api/types/feed';
import { formatRelativeTime } from '@/ui/format/time';

// Use these functions instead of an entry's fields, so that all rows and cards show the same.

const FALLBACK_BACKGROUND = '#000000';

/** Props of `TranslatableText` for an entry's title. */
export const getTitleProps = (entry: FeedEntry) => ({
  originalTitle: entry.title ?? '',
  originalAbstract: entry.abstract,
  translatedTitle: entry.translated_title,
  sourceLanguage: entry.source_language,
});

export const coverOf = (entry: FeedEntry) =>
  entry.surface_url || entry.novel_form_surface_url || undefined;

/** Text for sharing an entry. If there is no abstract, rows and cards use different fields. */
export const shareDescription = (entry: FeedEntry, fallbackField: 'description' | 'content') =>
  entry.abstract || entry[fallbackField] || '';

export const ageOf = ({ pub_time }: FeedEntry) =>
  pub_time ? formatRelativeTime(pub_time * 1000) : '';

export const isRead = (entry: FeedEntry) => entry.has_read === true;

export const channelNameOf = ({
  channel,
  info_source,
}: Pick<FeedEntry, 'channel' | 'info_source'>) =>
  channel?.name || info_source?.info_source_name || '';

/** The topic that an entry belongs to. */
export function topicOf({ recommend_article }: FeedEntry): TopicReference | undefined {
  const topic = recommend_article?.[0];
  return topic?.title ? topic : undefined;
}

/** Props of `FeedInfoBar`. */
export const getInfoBarProps = ({ stock_name, organizations, page_num }: FeedEntry) => ({
  stockName: stock_name,
  organizations: Array.isArray(organizations) ? organizations : undefined,
  pageCount: page_num,
});

/** Props of `CardFooter`. */
export const getFooterProps = (entry: FeedEntry) => ({
  channel: entry.channel,
  infoSource: entry.info_source,
  entryId: entry.entry_id,
  entryType: entry.entry_type,
  channelId: entry.channel?.channel_id,
  initialFavorited: entry.has_collected,
  shareTitle: entry.title,
  shareDescription: shareDescription(entry, 'content'),
  shareImageUrl: entry.surface_url,
});

/** Whether a row shows the info bar or the topic above its title. */
export function hasTopLine(entry: FeedEntry): boolean {
  const { stockName, organizations, pageCount = 0 } = getInfoBarProps(entry);
  return Boolean(stockName || organizations?.length || pageCount > 0 || topicOf(entry));
}

/** Background for white text, the same in the light and the dark theme. */
export function backgroundColorOf({ theme_color: color }: FeedEntry): string {
  if (typeof color === 'string') return color || FALLBACK_BACKGROUND;
  return color?.low_lightness_rgb || FALLBACK_BACKGROUND;
}

/** The entry's own accent colour. If undefined, use the brand colour. */
export function accentColorOf(
  { theme_color: color }: FeedEntry,
  scheme: 'light' | 'dark',
): string | undefined {
  if (typeof color === 'string') return color || undefined;
  return (scheme === 'dark' ? color?.high_lightness_rgb : color?.low_lightness_rgb) || undefined;
}
