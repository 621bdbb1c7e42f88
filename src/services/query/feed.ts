import {
  useInfiniteQuery,
  useQuery,
  useQueryClient,
  type InfiniteData,
} from '@tanstack/react-query';

import { getSubscriptionFeed } from '@/services/api/channels';
import { reportArticleRead } from '@/services/api/history';
import { SubscriptionChannelStatus } from '@/services/api/types/channels';
import { EntryType, FeedStyle, SortType, type ReadMode } from '@/services/api/types/enums';
import type { FeedEntry, FeedListPage } from '@/services/api/types/feed';

import { markArticles } from './article-marks';
import { refresh } from './cache-patches';
import { cacheStrategies, noCache } from './cache-strategies';
import { queryKeys } from './keys';
import { cursorPaging } from './paging';

export type ReadFilter = 'all' | 'unread';

const EMPTY_PAGE: FeedListPage = { feed_list: [], cursor: '', has_more: false };

/**
 * A feed is always stale, unless the user has loaded more than one page: a refetch would reload
 * every page and move the articles that the user is looking at.
 */
const staleTime = ({ state }: { state: { data?: InfiniteData<FeedListPage> } }) =>
  (state.data?.pages.length ?? 0) > 1 ? Infinity : 0;

/**
 * The articles of one channel, of a group (the group's id, with `channelIds`) or, for "all", of all
 * subscriptions.
 */
export function useSubscriptionFeed(
  channelId?: string,
  filter: ReadFilter = 'all',
  enabled = true,
  channelIds?: string[],
) {
  return useInfiniteQuery({
    queryKey: queryKeys.feed.subscription(channelId ?? '', filter),
    queryFn: async ({ pageParam, signal }) => {
      // TanStack Query can stop a refetch of several pages only if `signal` has been read.
      if (!channelId || signal.aborted) return EMPTY_PAGE;
      // The server treats an empty channel list as "all channels", so don't send one.
      if (channelIds?.length === 0) return EMPTY_PAGE;
      const page = await getSubscriptionFeed({
        channel_ids: channelIds ?? [channelId],
        cursor: pageParam,
        limit: 10,
        filter_unread: filter === 'unread',
        sort_type: SortType.PubTime,
        feed_style: FeedStyle.Rich,
      });
      return page ?? EMPTY_PAGE;
    },
    ...cursorPaging,
    enabled: enabled && Boolean(channelId),
    staleTime,
    gcTime: cacheStrategies.feed.gcTime,
  });
}

/** The articles on a channel's page. Loaded at each visit, but not refetched during the visit. */
export function useChannelFeed(channelId = '') {
  return useInfiniteQuery({
    queryKey: queryKeys.feed.channelPage(channelId),
    queryFn: async ({ pageParam }) => {
      if (!channelId) return EMPTY_PAGE;
      const page = await getSubscriptionFeed({ channel_ids: [channelId], cursor: pageParam });
      return page ?? EMPTY_PAGE;
    },
    ...cursorPaging,
    enabled: Boolean(channelId),
    staleTime: Infinity,
    gcTime: 0,
  });
}

/** The newest articles of a channel that its creator hasn't confirmed yet. */
export function useFeedPreview(channelId: string) {
  return useQuery({
    queryKey: queryKeys.feed.preview(channelId),
    queryFn: async () => {
      const page = await getSubscriptionFeed({
        channel_ids: [channelId],
        limit: 10,
        status: SubscriptionChannelStatus.WaitConfirm,
      });
      return page?.feed_list ?? [];
    },
    enabled: channelId !== '',
    ...noCache,
  });
}

/**
 * Reports entries as read to the server. With `BatchAbove` and `BatchBelow`, the server marks the
 * articles above or below the reported entry in the feed of its `channel_id`. For a group, the
 * first entry is therefore sent once for each of its channels (`channelIds`).
 */
function reportRead(
  entries: FeedEntry[],
  readMode: ReadMode,
  channelId: string,
  channelIds?: string[],
): void {
  const [first] = entries;
  if (!first) return;
  const toEntryRef = (entry: FeedEntry, channel_id: string) => ({
    entry_id: entry.entry_id,
    entry_type: entry.entry_type ?? EntryType.Web,
    channel_id,
  });
  const entry_list = channelIds?.length
    ? channelIds.map((id) => toEntryRef(first, id))
    : entries.map((entry) =>
        toEntryRef(entry, channelId === 'all' ? '' : (entry.channel?.channel_id ?? '')),
      );
  // Errors are ignored: the articles stay marked as read on the device.
  reportArticleRead({ entry_list, read_mode: readMode }).catch(() => {});
}

/**
 * Returns functions that change or refetch the cached feeds, and `reportRead`, which reports read
 * articles to the server.
 */
export function useFeedHelpers() {
  const client = useQueryClient();

  const markMultipleAsRead = (entryIds: ReadonlySet<string>) => {
    if (entryIds.size > 0) markArticles(client, entryIds, 'has_read', true);
  };
  const markAll = (entries: FeedEntry[]) =>
    markMultipleAsRead(new Set(entries.map((entry) => entry.entry_id)));

  /** Keeps only the first `count` pages, and cancels a request that would restore the others. */
  const trimPages = async (channelId: string, filter: ReadFilter, count: number) => {
    const queryKey = queryKeys.feed.subscription(channelId, filter);
    await client.cancelQueries({ queryKey, exact: true });
    client.setQueryData<InfiniteData<FeedListPage>>(
      queryKey,
      (feed) =>
        feed && {
          pages: feed.pages.slice(0, count),
          pageParams: feed.pageParams.slice(0, Math.max(count, 1)),
        },
    );
  };

  return {
    markMultipleAsRead,
    /** Lets the next refresh load one page, not all pages that the user has scrolled through. */
    trimToFirstPage: (channelId: string, filter: ReadFilter) => trimPages(channelId, filter, 1),
    /**
     * For the user's return to a feed: keeps only its first page and refetches it. With the filter
     * "unread", articles that have been read since are removed at once.
     */
    restartFeed: async (channelId: string, filter: ReadFilter) => {
      const queryKey = queryKeys.feed.subscription(channelId, filter);
      const first = client.getQueryData<InfiniteData<FeedListPage>>(queryKey)?.pages[0];
      if (!first) return;
      const remaining = (first.feed_list ?? []).filter(
        ({ has_read }) => filter === 'all' || !has_read,
      );
      if (remaining.length === 0) return client.resetQueries({ queryKey, exact: true });
      client.setQueryData<InfiniteData<FeedListPage>>(queryKey, {
        pages: [{ ...first, feed_list: remaining }],
        pageParams: [cursorPaging.initialPageParam],
      });
      return client.refetchQueries({ queryKey, exact: true }, { cancelRefetch: false });
    },
    emptyFeed: (channelId: string, filter: ReadFilter) => trimPages(channelId, filter, 0),
    /** Marks the article in every feed, because several feeds can contain it. */
    markAsRead: (_channelId: string, _filter: string, entryId: string) =>
      markMultipleAsRead(new Set([entryId])),
    markAllAsRead: (channelId: string, filter: ReadFilter) => {
      const key = queryKeys.feed.subscription(channelId, filter);
      const feed = client.getQueryData<InfiniteData<FeedListPage>>(key);
      markAll(feed?.pages.flatMap((page) => page.feed_list ?? []) ?? []);
    },
    markAboveAsRead: (entries: FeedEntry[], index: number) => markAll(entries.slice(0, index)),
    markBelowAsRead: (entries: FeedEntry[], index: number) => markAll(entries.slice(index + 1)),
    reportRead,
    invalidateFeed: (channelId?: string, filter?: ReadFilter) =>
      refresh(
        client,
        channelId && filter ? queryKeys.feed.subscription(channelId, filter) : queryKeys.feed.all,
      ),
    invalidateSubscriptions: () => refresh(client, queryKeys.subscriptions.all),
  };
}
