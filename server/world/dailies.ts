import {
  type DailyBlock,
  type DailyEntry,
  type TidewickDaily,
  TidewickDailyGenerateStatus,
} from '@/services/api/types/daily';
import { EntryType } from '@/services/api/types/enums';

import { groupBy } from '../lists';
import { ORIGIN } from '../origin';
import { hsl } from '../pictures/color';

import { feedOf, subscribedChannels } from './feeds';
import type { Reader } from './reader';
import type { Article, Channel } from './records';
import { stripHighlights } from './text';
import type { World } from './world';

const DAY = 86_400;
/** The time of day at which a briefing is generated, in seconds after midnight. */
const READY_AT = 7.5 * 3600;
const MAX_BLOCKS = 5;
const MAX_ENTRIES = 3;
/** Hue of the chart's first colour, in degrees. */
const FIRST_HUE = 210;

/** The start of the local day that contains `time`, or of an earlier day, in Unix seconds. */
export function dayStart(time: number, daysBefore = 0): number {
  const date = new Date(time * 1000);
  return (
    new Date(date.getFullYear(), date.getMonth(), date.getDate() - daysBefore).getTime() / 1000
  );
}

export const dailyId = (reader: Reader, start: number) => `${reader.id}${start}`;

/** Searches the briefings of all users, because a shared link can open somebody else's. */
export const findDaily = (world: World, id: string) =>
  [...world.readers.values()]
    .flatMap(({ dailies }) => [...dailies.values()])
    .find(({ record }) => record.daily_id === id);

type ChannelArticle = { article: Article; channel: Channel };

/** The title as a sentence, without the column name or episode number before it. */
export function leadOf({ title, translatedTitle }: Article): string {
  const lead = (translatedTitle || title).replace(/^(..｜|Vol\.\d+ )/, '');
  return /[。！？]$/.test(lead) ? lead : `${lead}。`;
}

function articleEntry({ article, channel }: ChannelArticle): DailyEntry {
  return {
    entry_id: article.id,
    entry_type: article.type,
    channel_id: channel.channel_id,
    bold_content: leadOf(article),
    name: channel.name,
    content: stripHighlights(article.abstract),
    surface_url: [channel.surface_url ?? ''],
  };
}

function topicEntry(world: World, found: ChannelArticle[]): DailyEntry | undefined {
  const topic = world.topics.get(found[0]?.article.topicId ?? '');
  if (!topic) return undefined;
  const channels = [...new Set(found.map(({ channel }) => channel))];
  return {
    entry_id: topic.id,
    entry_type: EntryType.Topic,
    bold_content: `${topic.story.name}。`,
    name: `${channels[0]?.name ?? ''}等${found.length}篇`,
    content: `${topic.story.hook}。${stripHighlights(topic.summary.abstract)}`,
    surface_url: channels.map((channel) => channel.surface_url ?? ''),
  };
}

function createBlock(world: World, theme: string, found: ChannelArticle[]): DailyBlock {
  const [[, largest] = []] = groupBy(found, ({ article }) => article.topicId);
  const sameTopic = largest && largest.length > 1 ? largest : [];
  const rest = found.filter((item) => !sameTopic.includes(item));
  const entries = [topicEntry(world, sameTopic), ...rest.map(articleEntry)].flatMap(
    (entry) => entry ?? [],
  );
  return {
    theme,
    contents: entries.slice(0, MAX_ENTRIES).map((entry) => ({ content: '', entry_list: [entry] })),
  };
}

export function dailyOwner(world: World, reader: Reader): TidewickDaily['user'] {
  const account = world.accounts.get(reader.id);
  return { user_id: reader.id, user_nickname: account?.name, user_avatar: account?.icon };
}

/**
 * The finished briefing of a day: what the user's channels published in the 24 hours before it was
 * generated.
 */
export function makeDaily(
  world: World,
  reader: Reader,
  start: number,
  feed = feedOf(world, subscribedChannels(world, reader)),
): TidewickDaily {
  const upper = Math.min(start + READY_AT, world.seconds());
  const published = feed.filter(
    ({ article }) => article.time <= upper && article.time > upper - DAY,
  );
  const bySubject = groupBy(published, ({ article }) => article.subject).slice(0, MAX_BLOCKS);
  const [[mainTopic] = []] = groupBy(published, ({ article }) => article.topicId);
  const { name = '', hook = '' } = world.topics.get(mainTopic ?? '')?.story ?? {};
  const blocks = bySubject.map(([subject, found]) => createBlock(world, subject.name, found));
  const id = dailyId(reader, start);
  return {
    daily_id: id,
    upper_time: upper,
    title: name,
    rec_reason: hook,
    has_read: false,
    generate_status: TidewickDailyGenerateStatus.Completed,
    user_sub_channel_cnt: reader.subscriptions.size,
    group_topic_cnt: new Set(published.map(({ article }) => article.topicId)).size,
    sub_channel_update_cnt: published.length,
    surface_url: `${ORIGIN}/pictures/cover/daily-${start}.jpg`,
    voice_play_address: blocks.length > 0 ? `${ORIGIN}/audio/${id}.mp3` : '',
    user: dailyOwner(world, reader),
    columnar_blocks: bySubject.map(([{ name }, found], index) => ({
      theme: name,
      percent: Math.round((found.length / published.length) * 100),
      color: hsl(FIRST_HUE + (index * 360) / MAX_BLOCKS, 58, 62),
    })),
    blocks,
  };
}

/** A briefing whose generation has failed. The server sends only these fields of it. */
export const failedDaily = ({ daily_id, upper_time, user }: TidewickDaily): TidewickDaily => ({
  daily_id,
  upper_time,
  user,
  has_read: false,
  generate_status: TidewickDailyGenerateStatus.NotCompleted,
});
