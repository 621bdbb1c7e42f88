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

const PAGE = 10;
const PAGES = 12;
const CHANNELS = 5;

export function recommendRoutes({ get, world }: Api) {
  const sentence = (reader: Reader, article: Article, isFigure: boolean): RecommendFeedItem => {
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

  /**
   * Today's cards, in a different order for each user: articles, with topics and quotes in between.
   */
  const home = ({ reader, query }: Call) => {
    const number = query.number('cursor');
    const random = new Random(`${reader.id}${dayStart(world.seconds())}`);
    const articles = random.sample(world.articles.slice(0, 400), PAGE * PAGES);
    const topics = random.sample([...world.topics.values()], PAGES * 4);
    const cards = articles.slice(number * PAGE, (number + 1) * PAGE).map((article, index) => {
      const ranked = topics.slice(number * 4, number * 4 + 4);
      if (index === 2 && ranked[0]) return { topic: topicRecord(world, reader, ranked[0]) };
      if (index === 4) return sentence(reader, article, false);
      if (index === 6) {
        return { topic_card: ranked.slice(1).map((topic) => topicRecord(world, reader, topic)) };
      }
      if (index === 8) return sentence(reader, article, true);
      return { article: feedEntry(world, reader, article) };
    });
    return { feed_list: cards, cursor: String(number + 1), has_more: number + 1 < PAGES };
  };

  const readMore = ({ reader, query }: Call) => {
    const article = world.entry(query.id('article_id'));
    const topic = world.topics.get(article.topicId);
    const others = world.articles.filter(
      (other) => other !== article && other.subject === article.subject,
    );
    const chosen = [
      ...(topic && topic.summary !== article ? [topic.summary] : []),
      ...new Random(article.id).sample(others, 5),
    ];
    const feed_list = chosen.map((one) => ({ article: feedEntry(world, reader, one) }));
    return { feed_list, cursor: '', has_more: false };
  };

  /** Each request returns different channels, because the user can ask for another batch. */
  const channels = ({ reader }: Call) => {
    const others = [...world.channels.values()].filter(
      ({ status, channel_id }) => status === 1 && !reader.subscriptions.has(channel_id),
    );
    const chosen = new Random(world.newId()).sample(others, CHANNELS);
    const feed_list = chosen.map((channel) => ({ channel: channelRecord(world, reader, channel) }));
    return { feed_list, cursor: '', has_more: false };
  };

  get('/api/tidewick/v1/recommend', (call) => {
    const mode = call.query.number('recommend_mode', RecommendMode.Home);
    if (mode === RecommendMode.ReadMore) return readMore(call);
    return mode === RecommendMode.Related ? channels(call) : home(call);
  });
}
