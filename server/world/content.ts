import { EntryType } from '@/services/api/types/enums';

import { ORIGIN } from '../origin';
import { hash, Random } from '../random';
import { themeColor } from '../pictures/color';
import { CHANNELS, type ChannelSeed } from './channel-list';
import { readFeatures } from './features';
import type { Article, Channel, Source, Topic } from './records';
import { type Subject, SUBJECTS } from './subjects';
import { createWriter, writeSummary } from './write-article';

const DAY = 86_400;
const DAYS = 24;
const ARTICLES = 1500;
const PER_FOREIGN_CHANNEL = 6;
const PER_PODCAST = 9;
const PODCAST = 3;
const DORMANT = 3;
const SOURCE_FAILED = 4;
/** How long a dormant channel has brought nothing. */
const SILENCE = 12 * DAY;

/** Whether the ready account follows the channel. */
export const isFollowedAtFirst = ({ sourceIds }: Channel, index: number) =>
  sourceIds.length === 1 && index % 3 === 0;

export const avatar = (seed: string, name: string) =>
  `${ORIGIN}/pictures/avatar/${seed}.jpg?text=${encodeURIComponent(name.slice(0, name.charCodeAt(0) < 128 ? 2 : 1))}`;

export function createSource(id: string, subject: Subject, seed: ChannelSeed): Source {
  return {
    subject,
    foreign: seed.foreign ?? false,
    publishes: id,
    info_source_id: id,
    info_source_name: seed.name,
    info_source_type: seed.kind,
    info_source_profile: avatar(`s${id}`, seed.name),
    info_source_profile_name: seed.name,
    info_source_root: seed.host,
    info_source_description: seed.description,
    info_source_category: subject.category,
    has_subscribed: false,
    default_select: false,
    can_cancel: true,
    shield: false,
    is_ban: false,
    info_source_statics: {
      category: subject.category,
      is_official: seed.kind === 2 && hash(seed.name) % 3 === 0,
      article_update_cnt: 3 + (hash(seed.name) % 20),
      article_update_status: hash(seed.host) % 17 === 0 ? SOURCE_FAILED : 1,
      read_cnt: 800 + (hash(seed.host) % 90_000),
      inner_source_type: seed.kind,
      is_class_c: false,
    },
  };
}

function createChannel(index: number, source: Source, now: number): Channel {
  const id = String(410_001 + index);
  const name = source.info_source_name;
  return {
    channel_id: id,
    name,
    description: source.info_source_description,
    surface_url: avatar(id, name),
    surface_theme_color: themeColor(id),
    theme_color: themeColor(id),
    sourceIds: [source.info_source_id],
    subscribe_user_count: 120 + (hash(name) % 68_000),
    channel_level: index % 29 === 28 ? DORMANT : 1 + (index % 2),
    status: 1,
    can_edit: false,
    creator_id: '10001',
    creator_info: {
      user_id: '10001',
      user_nickname: '潮芯编辑部',
      user_avatar: avatar('editors', '潮'),
    },
    create_time: now - (200 + (hash(id) % 500)) * DAY,
  };
}

/** One channel of everything: the longest feed there is. */
const createOverview = (sources: Source[], now: number): Channel => ({
  ...createChannel(sources.length, sources[0] as Source, now),
  name: '潮芯全览',
  description: '所有信源的更新，一篇不落',
  surface_url: avatar('overview', '全览'),
  sourceIds: sources.map(({ info_source_id }) => info_source_id),
});

/** When the articles came out: more of them lately, fewer by night. */
function publishingTimes(random: Random, now: number): number[] {
  const times: number[] = [];
  while (times.length < ARTICLES) {
    const time = Math.floor(now - 120 - random.next() ** 1.15 * DAYS * DAY);
    const hour = ((time / 3600 + 8) % 24) | 0;
    if (hour >= 6 || random.chance(0.15)) times.push(time);
  }
  return times.sort((a, b) => b - a);
}

/** Who publishes each article: podcasts and foreign sources have less to tell. */
function publishers(random: Random, sources: Source[], daily: Source[]): Source[] {
  const list = sources.flatMap((source) => {
    if (daily.includes(source)) return [];
    return Array<Source>(source.foreign ? PER_FOREIGN_CHANNEL : PER_PODCAST).fill(source);
  });
  for (let i = 0; list.length < ARTICLES; i++) list.push(daily[i % daily.length] as Source);
  return random.sample(list, list.length);
}

/** Puts the articles that are written out in full among the newest ones, spread over the channels. */
function placeFeatures(articles: Article[], isFollowed: (article: Article) => boolean) {
  const taken = new Set<Article>();
  for (const feature of readFeatures()) {
    const fitting = articles.filter(
      (article) =>
        !taken.has(article) &&
        article.source?.foreign === feature.isForeign &&
        article.source.info_source_type !== PODCAST &&
        article.subject.stories.some(({ name }) => name === feature.topic),
    );
    const replaced = fitting.find(isFollowed) ?? fitting[0];
    const story = replaced?.subject.stories.find(({ name }) => name === feature.topic);
    if (!replaced || !story) throw new Error(`There is no place for ${feature.title}`);
    taken.add(replaced);
    const { title, translatedTitle, abstract, viewpoints } = feature;
    Object.assign(replaced, { story, title, translatedTitle, abstract, viewpoints, feature });
    replaced.values = {};
    replaced.points = [];
    replaced.type = feature.isPdf ? EntryType.Pdf : EntryType.Web;
    replaced.hasCover = !feature.isPdf;
  }
}

/** Everything that is there to read, made from a seed. */
export function createContent(seed: string, now: number) {
  const random = new Random(seed);
  const sources = SUBJECTS.flatMap((subject) =>
    (CHANNELS[subject.id] ?? []).map((channel) => ({ subject, channel })),
  ).map(({ subject, channel }, index) => createSource(String(820_001 + index), subject, channel));
  const channels = sources.map((source, index) => createChannel(index, source, now));
  channels.push(createOverview(sources, now));

  const titles = new Set<string>();
  const times = publishingTimes(random, now);
  const asleep = new Set(
    channels
      .filter(({ channel_level }) => channel_level === DORMANT)
      .flatMap((one) => one.sourceIds),
  );
  const daily = sources.filter((one) => !one.foreign && one.info_source_type !== PODCAST);
  const awake = daily.filter(({ info_source_id }) => !asleep.has(info_source_id));
  const writers = new Map(sources.map((one) => [one, createWriter(random, one, titles)]));
  const articles = publishers(random, sources, daily).flatMap((publisher, index) => {
    const time = times[index] ?? now;
    const isSilent = asleep.has(publisher.info_source_id) && time > now - SILENCE;
    const write = writers.get(isSilent ? random.pick(awake) : publisher);
    // The later an article, the higher its id.
    return write?.(String(9_100_000 + ARTICLES - index), time) ?? [];
  });

  const followed = channels.filter(isFollowedAtFirst);
  const followedSources = new Set(followed.flatMap(({ sourceIds }) => sourceIds));
  placeFeatures(articles, ({ source }) => followedSources.has(source?.info_source_id ?? ''));

  const topics: Topic[] = SUBJECTS.flatMap((subject) =>
    subject.stories.map((story) => ({ subject, story })),
  ).map(({ subject, story }, index) => {
    const id = String(530_001 + index);
    const gathered = articles.filter((article) => article.story === story);
    gathered.forEach((article) => (article.topicId = id));
    const summary = writeSummary(random, String(9_200_001 + index), subject, story, gathered);
    summary.topicId = id;
    return { id, subject, story, articles: gathered, summary };
  });
  return { sources, channels, articles, topics };
}

export type Content = ReturnType<typeof createContent>;
