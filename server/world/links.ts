import { ServerError } from '../errors';
import { hash } from '../random';

import { createSource, sourceColor } from './content';
import type { Channel, Source } from './records';
import type { World } from './world';

/** Links that can't be added: a part of their URL, and the server's error. */
const REFUSED: [part: string, code: number, message: string][] = [
  ['not-rss', 300014, '不是有效的 RSS 链接'],
  ['unsafe', 300009, '该链接存在安全风险'],
  ['unknown-account', 300002, '没有搜索到对应的公众号'],
  ['broken', 300001, '无法解析该链接'],
  ['unreachable', 300013, '无法访问该链接'],
];

export const isLink = (text: string) => /^https?:\/\/\S+$/i.test(text);
export const isWeChatLink = (link: string) => /weixin|wechat/i.test(link);

/**
 * The source with the link's host. If there is none, creates one that publishes the articles of an
 * existing source.
 */
export function sourceOfLink(world: World, link: string): Source {
  const refused = REFUSED.find(([part]) => link.includes(part));
  if (refused) throw new ServerError(refused[1], refused[2]);
  const host = URL.canParse(link) ? new URL(link).hostname : '';
  if (!host) throw new ServerError(300001, '无法解析该链接');
  const known = [...world.sources.values()].find((source) => source.info_source_root === host);
  if (known) return known;
  const kind = isWeChatLink(link) ? 2 : 4;
  const candidates = [...world.sources.values()].filter(({ foreign }) => !foreign);
  const existing = candidates[hash(host) % candidates.length] as Source;
  const name = kind === 2 ? `${existing.subject.name}公众号` : host.replace(/^www\./, '');
  const seed = { name, description: `来自 ${host} 的更新`, kind, host } as const;
  const source = {
    ...createSource(world.newId(), existing.subject, seed),
    publishedSourceId: existing.publishedSourceId,
  };
  world.sources.set(source.info_source_id, source);
  return source;
}

/** A channel that contains the link's source, created if there is none. */
export function channelOfLink(world: World, link: string): Channel {
  const source = sourceOfLink(world, link);
  const known = [...world.channels.values()].find(({ sourceIds }) =>
    sourceIds.includes(source.info_source_id),
  );
  if (known) return known;
  const channelId = world.newId();
  const channel: Channel = {
    channel_id: channelId,
    name: source.info_source_name,
    description: source.info_source_description,
    surface_url: source.info_source_profile,
    surface_theme_color: sourceColor(source),
    theme_color: sourceColor(source),
    sourceIds: [source.info_source_id],
    subscribe_user_count: 1,
    channel_level: 2,
    status: 1,
    create_time: world.seconds(),
  };
  world.channels.set(channelId, channel);
  return channel;
}

/** The `status` that the app polls while a link is being added. */
export enum LinkStatus {
  Adding = 1,
  Added = 2,
  NoFeed = 3,
  OutOfReach = 4,
}

/**
 * Starts to add the link when it is polled for the first time, and returns its status. For a link
 * that contains "endless", the status stays `Adding`.
 */
export function pollLink(world: World, link: string): LinkStatus {
  if (link.includes('unreachable')) return LinkStatus.OutOfReach;
  const since = world.links.get(link) ?? world.now();
  world.links.set(link, since);
  if (isBeingAdded(world, link)) return LinkStatus.Adding;
  try {
    channelOfLink(world, link);
    return LinkStatus.Added;
  } catch (error) {
    if (error instanceof ServerError) return LinkStatus.NoFeed;
    throw error;
  }
}

export function isBeingAdded(world: World, link: string): boolean {
  const since = world.links.get(link);
  if (since === undefined) return false;
  return link.includes('endless') || world.now() - since < world.generationTime / 4;
}
