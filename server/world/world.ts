import type { ShareSnapshot } from '@/services/api/types/share';
import { type AppVersionInfo, UpdateType } from '@/services/api/types/version';

import { notFound } from '../errors';
import { ORIGIN } from '../origin';

import { Accounts } from './accounts';
import { type Content, createContent } from './content';
import { Logins } from './logins';
import { createReader, type Reader } from './reader';
import type { Article, Channel, Source } from './records';

/** An article for the app's component debug screen. No feed contains it. */
const SAMPLE_ID = '65f1c0de0000000000000001';

/**
 * Publishing times are renewed after this many seconds. After a whole day, hardly any article would
 * be recent.
 */
const RENEWAL_INTERVAL = 12 * 3600;

/** The part of the data that `reset` recreates. */
const createState = (content: Content, now: number) => ({
  accounts: new Accounts(),
  logins: new Logins(now),
  readers: new Map<string, Reader>(),
  channels: new Map<string, Channel>(
    content.channels.map((channel) => [channel.channel_id, { ...channel }]),
  ),
  sources: new Map<string, Source>(
    content.sources.map((source) => [source.info_source_id, source]),
  ),
  /** Channels that wait for their creator to confirm the preview, by channel id. */
  drafts: new Map<string, Channel>(),
  /** When each link was first submitted, in milliseconds. */
  links: new Map<string, number>(),
  shares: new Map<string, ShareSnapshot>(),
  /** The id of the user who created each share link. */
  sharers: new Map<string, string>(),
  /** Uploaded images by file name. */
  uploads: new Map<string, { type: string; bytes: Uint8Array<ArrayBuffer> }>(),
  /**
   * How long it takes to generate a daily briefing, in milliseconds. A custom brief takes twice as
   * long.
   */
  generationTime: 6000,
  /** Makes the generation of daily briefings fail. */
  dailiesFail: false,
  /** Speed of AI-generated streams: 1 is realistic, 0 has no delays. */
  modelPace: 1,
  flags: { daily_digest_popup_v1: 'control' } as Record<string, string>,
  appVersion: { version: '1.0.0', update_type: UpdateType.None } as AppVersionInfo,
  lastId: 70_000_000,
});

/** All data of one server. `reset` restores its initial state. */
export function createWorld(seed: string, now: () => number, repeats?: number) {
  const seconds = () => Math.floor(now() / 1000);
  const content = createContent(seed, seconds(), repeats);
  const summaries = content.topics.map((topic) => topic.summary);
  const sample = content.articles.slice(0, 1).map((article) => ({ ...article, id: SAMPLE_ID }));
  const allArticles = [...content.articles, ...summaries, ...sample];
  const entries = new Map(allArticles.map((entry) => [entry.id, entry]));

  let renewedAt = seconds();
  const renew = () => {
    renewedAt = seconds();
    content.renew(renewedAt);
  };

  const world = {
    ...createState(content, now()),
    articles: content.articles,
    topics: new Map(content.topics.map((topic) => [topic.id, topic])),
    now,
    seconds,
    /** Does nothing until `RENEWAL_INTERVAL` has passed since the last renewal. */
    renewPublishingTimes() {
      if (seconds() - renewedAt >= RENEWAL_INTERVAL) renew();
    },
    reset() {
      renew();
      Object.assign(world, createState(content, now()));
    },
    newId: () => String(++world.lastId),
    reader(id: string): Reader {
      const reader = world.readers.get(id) ?? createReader(id);
      world.readers.set(id, reader);
      return reader;
    },
    findEntry: (id: string): Article | undefined => entries.get(id),
    entry(id: string): Article {
      const entry = entries.get(id);
      if (!entry) throw notFound('文章');
      return entry;
    },
    channel(id: string): Channel {
      const channel = world.channels.get(id);
      if (!channel) throw notFound('频道');
      return channel;
    },
    /** Stores an image and returns its URL. */
    storeUpload(type: string, bytes: Uint8Array<ArrayBuffer>): string {
      const name = world.newId();
      world.uploads.set(name, { type, bytes });
      return `${ORIGIN}/uploads/${name}`;
    },
  };
  return world;
}

export type World = ReturnType<typeof createWorld>;
