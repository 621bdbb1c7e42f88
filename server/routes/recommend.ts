import { type RecommendFeedItem, RecommendMode } from '@/services/api/types/recommend';

import type { Api, Call } from '../api';
import { channelRecord } from '../present/channel';
import { coverOf, entryChannel, feedEntry, topicRecord } from '../present/entry';
import { Random } from '../random';
import { playTimeOf } from '../speech/article-speech';
import { highlightsOf } from '../world/article-text';
import { dayStart } from '../world/dailies';
import { channelOfArticle } from '../world/feeds';
import type { Reader } from '../world/reader';
import type { Article } from '../world/records';

const PAGE_SIZE = 10;
const PAGE_COUNT = 12;
const CHANNEL_COUNT = 5;

export function recommendRoutes({ get, world }: Api) {
  const quoteCard = (reader: Reader, article: Article, isFigure: boolean): RecommendFeedItem => {
    const channel = channelOfArticle(world, reader, article);
    const { quote, figure } = highlightsOf(article);
    return {
      sentence: {
        type: isFigure ? 'statistics' : 'quotes',
        stunt: isFigure ? figure[0] : quote,
        explanation: isFigure ? figure[1] : article.story.hook,
        title: article.translatedTitle || article.title,
        entry_id: article.id,
        entry_type: article.type,
        ...(channel && { channel: entryChannel(reader, channel) }),
        surface_url: coverOf(article),
        play_time: playTimeOf(article),
        abstract: article.abstract,
      },
    };
  };

  /** Chosen once a day, so that the cards don't change while the user reads. */
  const todaysCards = (reader: Reader) => {
    const day = dayStart(world.seconds());
    if (reader.recommended?.day !== day) {
      const random = new Random(`${reader.id}${day}`);
      const isRead = ({ id }: Article) => Number(reader.readEntryIds.has(id));
      const articles = random.sample(world.articles.slice(0, 400), PAGE_SIZE * PAGE_COUNT);
      reader.recommended = {
        day,
        articles: articles.sort((a, b) => isRead(a) - isRead(b)),
        topics: random.sample([...world.topics.values()], PAGE_COUNT * 4),
      };
    }
    return reader.recommended;
  };

  /**
   * A page of today's cards, which differ for each user: articles, with topics, quotes and figures
   * in between.
   */
  const homeFeed = ({ reader, query }: Call) => {
    const pageIndex = query.number('cursor');
    const { articles, topics } = todaysCards(reader);
    const cards = articles
      .slice(pageIndex * PAGE_SIZE, (pageIndex + 1) * PAGE_SIZE)
      .map((article, index) => {
        const pageTopics = topics.slice(pageIndex * 4, pageIndex * 4 + 4);
        if (index === 2 && pageTopics[0])
          return { topic: topicRecord(world, reader, pageTopics[0]) };
        if (index === 4) return quoteCard(reader, article, false);
        if (index === 6) {
          return {
            topic_card: pageTopics.slice(1).map((topic) => topicRecord(world, reader, topic)),
          };
        }
        if (index === 8) return quoteCard(reader, article, true);
        return { article: feedEntry(world, reader, article) };
      });
    return {
      feed_list: cards,
      cursor: String(pageIndex + 1),
      has_more: pageIndex + 1 < PAGE_COUNT,
    };
  };

  const readMoreFeed = ({ reader, query }: Call) => {
    const article = world.entry(query.requiredText('article_id'));
    const topic = world.topics.get(article.topicId);
    const others = world.articles.filter(
      (other) => other !== article && other.subject === article.subject,
    );
    const chosen = [
      ...(topic && topic.summary !== article ? [topic.summary] : []),
      ...new Random(article.id).sample(others, 5),
    ];
    const feed_list = chosen.map((article) => ({ article: feedEntry(world, reader, article) }));
    return { feed_list, cursor: '', has_more: false };
  };

  /** Chooses other channels for each request, because the user can ask for another batch. */
  const channelFeed = ({ reader }: Call) => {
    const others = [...world.channels.values()].filter(
      ({ status, channel_id }) => status === 1 && !reader.subscriptions.has(channel_id),
    );
    const chosen = new Random(world.newId()).sample(others, CHANNEL_COUNT);
    const feed_list = chosen.map((channel) => ({ channel: channelRecord(world, reader, channel) }));
    return { feed_list, cursor: '', has_more: false };
  };

  get('/api/tidewick/v1/recommend', (call) => {
    const mode = call.query.number('recommend_mode', RecommendMode.Home);
    if (mode === RecommendMode.ReadMore) return readMoreFeed(call);
    return mode === RecommendMode.Related ? channelFeed(call) : homeFeed(call);
  });
}
