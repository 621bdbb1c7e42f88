import type { SubscriptionChannel } from '@/services/api/types/channels';
import type { FeedEntry } from '@/services/api/types/feed';
import { QueryType, type SearchResultPage } from '@/services/api/types/search';
import type { TopicRecord } from '@/services/api/types/topics';
import { joinPages } from '@/services/query/paging';

export type ResultKind = 'channel' | 'topic' | 'article';
export type SearchTab = 'all' | ResultKind;

export const TABS: readonly [tab: SearchTab, label: string][] = [
  ['all', '综合'],
  ['channel', '频道'],
  ['topic', '专题'],
  ['article', '文章'],
];

export const QUERY_TYPES = {
  all: QueryType.All,
  channel: QueryType.Channel,
  topic: QueryType.Topic,
  article: QueryType.Article,
} as const;

export type Result = { id: string } & (
  | { kind: 'channel'; channel: SubscriptionChannel }
  | { kind: 'topic'; topic: TopicRecord }
  | { kind: 'article'; article: FeedEntry }
);

const RESULT_GETTERS: Record<ResultKind, (page: SearchResultPage) => Result[] | undefined> = {
  channel: ({ channels }) =>
    channels?.map((channel) => ({ kind: 'channel', id: channel.channel_id, channel })),
  topic: ({ topics }) => topics?.map((topic) => ({ kind: 'topic', id: topic.topic_id, topic })),
  article: ({ articles }) =>
    articles?.map((article) => ({ kind: 'article', id: article.entry_id, article })),
};

/** The results of one kind from all loaded pages. */
export const resultsOf = (kind: ResultKind, pages?: readonly SearchResultPage[]): Result[] =>
  joinPages(pages, RESULT_GETTERS[kind], ({ id }) => id);
