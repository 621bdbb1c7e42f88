import {
  type CustomBriefConfig,
  CustomBriefDepth as Depth,
  CustomBriefGenerateStatus as Status,
  type CustomBriefItem,
  type CustomBriefRecord,
  CustomBriefScope as Scope,
  CustomBriefTimeRange as Range,
} from '@/services/api/types/custom-brief';
import { EntryType } from '@/services/api/types/enums';

import type { Fields } from '../fields';
import { groupBy } from '../lists';

import { dayStart } from './dailies';
import { sentencesOf } from './document';
import { channelOfArticle, feedOf, subscribedChannels } from './feeds';
import type { Reader } from './reader';
import type { Article, Channel, Topic } from './records';
import { stripHighlights } from './text';
import type { World } from './world';

const DAY = 86_400;
const MAX_ITEMS = { [Depth.TitleOnly]: 500, [Depth.Brief]: 60, [Depth.Deep]: 60 };
/** Maximum for each article. With more, the next card would be off the screen. */
const MAX_POINTS = 4;
/** Briefs with fewer items are filled up with the newest other articles. */
const MIN_ITEMS = 6;

export function readConfig(fields: Fields): CustomBriefConfig {
  return {
    scope: fields.number('scope', Scope.AllChannel),
    group_ids: fields.texts('group_ids'),
    channel_ids: fields.texts('channel_ids'),
    time_range: fields.number('time_range', Range.Last24Hours),
    depth: fields.number('depth', Depth.Brief),
    include_keywords: fields.texts('include_keywords'),
    exclude_keywords: fields.texts('exclude_keywords'),
    include_subscribed_topics: fields.flag('include_subscribed_topics'),
    filter_ad: true,
    name: fields.text('name').trim().slice(0, 20),
  };
}

function channelsOf(world: World, reader: Reader, config: CustomBriefConfig): Channel[] {
  if (config.scope === Scope.AllChannel) return subscribedChannels(world, reader);
  const ids =
    config.scope === Scope.ByChannel
      ? config.channel_ids
      : reader.groups
          .filter(({ id }) => config.group_ids?.includes(id))
          .flatMap(({ channelIds }) => channelIds);
  return (ids ?? []).flatMap((id) => world.channels.get(id) ?? []);
}

/** The articles that match a configuration at the given time. */
export function articlesFor(
  world: World,
  reader: Reader,
  config: CustomBriefConfig,
  now = world.seconds(),
): Article[] {
  const since = {
    [Range.Today]: dayStart(now),
    [Range.Last24Hours]: now - DAY,
    [Range.Last3Days]: now - 3 * DAY,
  }[config.time_range];
  const articles = feedOf(world, channelsOf(world, reader, config)).map(({ article }) => article);
  if (config.include_subscribed_topics) {
    articles.push(...[...reader.topicIds].flatMap((id) => world.topics.get(id)?.articles ?? []));
  }
  const containsAny = (article: Article, words: string[] = []) =>
    words.some((word) => `${article.title}${stripHighlights(article.abstract)}`.includes(word));
  return [...new Set(articles)].filter(
    (article) =>
      article.time > since &&
      article.time <= now &&
      (!config.include_keywords?.length || containsAny(article, config.include_keywords)) &&
      !containsAny(article, config.exclude_keywords),
  );
}

/** The text fields that depend on the brief's depth. A brief of titles has none of them. */
function textFields({ abstract, viewpoints }: Article, depth: Depth) {
  if (depth === Depth.TitleOnly) return {};
  if (depth === Depth.Deep) return { summary: abstract, points: viewpoints.slice(0, MAX_POINTS) };
  const [lead = '', ...rest] = sentencesOf(stripHighlights(abstract));
  return { lead, summary: rest.join('') + stripHighlights(viewpoints[0] ?? '') };
}

function articleItem(
  world: World,
  reader: Reader,
  article: Article,
  depth: Depth,
): CustomBriefItem {
  const channel = channelOfArticle(world, reader, article);
  return {
    entry_id: article.id,
    entry_type: article.type,
    channel_id: channel?.channel_id,
    channel_name: channel?.name,
    title: article.title,
    ...(article.translatedTitle && {
      translated_title: article.translatedTitle,
      source_language: 'english',
    }),
    abstract: article.abstract,
    ...textFields(article, depth),
    pub_time: article.time,
  };
}

const topicItem = ({ id, story, summary }: Topic, latest: Article, depth: Depth) => ({
  entry_id: summary.id,
  entry_type: EntryType.Multi,
  topic_id: id,
  topic_name: story.name,
  title: summary.title,
  abstract: summary.abstract,
  ...textFields(summary, depth),
  pub_time: latest.time,
});

type SubjectItem = { subject: string; item: CustomBriefItem };

/**
 * One item for each article. If the configuration includes subscribed topics, all articles on such
 * a topic share one item.
 */
function itemsFor(
  world: World,
  reader: Reader,
  articles: Article[],
  { depth, include_subscribed_topics }: CustomBriefConfig,
): SubjectItem[] {
  const topicItems = new Map<Topic, CustomBriefItem>();
  return articles.flatMap((article) => {
    const subject = article.subject.name;
    const topic = world.topics.get(article.topicId);
    if (!topic || !include_subscribed_topics || !reader.topicIds.has(topic.id)) {
      return { subject, item: articleItem(world, reader, article, depth) };
    }
    const existing = topicItems.get(topic);
    if (existing) {
      existing.article_count = (existing.article_count ?? 0) + 1;
      return [];
    }
    const item = { ...topicItem(topic, article, depth), article_count: 1 };
    topicItems.set(topic, item);
    return { subject, item };
  });
}

function scopeSummary(reader: Reader, channels: Channel[], config: CustomBriefConfig): string {
  if (config.scope === Scope.AllChannel) return '全部频道';
  const isGroups = config.scope === Scope.ByGroup;
  const names = isGroups
    ? reader.groups.filter(({ id }) => config.group_ids?.includes(id)).map(({ name }) => name)
    : channels.map(({ name }) => name);
  return `${isGroups ? '指定分组' : '指定频道'} · ${names.join('、')}`;
}

/** The finished brief for a configuration, as it would be generated at the given time. */
export function makeBrief(
  world: World,
  reader: Reader,
  config: CustomBriefConfig,
  now = world.seconds(),
): CustomBriefRecord {
  const articles = articlesFor(world, reader, config, now);
  const found = itemsFor(world, reader, articles, config).slice(0, MAX_ITEMS[config.depth]);
  const related = world.articles
    .filter((article) => article.time <= now && !articles.includes(article))
    .slice(0, Math.max(0, MIN_ITEMS - found.length));
  const groups = groupBy(found, ({ subject }) => subject).map(([name, members]) => ({
    name,
    items: members.map(({ item }) => item),
  }));
  if (related.length > 0) {
    const items = related.map((article) => ({
      ...articleItem(world, reader, article, config.depth),
      is_filler: true,
    }));
    groups.push({ name: '相关推荐', items });
  }
  const created = new Date(now * 1000);
  return {
    brief_id: world.newId(),
    name: config.name || `${created.getMonth() + 1}月${created.getDate()}日简报`,
    config,
    generate_status: Status.Completed,
    create_time: now,
    total_count: found.length + related.length,
    origin_count: found.length,
    filler_count: related.length,
    scope_summary: scopeSummary(reader, channelsOf(world, reader, config), config),
    groups,
  };
}
