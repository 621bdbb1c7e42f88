import { useRouter } from 'expo-router';

import { EntryType } from '@/services/api/types/enums';

/**
 * Route parameter `source` for each screen. The article screen logs it as a `ParamsSource`, but
 * most of these values are one too high: an article opened in the subscribe tab is logged as
 * "discover". Existing analytics data depends on it, so don't change either table.
 */
export const OPENED_FROM = {
  homeFeed: '1',
  subscriptions: '2',
  ranking: '3',
  library: '4',
  channel: '7',
  recommendations: '9',
  topic: '10',
  briefing: '12',
  search: '13',
  customBrief: '14',
} as const;

export type OpenedFrom = keyof typeof OPENED_FROM;

interface OpenableArticle {
  entry_id?: string;
  entry_type?: EntryType | number | null;
  /** The channel in which to open the article, if it isn't the one in `channel`. */
  channel_id?: string;
  channel?: { channel_id?: string } | null;
}

/** The route of an article's page. `from` is the screen that opens it. */
export function articleRoute(
  { entry_id, entry_type, channel_id, channel }: OpenableArticle,
  from?: OpenedFrom,
) {
  return {
    pathname: '/article-detail',
    params: {
      entryId: entry_id ?? '',
      entryType: String(entry_type || EntryType.Web),
      channelId: channel_id ?? channel?.channel_id ?? '',
      ...(from && { source: OPENED_FROM[from] }),
    },
  } as const;
}

/** `from` is the screen that opens the articles. */
export function useOpenArticle(from?: OpenedFrom) {
  const router = useRouter();
  return (article: OpenableArticle) => router.push(articleRoute(article, from));
}
