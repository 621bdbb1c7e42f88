import { QueryType } from '@/services/api/types/search';

import type { Api } from '../api';
import { badField, ServerError } from '../errors';
import { page } from '../lists';
import { channelRecord, infoSource } from '../present/channel';
import { feedEntry, topicRecord } from '../present/entry';
import { channelOfLink, isLink, isWeChatLink, sourceOfLink } from '../world/links';

const NEWEST_FIRST = 2;
const WECHAT = 2;
const RSS = 4;
const ADDING = 1;
const ADDED = 2;
const NO_FEED = 3;
const OUT_OF_REACH = 4;

export function searchRoutes({ post, world }: Api) {
  const includes = (query: string) => {
    const words = query.toLowerCase().split(/\s+/);
    return (...texts: (string | undefined)[]) => {
      const text = texts.join(' ').toLowerCase();
      return words.every((word) => text.includes(word));
    };
  };

  post('/api/tidewick/v1/search', ({ reader, body }) => {
    const query = body.id('query').trim();
    if (!query) throw badField('请输入搜索内容');
    const matches = includes(query);
    // Asked for channels alone, the server adds the link at once.
    const isWanted = body.number('query_type') === QueryType.Channel || world.links.has(query);
    const link = isLink(query) && isWanted ? channelOfLink(world, query) : undefined;
    const channels = [...world.channels.values()].filter(
      (channel) =>
        channel === link || (channel.status === 1 && matches(channel.name, channel.description)),
    );
    const topics = [...world.topics.values()].filter(({ story }) =>
      matches(story.name, story.hook),
    );
    const articles = world.articles.filter((article) =>
      matches(article.title, article.translatedTitle, article.abstract, article.story.name),
    );
    if (body.number('sort_type') !== NEWEST_FIRST) {
      const inTitle = (title: string) => Number(matches(title));
      articles.sort((a, b) => inTitle(b.title) - inTitle(a.title));
    }
    const type = body.number('query_type');
    const size = body.number('page_size', 20);
    const start = (body.number('page', 1) - 1) * size;
    const part = <T>(of: QueryType, list: T[]) =>
      type === QueryType.All || type === of ? list.slice(start, start + size) : [];
    const lists = { 1: channels, 2: topics, 3: articles };
    const longest = Math.max(
      ...Object.entries(lists).map(([of, list]) =>
        type === QueryType.All || type === Number(of) ? list.length : 0,
      ),
    );
    return {
      channels: part(QueryType.Channel, channels).map((one) => channelRecord(world, reader, one)),
      topics: part(QueryType.Topic, topics).map((one) => topicRecord(world, reader, one)),
      articles: part(QueryType.Article, articles).map((one) => feedEntry(world, reader, one)),
      has_more: start + size < longest,
    };
  });

  post('/api/tidewick/v1/subscription_channel/parse_status', ({ body }) => {
    const link = body.id('keyword').trim();
    if (!isLink(link)) return { status: 0, is_text: true };
    const found = { is_text: false, type: isWeChatLink(link) ? 2 : 1 };
    if (link.includes('unreachable')) return { ...found, status: OUT_OF_REACH };
    const since = world.links.get(link) ?? world.now();
    world.links.set(link, since);
    if (world.now() - since < world.generationTime / 4) return { ...found, status: ADDING };
    try {
      channelOfLink(world, link);
      return { ...found, status: ADDED };
    } catch (error) {
      if (error instanceof ServerError) return { ...found, status: NO_FEED };
      throw error;
    }
  });

  post('/api/tidewick/v1/info_source/search', ({ body }) => {
    const query = body.text('query').trim();
    const category = body.number('category');
    const sources = [...world.sources.values()];
    const records = (list: typeof sources) => list.map((source) => infoSource(world, source));
    if (query) {
      const matches = includes(query);
      const found = isLink(query)
        ? [sourceOfLink(world, query)]
        : sources.filter((one) => matches(one.info_source_name, one.info_source_description));
      const ofType = (type: number) => ({
        info_sources: records(found.filter((one) => one.info_source_type === type)),
      });
      return { info_sources_group: { wechat: ofType(WECHAT), rss: ofType(RSS) } };
    }
    const { items, ...rest } = page(
      sources.filter(({ info_source_type }) => !category || info_source_type === category),
      body,
      30,
    );
    return { info_sources: records(items), ...rest };
  });
}
