import type { FeedEntry, TopicReference } from '@/services/api/types/feed';
import { formatRelativeTime } from '@/ui/format/time';

// What every row and card reads out of an entry, in one way.

const FALLBACK_BACKGROUND = '#000000';

/** What a title and the way to its original take from an entry. */
export const titleOf = (entry: FeedEntry) => ({
  originalTitle: entry.title ?? '',
  originalAbstract: entry.abstract,
  translatedTitle: entry.translated_title,
  sourceLanguage: entry.source_language,
});

export const coverOf = (entry: FeedEntry) =>
  entry.surface_url || entry.novel_form_surface_url || undefined;

/** A row describes a share by `description`, a card by `content`, where there is no abstract. */
export const shareDescription = (entry: FeedEntry, otherwise: 'description' | 'content') =>
  entry.abstract || entry[otherwise] || '';

/** How long ago it appeared. */
export const ageOf = ({ pub_time }: FeedEntry) =>
  pub_time ? formatRelativeTime(pub_time * 1000) : '';

export const isRead = (entry: FeedEntry) => entry.has_read === true;

export const channelNameOf = ({
  channel,
  info_source,
}: Pick<FeedEntry, 'channel' | 'info_source'>) =>
  channel?.name || info_source?.info_source_name || '';

/** The topic that an entry links to. */
export function topicOf({ recommend_article }: FeedEntry): TopicReference | undefined {
  const topic = recommend_article?.[0];
  return topic?.title ? topic : undefined;
}

/** What the info bar tells of an entry. */
export const infoOf = ({ stock_name, organizations, page_num }: FeedEntry) => ({
  stockName: stock_name,
  organizations: Array.isArray(organizations) ? organizations : undefined,
  pageCount: page_num,
});

/** What a card's footer takes from its entry. */
export const footerOf = (entry: FeedEntry) => ({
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

/** Whether a row has a line with the info bar or the topic above its title. */
export function hasTopLine(entry: FeedEntry): boolean {
  const { stockName, organizations, pageCount = 0 } = infoOf(entry);
  return Boolean(stockName || organizations?.length || pageCount > 0 || topicOf(entry));
}

/** The colour behind white text, in both schemes. */
export function backgroundColorOf({ theme_color: color }: FeedEntry): string {
  if (typeof color === 'string') return color || FALLBACK_BACKGROUND;
  return color?.low_lightness_rgb || FALLBACK_BACKGROUND;
}

/** The entry's own colour for accents; nothing where the brand colour stands in. */
export function accentColorOf(
  { theme_color: color }: FeedEntry,
  scheme: 'light' | 'dark',
): string | undefined {
  if (typeof color === 'string') return color || undefined;
  return (scheme === 'dark' ? color?.high_lightness_rgb : color?.low_lightness_rgb) || undefined;
}
