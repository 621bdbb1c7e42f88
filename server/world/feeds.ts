import { filterOf } from './filter';
import type { Reader } from './reader';
import type { Article, Channel } from './records';
import type { World } from './world';

const DELETED = 6;

/**
 * Returns a function that checks whether an article comes from the channel's sources. A deleted
 * channel has no articles.
 */
function publishedIn(world: World, { sourceIds, status }: Channel) {
  const publishing =
    status === DELETED ? [] : sourceIds.map((id) => world.sources.get(id)?.publishedSourceId);
  return ({ source }: Article) => !!source && publishing.includes(source.info_source_id);
}

/** The articles of the channel's sources, newest first, before the keyword filter. */
export const sourceArticles = (world: World, channel: Channel): Article[] =>
  world.articles.filter(publishedIn(world, channel));

export function channelArticles(world: World, channel: Channel): Article[] {
  return sourceArticles(world, channel).filter(filterOf(channel));
}

/** The articles of several channels, each with the first channel that contains it. */
export function feedOf(
  world: World,
  channels: Channel[],
): { article: Article; channel: Channel }[] {
  const channelByArticle = new Map<Article, Channel>();
  for (const channel of channels) {
    for (const article of channelArticles(world, channel)) {
      if (!channelByArticle.has(article)) channelByArticle.set(article, channel);
    }
  }
  return [...channelByArticle]
    .map(([article, channel]) => ({ article, channel }))
    .sort((a, b) => Number(b.article.id) - Number(a.article.id));
}

export function subscribedChannels(world: World, reader: Reader): Channel[] {
  return [...reader.subscriptions.keys()].flatMap((id) => world.channels.get(id) ?? []);
}

/** A channel that contains the article, if possible one that the user subscribes to. */
export function channelOfArticle(world: World, reader: Reader, article: Article) {
  if (!article.source) return undefined;
  const contains = (channel: Channel) =>
    publishedIn(world, channel)(article) && filterOf(channel)(article);
  return (
    subscribedChannels(world, reader).find(contains) ?? [...world.channels.values()].find(contains)
  );
}

/** Whether the article comes from a channel that the user subscribes to. */
export function isFollowed(world: World, reader: Reader, article: Article): boolean {
  const channel = channelOfArticle(world, reader, article);
  return channel !== undefined && reader.subscriptions.has(channel.channel_id);
}
