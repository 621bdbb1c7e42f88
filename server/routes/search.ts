import { QueryType } from '@/services/api/types/search';

import type { Api } from '../api';
import { badField } from '../errors';
import { pageByIndex } from '../lists';
import { channelRecord, infoSource } from '../present/channel';
import { feedEntry, topicRecord } from '../present/entry';
import { chaptersOf } from '../world/article-text';
import { paragraphsOf } from '../world/document';
import {
  channelOfLink,
  pollLink,
  isBeingAdded,
  isLink,
  isWeChatLink,
  sourceOfLink,
} from '../world/links';
import type { Article, Channel } from '../world/records';
import { stripHighlights } from '../world/text';

const NEWEST_FIRST = 2;
const WECHAT = 2;
const RSS = 4;

const textCache = new WeakMap<Article, string>();

/** All text that an article can be found by. */
function textOf(article: Article): string {
  const known = textCache.get(article);
  if (known !== undefined) return known;
  const { title, translatedTitle, abstract, viewpoints, source, story } = article;
  const body = paragraphsOf(chaptersOf(article)).map(({ text }) => text);
  const parts = [
    title,
    translatedTitle,
    abstract,
    ...viewpoints,
    ...body,
    source?.info_source_name,
    story.name,
  ];
  const text = stripHighlights(parts.join(' ')).toLowerCase();
  textCache.set(article, text);
  return text;
}

export function searchRoutes({ post, world }: Api) {
  const subjectOf = ({ sourceIds }: Channel) => world.sources.get(sourceIds[0] ?? '')?.subject;
  const matcherFor = (query: string) => {
    const words = query.toLowerCase().split(/\s+/);
    return (...texts: (string | undefined)[]) => {
      const text = texts.join(' ').toLowerCase();
      return words.every((word) => text.includes(word));
    };
  };

  post('/api/tidewick/v1/search', ({ reader, body }) => {
    const query = body.requiredText('query').trim();
    if (!query) throw badField('请输入搜索内容');
    const type = body.number('query_type');
    const matches = matcherFor(query);
    const isLatestFirst = body.number('sort_type') === NEWEST_FIRST;
    /**
     * Sorts by `sortValueOf`, the highest first. Matches in the name come before the others, unless
     * the newest results are requested.
     */
    const ranked = <T>(
      found: T[],
      nameOf: (item: T) => string,
      sortValueOf: (item: T) => number,
    ) => {
      const rank = (item: T) => (isLatestFirst ? 0 : Number(matches(nameOf(item))));
      return found.sort((a, b) => rank(b) - rank(a) || sortValueOf(b) - sortValueOf(a));
    };

    const channels = ranked(
      [...world.channels.values()].filter(
        (channel) =>
          channel.status === 1 &&
          matches(channel.name, channel.description, subjectOf(channel)?.name),
      ),
      ({ name = '' }) => name,
      ({ subscribe_user_count = 0 }) => subscribe_user_count,
    );
    // A search of the type `Channel` adds a pasted link itself. Other searches find the link only
    // after `parse_status` has added it.
    const isWanted = type === QueryType.Channel || world.links.has(query);
    if (isLink(query) && isWanted && !isBeingAdded(world, query)) {
      channels.unshift(channelOfLink(world, query));
    }
    const topics = ranked(
      [...world.topics.values()].filter(({ story, summary, subject }) =>
        matches(story.name, story.hook, stripHighlights(summary.abstract), subject.name),
      ),
      ({ story }) => story.name,
      ({ summary }) => summary.time,
    );
    const articles = ranked(
      world.articles.filter((article) => matches(textOf(article))),
      ({ title, translatedTitle }) => `${title} ${translatedTitle}`,
      ({ time }) => time,
    );

    const size = Math.max(1, body.number('page_size', 20));
    const start = (Math.max(1, body.number('page', 1)) - 1) * size;
    let hasMore = false;
    const pageOf = <T>(kind: QueryType, list: T[]) => {
      if (type !== QueryType.All && type !== kind) return [];
      hasMore ||= start + size < list.length;
      return list.slice(start, start + size);
    };
    return {
      channels: pageOf(QueryType.Channel, [...new Set(channels)]).map((channel) =>
        channelRecord(world, reader, channel),
      ),
      topics: pageOf(QueryType.Topic, topics).map((topic) => topicRecord(world, reader, topic)),
      articles: pageOf(QueryType.Article, articles).map((article) =>
        feedEntry(world, reader, article),
      ),
      has_more: hasMore,
    };
  });

  post('/api/tidewick/v1/subscription_channel/parse_status', ({ body }) => {
    const link = body.requiredText('keyword').trim();
    if (!isLink(link)) return { status: 0, is_text: true };
    return { is_text: false, type: isWeChatLink(link) ? 2 : 1, status: pollLink(world, link) };
  });

  post('/api/tidewick/v1/info_source/search', ({ body }) => {
    const query = body.text('query').trim();
    const category = body.number('category');
    const sources = [...world.sources.values()];
    const recordsOf = (list: typeof sources) => list.map((source) => infoSource(world, source));
    if (query) {
      const matches = matcherFor(query);
      const found = isLink(query)
        ? [sourceOfLink(world, query)]
        : sources.filter((source) =>
            matches(source.info_source_name, source.info_source_description),
          );
      const ofType = (type: number) => ({
        info_sources: recordsOf(found.filter((source) => source.info_source_type === type)),
      });
      return { info_sources_group: { wechat: ofType(WECHAT), rss: ofType(RSS) } };
    }
    const { items, ...rest } = pageByIndex(
      sources.filter(({ info_source_type }) => !category || info_source_type === category),
      body,
      30,
    );
    return { info_sources: recordsOf(items), ...rest };
  });
}
