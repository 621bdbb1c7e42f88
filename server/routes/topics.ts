import { EntryType } from '@/services/api/types/enums';

import type { Api, Call } from '../api';
import { notFound } from '../errors';
import { pageByIndex, pageByRank } from '../lists';
import { channelRecord } from '../present/channel';
import { feedEntry, topicRecord } from '../present/entry';
import { chaptersOf } from '../world/article-text';
import { sizeOf } from '../world/document';
import { channelOfArticle, isFollowed } from '../world/feeds';
import type { Article, Topic } from '../world/records';

const DAY = 86_400;
const SUBSCRIBED_ONLY = 2;
const OLDEST_FIRST = 2;
const RANKING_SIZE = 20;

/**
 * The article lengths of each `length_type`, in characters: minimum (inclusive) and maximum
 * (exclusive).
 */
const LENGTHS: Record<number, [number, number]> = {
  1: [0, 500],
  2: [500, 1500],
  3: [1500, 5000],
  4: [5000, Infinity],
};
const PDF_TYPE = 4;
const ANY_TYPE = 1;

export function topicRoutes({ get, post, world }: Api) {
  /**
   * The sort key: the time of the last update. The id separates topics that were updated in the
   * same second.
   */
  const rankOf = ({ id, summary }: Topic) => `${summary.time}${id.slice(-3)}`;
  const topicsByUpdate = () =>
    [...world.topics.values()].sort((a, b) => Number(rankOf(b)) - Number(rankOf(a)));
  const topicOf = ({ body }: Call) => {
    const topic = world.topics.get(body.requiredText('topic_id'));
    if (!topic) throw notFound('专题');
    return topic;
  };
  const recentArticles = ({ articles }: Topic) =>
    articles.filter(({ time }) => time > world.seconds() - DAY);

  post('/api/tidewick/v1/topic/get', ({ reader, body }) => {
    const topic = world.topics.get(body.requiredText('topic_id'));
    const response = { topic: topic ? topicRecord(world, reader, topic) : null };
    if (topic) reader.seenTopicIds.add(topic.id);
    return response;
  });

  post('/api/tidewick/v1/topic/list', ({ reader, body }) => {
    // Users with subscriptions only get those of today's topics that have at least two recent
    // articles from their channels.
    const isRelevant = (topic: Topic) =>
      !reader.unwantedTopicIds.has(topic.id) &&
      (reader.subscriptions.size === 0 ||
        recentArticles(topic).filter((article) => isFollowed(world, reader, article)).length > 1);
    const today = topicsByUpdate().filter(
      (topic) => recentArticles(topic).length > 0 && isRelevant(topic),
    );
    const wanted = body.flag('today_topic')
      ? today
      : topicsByUpdate().filter((topic) => reader.topicIds.has(topic.id));
    const { items, ...rest } = pageByRank(wanted, body, rankOf);
    return {
      topics: items.map((topic) => topicRecord(world, reader, topic)),
      topic_update_cnt_today: today.length,
      ...rest,
    };
  });

  post('/api/tidewick/v1/topic/subscribe', (call) => {
    const { id } = topicOf(call);
    const reader = world.reader(call.account.uid);
    reader.topicIds.add(id);
    reader.unwantedTopicIds.delete(id);
  });

  post('/api/tidewick/v1/topic/unsubscribe', (call) => {
    const { id } = topicOf(call);
    const reader = world.reader(call.account.uid);
    reader.topicIds.delete(id);
    reader.unwantedTopicIds.add(id);
  });

  post('/api/tidewick/v1/topic/search_related', (call) => {
    const topic = topicOf(call);
    const related = topicsByUpdate().filter(
      (other) => other !== topic && other.subject === topic.subject,
    );
    return { topics: related.map((other) => topicRecord(world, call.reader, other)) };
  });

  post('/api/tidewick/v1/topic/report_exposure', ({ reader, body }) =>
    body.texts('topic_ids').forEach((id) => reader.seenTopicIds.add(id)),
  );

  post('/api/tidewick/v1/feed/topic', (call) => {
    const { reader, body } = call;
    const subscribedOnly = body.number('feed_type') === SUBSCRIBED_ONLY;
    const types = body.numbers('content_type');
    const lengths = body.numbers('length_type').flatMap((length) => [LENGTHS[length] ?? []]);
    const isWanted = (article: Article) => {
      const type = article.type === EntryType.Pdf ? PDF_TYPE : article.source?.info_source_type;
      const size = sizeOf(chaptersOf(article));
      return (
        (types.length === 0 || types.includes(ANY_TYPE) || types.includes(type ?? 0)) &&
        (lengths.length === 0 || lengths.some(([from = 0, to = 0]) => size >= from && size < to))
      );
    };
    const articles = topicOf(call)
      .articles.filter(isWanted)
      .map((article) => ({ article, channel: channelOfArticle(world, reader, article) }))
      .filter(
        ({ channel }) => !subscribedOnly || reader.subscriptions.has(channel?.channel_id ?? ''),
      );
    if (body.number('sort_type') === OLDEST_FIRST) articles.reverse();
    const { items, ...rest } = pageByIndex(articles, body);
    return {
      feed_list: items.map(({ article, channel }) => feedEntry(world, reader, article, channel)),
      total: articles.length,
      content_types: { 1: articles.length },
      ...rest,
    };
  });

  get('/api/tidewick/v1/hot/list', ({ reader }) => {
    const topics = [...world.topics.values()].sort(
      (a, b) => recentArticles(b).length - recentArticles(a).length,
    );
    const channels = [...world.channels.values()]
      .filter(({ status }) => status === 1)
      .sort((a, b) => (b.subscribe_user_count ?? 0) - (a.subscribe_user_count ?? 0));
    const articles = topics.flatMap((topic) => topic.articles.slice(0, 1));
    return {
      channel: channels
        .slice(0, RANKING_SIZE)
        .map((channel) => channelRecord(world, reader, channel)),
      topic: topics.slice(0, RANKING_SIZE).map((topic) => topicRecord(world, reader, topic)),
      article: articles.slice(0, RANKING_SIZE).map((article) => feedEntry(world, reader, article)),
    };
  });
}
