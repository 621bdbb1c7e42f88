import { EntryType } from '@/services/api/types/enums';

import { groupBy } from '../lists';
import { ORIGIN } from '../origin';
import { themeColor } from '../pictures/color';
import { coverStyleOf } from '../pictures/draw';
import { hash, Random } from '../random';

import { CHANNELS, type ChannelSeed } from './channel-list';
import { type Feature, readFeatures } from './features';
import type { Article, Channel, Source, Topic } from './records';
import type { Piece, Story } from './stories';
import { type Subject, SUBJECTS } from './subjects';

const HOUR = 3600;
const DAY = 24 * HOUR;
/** The articles are spread over this many days. */
const PUBLISHING_DAYS = 24;
/** No article is published between midnight and this hour. */
const MORNING = 6;
/** Maximum number of stories that `chooseNews` picks. */
const STORIES_OF_TODAY = 12;
/** Covers should differ within this many neighbouring articles. */
const COVER_DISTANCE = 5;
const PODCAST = 3;
const DORMANT = 3;
const SOURCE_FAILED = 4;
/** A dormant channel has published nothing for this long, in seconds. */
const DORMANT_AGE = 12 * DAY;

/**
 * Whether the ready account subscribes to this generated channel. It also subscribes to the
 * channels that it has created itself.
 */
export const isReadyAccountSubscribed = ({ sourceIds }: Channel, index: number) =>
  sourceIds.length === 1 && index % 3 === 0;

export const avatar = (seed: string, name: string) =>
  `${ORIGIN}/pictures/avatar/${seed}.jpg?text=${encodeURIComponent(name.slice(0, name.charCodeAt(0) < 128 ? 2 : 1))}`;

export function createSource(id: string, subject: Subject, seed: ChannelSeed): Source {
  return {
    subject,
    foreign: seed.foreign ?? false,
    publishedSourceId: id,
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

/** The colour of the source's avatar. */
export const sourceColor = (source: Source) => themeColor(`s${source.info_source_id}`);

function createChannel(index: number, source: Source, now: number): Channel {
  const id = String(410_001 + index);
  const name = source.info_source_name;
  return {
    channel_id: id,
    name,
    description: source.info_source_description,
    surface_url: source.info_source_profile,
    surface_theme_color: sourceColor(source),
    theme_color: sourceColor(source),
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

/** A channel with all sources, which has the longest possible feed. */
const createOverview = (sources: Source[], now: number): Channel => ({
  ...createChannel(sources.length, sources[0] as Source, now),
  name: '潮芯全览',
  description: '所有信源的更新，一篇不落',
  surface_url: avatar('overview', '全览'),
  sourceIds: sources.map(({ info_source_id }) => info_source_id),
});

/** The articles' ages in seconds, newest first. Recent days have more articles than older ones. */
const createAges = (random: Random, count: number): number[] =>
  Array.from(
    { length: count },
    (_, i) => 120 + ((i + random.next()) / count) ** 1.3 * PUBLISHING_DAYS * DAY,
  );

/** Moves a time at night, in Unix seconds, to the evening before. */
export const atDaytime = (time: number) =>
  new Date(time * 1000).getHours() < MORNING ? time - MORNING * HOUR : time;

/** The publishing times for these ages, in Unix seconds. None of them is at night. */
const publishingTimes = (ages: number[], now: number): number[] =>
  ages.map((age) => atDaytime(Math.floor(now - age))).sort((a, b) => b - a);

interface Publication {
  subject: Subject;
  story: Story;
  source: Source;
  piece?: Piece;
  feature?: Feature;
}

/**
 * Assigns every piece of a subject to one of its sources. English pieces go to the foreign source.
 */
function publish(random: Random, subject: Subject, sources: Source[]): Publication[] {
  const chinese = sources.filter(({ foreign }) => !foreign);
  const foreign = sources.find((source) => source.foreign);
  const pieces = subject.stories.flatMap((story) =>
    story.pieces.map((piece) => ({ story, piece })),
  );
  let next = 0;
  return random.sample(pieces, pieces.length).flatMap(({ story, piece }) => {
    const source = piece.english ? foreign : chinese[next++ % chinese.length];
    return source ? { subject, story, source, piece } : [];
  });
}

/** Assigns each fully written article to a source of its subject and language. */
function publishFeatures(
  sources: Source[],
  isFollowed: (source: Source) => boolean,
): Publication[] {
  const taken = new Set<Source>();
  return readFeatures().map((feature) => {
    const subject = SUBJECTS.find(({ stories }) =>
      stories.some(({ name }) => name === feature.topic),
    );
    const story = subject?.stories.find(({ name }) => name === feature.topic);
    const fitting = sources.filter(
      (source) =>
        source.subject === subject &&
        source.foreign === feature.isForeign &&
        source.info_source_type !== PODCAST,
    );
    const source =
      fitting.find((candidate) => isFollowed(candidate) && !taken.has(candidate)) ??
      fitting.find(isFollowed) ??
      fitting[0];
    if (!subject || !story || !source) throw new Error(`There is no place for ${feature.title}`);
    taken.add(source);
    return { subject, story, source, feature };
  });
}

/** Merges the lists, with the items of each list spread evenly. */
const interleave = <T>(...lists: T[][]): T[] =>
  lists
    .flatMap((list) => list.map((item, index) => ({ item, position: (index + 0.5) / list.length })))
    .sort((a, b) => a.position - b.position)
    .map(({ item }) => item);

/** Picks two articles on each of several stories, from channels that the ready account follows. */
function chooseNews(random: Random, followed: Publication[]): Publication[] {
  const pairs = groupBy(random.sample(followed, followed.length), ({ story }) => story)
    .flatMap(([, publications]) => (publications.length > 1 ? [publications.slice(0, 2)] : []))
    .slice(0, STORIES_OF_TODAY);
  // Mixes three pairs at a time, so that the two articles on a story aren't neighbours.
  const batches = groupBy(pairs, (pair) => Math.floor(pairs.indexOf(pair) / 3));
  return batches.flatMap(([, batch]) =>
    [0, 1].flatMap((index) => batch.flatMap((pair) => pair[index] ?? [])),
  );
}

/**
 * The newest articles are the fully written ones, the news and some others. PDFs and short
 * documents come later.
 */
function orderPublications(
  random: Random,
  publications: Publication[],
  isFollowed: (source: Source) => boolean,
): Publication[] {
  const features = publications.filter(({ feature }) => feature);
  const longFeatures = features.filter(({ feature }) => !feature?.isPdf && !feature?.isShort);
  const otherFeatures = features.filter((feature) => !longFeatures.includes(feature));
  const pieces = publications.filter(({ feature }) => !feature);
  const followed = pieces.filter(({ source }) => isFollowed(source));
  const news = chooseNews(random, followed);
  const rest = random.sample(
    pieces.filter((piece) => !news.includes(piece)),
    pieces.length,
  );
  const others = rest.filter(({ source }) => !isFollowed(source));
  const newest = interleave(longFeatures, news, others.splice(0, news.length));
  const older = interleave(
    rest.filter(({ source }) => isFollowed(source)),
    others,
  );
  return [
    ...newest,
    ...interleave(otherFeatures, older.splice(0, 10 * otherFeatures.length)),
    ...older,
  ];
}

/**
 * Picks covers that differ from neighbouring ones, in the list of all articles and in the ready
 * account's feed.
 */
function chooseCovers(articles: Article[], isFollowed: (source: Source) => boolean) {
  const recentCovers: string[][] = [[], []];
  for (const article of articles) {
    const lists = recentCovers.slice(0, article.source && isFollowed(article.source) ? 2 : 1);
    const likeness = (seed: string) => {
      const style = coverStyleOf(seed);
      const score = (other: string, distance: number) => {
        const { hue, scene } = coverStyleOf(other);
        return (Number(hue === style.hue) + Number(scene === style.scene)) / (distance + 1);
      };
      return lists
        .flat()
        .reduce((sum, other, index) => sum + score(other, index % COVER_DISTANCE), 0);
    };
    const seeds = Array.from(
      { length: 12 },
      (_, i) => `${article.subject.id}-${article.id}${i || ''}`,
    );
    article.coverSeed = seeds.reduce((best, seed) =>
      likeness(seed) < likeness(best) ? seed : best,
    );
    if (!article.hasCover) continue;
    for (const list of lists)
      list.splice(0, list.length, article.coverSeed, ...list.slice(0, COVER_DISTANCE - 1));
  }
}

function createArticle({
  subject,
  story,
  source,
  piece,
  feature,
}: Publication): Omit<Article, 'id' | 'time'> {
  const texts = {
    title: feature?.title ?? (piece?.english || piece?.title) ?? '',
    translatedTitle: feature?.translatedTitle ?? (piece?.english ? piece.title : ''),
    abstract: feature?.abstract ?? piece?.summary ?? '',
    viewpoints:
      feature?.viewpoints ?? piece?.points.map(({ gist, summary }) => `${gist}：${summary}`) ?? [],
  };
  return {
    type: feature?.isPdf ? EntryType.Pdf : EntryType.Web,
    subject,
    story,
    source,
    ...texts,
    hasCover: !feature?.isPdf,
    coverSeed: '',
    topicId: '',
    combinedArticles: [],
    piece,
    feature,
  };
}

/** The multi-source article of a story. */
const createSummary = (
  id: string,
  { subject, story }: Pick<Publication, 'subject' | 'story'>,
  combinedArticles: Article[],
): Article => ({
  id,
  type: EntryType.Multi,
  subject,
  story,
  title: `${story.name}：${story.hook}`,
  translatedTitle: '',
  abstract: story.digest[0] ?? '',
  viewpoints: story.digest.slice(1),
  time: combinedArticles[0]?.time ?? 0,
  hasCover: true,
  coverSeed: `${subject.id}-${id}`,
  topicId: '',
  combinedArticles,
});

/**
 * Creates all articles, channels and topics from a seed. `repeats` is how many times the articles
 * are used, for measurements with a longer feed.
 */
export function createContent(seed: string, now: number, repeats = 1) {
  const random = new Random(seed);
  const sources = SUBJECTS.flatMap((subject) =>
    (CHANNELS[subject.id] ?? []).map((channel) => ({ subject, channel })),
  ).map(({ subject, channel }, index) => createSource(String(820_001 + index), subject, channel));
  const channels = sources.map((source, index) => createChannel(index, source, now));
  channels.push(createOverview(sources, now));

  const dormantSourceIds = new Set(
    channels
      .filter(({ channel_level }) => channel_level === DORMANT)
      .flatMap((channel) => channel.sourceIds),
  );
  const followed = new Set(
    channels.filter(isReadyAccountSubscribed).flatMap(({ sourceIds }) => sourceIds),
  );
  const isFollowed = ({ info_source_id: id }: Source) => followed.has(id);
  const publications = [
    ...SUBJECTS.flatMap((subject) =>
      publish(
        random,
        subject,
        sources.filter((source) => source.subject === subject),
      ),
    ),
    ...publishFeatures(sources, isFollowed),
  ];
  const queue = Array.from({ length: repeats }, () =>
    orderPublications(random, publications, isFollowed),
  ).flat();
  const episodes = new Map<Source, number>();
  const ages = createAges(random, queue.length);
  const articles = publishingTimes(ages, now).map((time, index): Article => {
    // A dormant channel gets only articles that are older than `DORMANT_AGE`.
    const next = queue.findIndex(
      ({ source }) => time < now - DORMANT_AGE || !dormantSourceIds.has(source.info_source_id),
    );
    const [publication] = queue.splice(Math.max(0, next), 1) as [Publication];
    const article = createArticle(publication);
    if (publication.source.info_source_type === PODCAST) {
      const latest = 60 + (hash(publication.source.info_source_name) % 180);
      const episode = episodes.get(publication.source) ?? latest;
      episodes.set(publication.source, episode - 1);
      article.title = `Vol.${episode} ${article.title}`;
    }
    if (article.hasCover && index > 30) article.hasCover = random.chance(0.9);
    // Newer articles have higher ids, by which feeds are sorted.
    return { ...article, id: String(9_100_000 + queue.length + 1), time };
  });
  chooseCovers(articles, isFollowed);

  const topics: Topic[] = SUBJECTS.flatMap((subject) =>
    subject.stories.map((story) => ({ subject, story })),
  ).map(({ subject, story }, index) => {
    const id = String(530_001 + index);
    const storyArticles = articles.filter((article) => article.story === story);
    storyArticles.forEach((article) => (article.topicId = id));
    const summary = createSummary(String(9_200_001 + index), { subject, story }, storyArticles);
    summary.topicId = id;
    return { id, subject, story, articles: storyArticles, summary };
  });
  /** Renews all publishing times, so that the articles are as recent as at the start. */
  const renew = (at: number) => {
    publishingTimes(ages, at).forEach((time, index) =>
      Object.assign(articles[index] ?? {}, { time }),
    );
    topics.forEach((topic) => (topic.summary.time = topic.articles[0]?.time ?? 0));
  };
  return { sources, channels, articles, topics, renew };
}

export type Content = ReturnType<typeof createContent>;
