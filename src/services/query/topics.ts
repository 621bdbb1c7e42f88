import {
  type Query,
  type QueryClient,
  useInfiniteQuery,
  useMutation,
  useQuery,
} from '@tanstack/react-query';

import { asJson, storedValue } from '@/platform/storage/stored-value';
import {
  getTopic,
  getTopicFeed,
  listTopic,
  searchRelatedTopic,
  subscribeTopic,
  unsubscribeTopic,
} from '@/services/api/topics';
import type { TopicFeedPage, TopicListPage, TopicRecord } from '@/services/api/types/topics';

import { mapPages, patchCached, refresh, withField } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';
import { cursorPaging, toPartialPage } from './paging';

const DAY_MS = 86_400_000;

export interface TodayTopics {
  topics: TopicRecord[];
  totalCount: number;
}

const storedTopics = storedValue(
  'topic_list_cache',
  asJson((stored) => stored as TodayTopics & { timestamp: number }),
  null,
  (action, error) =>
    console.warn(`Failed to ${action === 'get' ? 'load cached' : 'persist'} topics:`, error),
);

/** Today's topics as stored on the device, if they are less than a day old. */
export async function getPersistedTopics(): Promise<TodayTopics | null> {
  const stored = await storedTopics.get();
  if (!stored || Date.now() - stored.timestamp >= DAY_MS) return null;
  return { topics: stored.topics, totalCount: stored.totalCount };
}

const TODAY_PAGE_SIZE = 10;
const TODAY_TOPICS = [...queryKeys.topics.all, 'todayInfinite'];

/** Today's topics in pages. The first page is stored on the device for the next start. */
export function useTodayTopicsInfinite(limit = TODAY_PAGE_SIZE) {
  return useInfiniteQuery({
    queryKey: queryKeys.topics.todayListInfinite(limit),
    queryFn: async ({ pageParam }) => {
      const page = await toPartialPage(listTopic({ cursor: pageParam, limit, today_topic: true }));
      if (!pageParam) void storeTopics(page);
      return page;
    },
    ...cursorPaging,
    ...cacheStrategies.topics,
  });
}

/** Not `isInvalidated`: a failed request sets that flag, too, but must not repeat itself. */
const outdatedTopics = new WeakSet<Query>();

/**
 * Marks today's topics as outdated. The home tab refetches them while the user can see them, so that
 * several changes on other screens cause only one request.
 */
export function markTodayTopicsOutdated(client: QueryClient): void {
  for (const query of client.getQueryCache().findAll({ queryKey: TODAY_TOPICS })) {
    const mark = () => {
      outdatedTopics.add(query);
      // Unlike `invalidate`, this always notifies the home tab.
      query.setState({ isInvalidated: true });
    };
    mark();
    // The response to a running request may be outdated, too.
    query.promise?.then(mark, mark);
  }
}

export function refetchOutdatedTopics(client: QueryClient): void {
  // `delete` returns whether the query was marked.
  const predicate = (query: Query) => outdatedTopics.delete(query);
  void client.refetchQueries({ queryKey: TODAY_TOPICS, predicate }, { cancelRefetch: false });
}

const storeTopics = ({ topics = [], topic_update_cnt_today }: Partial<TopicListPage>) =>
  storedTopics.set({
    topics,
    totalCount: topic_update_cnt_today ?? topics.length,
    timestamp: Date.now(),
  });

/** Puts the stored topics into the cache, where they are shown until the server responds. */
export async function restoreTodayTopics(client: QueryClient): Promise<void> {
  const stored = await getPersistedTopics();
  const queryKey = queryKeys.topics.todayListInfinite(TODAY_PAGE_SIZE);
  if (!stored?.topics?.length || client.getQueryData(queryKey)) return;
  const { topics, totalCount } = stored;
  const page = { topics, topic_update_cnt_today: totalCount, cursor: '', has_more: false };
  client.setQueryData(queryKey, { pages: [page], pageParams: [''] }, { updatedAt: 0 });
}

export const clearStoredTopics = () => storedTopics.remove();

export function useTopicList(todayOnly = false) {
  return useInfiniteQuery({
    queryKey: queryKeys.topics.list({ todayOnly }),
    queryFn: ({ pageParam }) =>
      toPartialPage(listTopic({ cursor: pageParam, limit: 20, today_topic: todayOnly })),
    ...cursorPaging,
    ...cacheStrategies.topics,
  });
}

export function useTopicDetail(topicId?: string, enabled = true) {
  return useQuery({
    queryKey: queryKeys.topics.detail(topicId ?? ''),
    queryFn: async () => (topicId ? ((await getTopic(topicId))?.topic ?? null) : null),
    enabled: enabled && Boolean(topicId),
    ...cacheStrategies.topicDetail,
  });
}

export interface TopicFeedOptions {
  feedType?: number;
  contentType?: number[];
  lengthType?: number[];
  sortType?: number;
}

const EMPTY_FEED: TopicFeedPage = {
  feed_list: [],
  cursor: '',
  has_more: false,
  total: 0,
  content_types: {},
};

export function useTopicFeed(topicId?: string, options: TopicFeedOptions = {}) {
  return useInfiniteQuery({
    queryKey: queryKeys.feed.topic(topicId ?? '', options),
    queryFn: async ({ pageParam }) =>
      topicId
        ? ((await getTopicFeed({
            topic_id: topicId,
            cursor: pageParam,
            feed_type: options.feedType,
            content_type: options.contentType,
            length_type: options.lengthType,
            sort_type: options.sortType,
          })) ?? EMPTY_FEED)
        : EMPTY_FEED,
    ...cursorPaging,
    enabled: Boolean(topicId),
    ...cacheStrategies.feed,
  });
}

export function useSearchRelatedTopics(topicId?: string) {
  return useQuery({
    queryKey: queryKeys.topics.relatedTopics(topicId ?? ''),
    queryFn: async () =>
      topicId ? ((await searchRelatedTopic({ topic_id: topicId }))?.topics ?? []) : [],
    enabled: Boolean(topicId),
    ...cacheStrategies.topicDetail,
  });
}

function withoutTopic(page: TopicListPage, topicId: string): TopicListPage {
  const topics = page.topics?.filter(({ topic_id }) => topic_id !== topicId);
  return topics?.length === page.topics?.length ? page : { ...page, topics };
}

/**
 * Mutation that subscribes to a topic or unsubscribes from it. `isSubscribed` is the state before
 * the change.
 */
export function useSubscribeTopic() {
  return useMutation({
    mutationFn: async ({ topicId, isSubscribed }: { topicId: string; isSubscribed: boolean }) => {
      await (isSubscribed ? unsubscribeTopic : subscribeTopic)(topicId);
      return { topicId, subscribed: !isSubscribed };
    },
    onSuccess: ({ topicId, subscribed }, _variables, _onMutateResult, { client }) => {
      patchCached<TopicRecord | null>(
        client,
        queryKeys.topics.detail(topicId),
        (topic) => topic && withField(topic, 'has_subscribe', subscribed),
      );
      if (!subscribed) {
        // Remove the topic at once, without waiting for the refetch.
        patchCached(
          client,
          queryKeys.topics.todayListInfinite(TODAY_PAGE_SIZE),
          mapPages<TopicListPage>((page) => withoutTopic(page, topicId)),
        );
      }
      markTodayTopicsOutdated(client);
      void client.invalidateQueries({
        queryKey: queryKeys.topics.all,
        predicate: ({ queryKey }) => queryKey[1] !== TODAY_TOPICS[1],
      });
      refresh(client, queryKeys.homeRecommend.all);
    },
  });
}
