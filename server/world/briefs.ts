import {
  type CustomBriefConfig,
  CustomBriefDepth as Depth,
  CustomBriefGenerateStatus as Status,
  type CustomBriefItem,
  type CustomBriefRecord,
  CustomBriefScope as Scope,
  CustomBriefTimeRange as Range,
} from '@/services/api/types/custom-brief';

import type { Fields } from '../fields';
import { groupBy } from '../lists';
import { dayStart } from './dailies';
import { channelOfArticle, feedOf, subscribedChannels } from './feeds';
import type { Reader } from './reader';
import type { Article, Channel } from './records';
import { plain } from './text';
import type { World } from './world';

const DAY = 86_400;
const LIMITS = { [Depth.TitleOnly]: 500, [Depth.Brief]: 60, [Depth.Deep]: 60 };
/** With fewer items than this, related ones from the whole site are added. */
const ENOUGH = 6;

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

/** The articles that a configuration draws on, the newest first. */
export function articlesFor(world: World, reader: Reader, config: CustomBriefConfig): Article[] {
  const now = world.seconds();
  const since = {
    [Range.Today]: dayStart(now),
    [Range.Last24Hours]: now - DAY,
    [Range.Last3Days]: now - 3 * DAY,
  }[config.time_range];
  const articles = feedOf(world, channelsOf(world, reader, config)).map(({ article }) => article);
  if (config.include_subscribed_topics) {
    articles.push(...[...reader.topicIds].flatMap((id) => world.topics.get(id)?.articles ?? []));
  }
  const hits = (article: Article, words: string[] = []) =>
    words.some((word) => `${article.title}${plain(article.abstract)}`.includes(word));
  return [...new Set(articles)].filter(
    (article) =>
      article.time > since &&
      (!config.include_keywords?.length || hits(article, config.include_keywords)) &&
      !hits(article, config.exclude_keywords),
  );
}

function briefItem(
  world: World,
  reader: Reader,
  article: Article,
  isFiller: boolean,
): CustomBriefItem {
  const channel = channelOfArticle(world, reader, article);
  const [lead = '', ...rest] = plain(article.abstract).split(/(?<=[。！？])/);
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
    lead,
    summary: rest.join('') + plain(article.viewpoints[0] ?? ''),
    points: article.viewpoints,
    pub_time: article.time,
    is_filler: isFiller,
  };
}

function scopeSummary(reader: Reader, channels: Channel[], config: CustomBriefConfig): string {
  if (config.scope === Scope.AllChannel) return '全部频道';
  const isGroups = config.scope === Scope.ByGroup;
  const names = isGroups
    ? reader.groups.filter(({ id }) => config.group_ids?.includes(id)).map(({ name }) => name)
    : channels.map(({ name }) => name);
  return `${isGroups ? '指定分组' : '指定频道'} · ${names.join('、')}`;
}

export function makeBrief(
  world: World,
  reader: Reader,
  config: CustomBriefConfig,
): CustomBriefRecord {
  const found = articlesFor(world, reader, config).slice(0, LIMITS[config.depth]);
  const related = world.articles
    .filter((article) => !found.includes(article))
    .slice(0, Math.max(0, ENOUGH - found.length));
  const groups = groupBy(found, ({ subject }) => subject.name).map(([name, articles]) => ({
    name,
    items: articles.map((article) => briefItem(world, reader, article, false)),
  }));
  if (related.length > 0) {
    const items = related.map((article) => briefItem(world, reader, article, true));
    groups.push({ name: '相关推荐', items });
  }
  const created = new Date((world.seconds() + 8 * 3600) * 1000);
  return {
    brief_id: world.newId(),
    name: config.name || `${created.getUTCMonth() + 1}月${created.getUTCDate()}日简报`,
    config,
    generate_status: Status.Completed,
    create_time: world.seconds(),
    total_count: found.length + related.length,
    origin_count: found.length,
    filler_count: related.length,
    scope_summary: scopeSummary(reader, channelsOf(world, reader, config), config),
    groups,
  };
}
