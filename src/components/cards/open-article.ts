import { useRouter } from 'expo-router';

import { EntryType } from '@/services/api/types/enums';

/**
 * The `source` that each screen passes on. Most are one higher than their row in `ParamsSource`, by
 * which the article reports them: one opened in the subscribe tab counts as "discover". Reports have
 * always been so; leave both tables as they are.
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
  channel_id?: string;
  channel?: { channel_id?: string } | null;
}

/** The way to an article; the channel is the one that lists it here. */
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

/** Opens articles from the given kind of screen. */
export function useOpenArticle(from?: OpenedFrom) {
  const router = useRouter();
  return (article: OpenableArticle) => router.push(articleRoute(article, from));
}
