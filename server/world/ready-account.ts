import {
  CustomBriefDepth as Depth,
  CustomBriefScope as Scope,
  CustomBriefTimeRange as Range,
} from '@/services/api/types/custom-brief';

import { Random } from '../random';

import { READY_ACCOUNT } from './accounts';
import { makeBrief } from './briefs';
import { atDaytime, isReadyAccountSubscribed } from './content';
import { dayStart, failedDaily, makeDaily } from './dailies';
import { feedOf, subscribedChannels } from './feeds';
import { makeOwnChannels } from './own-channels';
import type { World } from './world';

const HOUR = 3600;
const DAY = 24 * HOUR;
const DAYS_OF_BRIEFINGS = 20;
/** The days without a finished briefing, each as its number of days before today. */
const PENDING_BRIEFING = 4;
const FAILED_BRIEFING = 5;
const MISSED_BRIEFING = 6;
/** Longer than anybody would wait, in milliseconds. */
const LONG_GENERATION = 20 * 60_000;
const TAGS = ['稍后细读', '写作素材', '工作灵感', '和家人分享'];

/** Fills the ready account with subscriptions, history, favourites, a playlist and briefings. */
export function fillReadyAccount(world: World) {
  const account = world.accounts.find('phone', READY_ACCOUNT.phone);
  if (!account) return;
  const reader = world.reader(account.uid);
  const random = new Random(account.uid);
  const now = world.seconds();
  const channels = [...world.channels.values()];
  reader.introduction = '产品经理，关心技术怎样走进普通人的生活。周末爱跑步和做面包。';
  reader.interests = ['人工智能', '科技数码', '美食'];
  // The first run is completed, and the daily briefing is switched on.
  reader.milestones = new Map([
    [2, '1'],
    [4, '1'],
  ]);

  channels.filter(isReadyAccountSubscribed).forEach(({ channel_id }, index) =>
    reader.subscriptions.set(channel_id, {
      channelId: channel_id,
      time: now - (90 - index * 4) * DAY,
      lastVisit: atDaytime(now - random.int(2, 60) * HOUR),
      isAttention: index % 7 === 0,
      status: index % 9 === 4 ? 2 : 1,
      pushType: index % 7 === 0 ? 1 : 0,
    }),
  );
  const ids = [...reader.subscriptions.keys()];
  for (const { channel_id: id, create_time: time = now } of makeOwnChannels(world, account)) {
    reader.subscriptions.set(id, {
      channelId: id,
      time,
      lastVisit: now - HOUR,
      isAttention: false,
      status: 1,
      pushType: 0,
    });
  }
  reader.groups = [
    { id: world.newId(), name: '每天必看', channelIds: ids.slice(0, 4) },
    { id: world.newId(), name: '周末慢读', channelIds: ids.slice(8, 11) },
  ];

  const feed = feedOf(world, subscribedChannels(world, reader));
  const read = feed.filter((_, index) => index % 6 === 4).slice(0, 64);
  const readings = read.map(({ article, channel }, index) => ({
    entryId: article.id,
    channelId: channel.channel_id,
    time: Math.max(article.time + 600, now - (index + 1) * 5 * HOUR),
  }));
  // Newer records need higher ids, because the lists are paged by id.
  reader.history = readings
    .sort((a, b) => a.time - b.time)
    .map((reading) => ({ id: world.newId(), ...reading }))
    .reverse();
  reader.readEntryIds = new Set(read.map(({ article }) => article.id));
  reader.tags = TAGS.map((name, index) => ({ id: index + 1, name, time: now - index * DAY }));
  reader.collected = random.sample(read, 26).map(({ article, channel }, index) => ({
    id: world.newId(),
    entryId: article.id,
    channelId: channel.channel_id,
    tagIds: random.sample([1, 2, 3, 4], random.int(0, 2)),
    time: now - (index + 1) * 9 * HOUR,
  }));
  const playable = feed
    .filter(({ article }) => article.abstract)
    .map(({ article, channel }) => ({
      entry_id: article.id,
      entry_type: article.type,
      channel_id: channel.channel_id,
    }));
  reader.playlist = playable.slice(0, 6);
  reader.listened = playable
    .slice(10, 34)
    .reverse()
    .map((ref) => ({ id: world.newId(), ...ref }))
    .reverse();
  const topics = [...world.topics.values()];
  reader.topicIds = new Set(random.sample(topics, 9).map(({ id }) => id));
  reader.seenTopicIds = new Set(random.sample(topics, 40).map(({ id }) => id));

  for (const { hoursAgo, ...config } of earlierBriefs(
    reader.groups.map(({ id }) => id),
    ids,
  )) {
    const record = makeBrief(world, reader, config, now - hoursAgo * HOUR);
    reader.briefs.unshift({ record, startedAt: 0, doneAt: 0 });
    reader.openedBriefIds.add(record.brief_id);
  }

  for (let daysAgo = 0; daysAgo < DAYS_OF_BRIEFINGS; daysAgo++) {
    if (daysAgo === MISSED_BRIEFING) continue;
    const start = dayStart(now, daysAgo);
    const record = makeDaily(world, reader, start, feed);
    const isPending = daysAgo === PENDING_BRIEFING;
    const isRead = daysAgo > 1 && !isPending;
    reader.dailies.set(start, {
      record: daysAgo === FAILED_BRIEFING ? failedDaily(record) : { ...record, has_read: isRead },
      startedAt: 0,
      doneAt: isPending ? world.now() + LONG_GENERATION : 0,
    });
  }
}

/** The configurations of earlier briefs, oldest first. None is from today. */
const earlierBriefs = (group_ids: string[], channels: string[]) => [
  {
    hoursAgo: 9 * 24,
    scope: Scope.AllChannel,
    time_range: Range.Last24Hours,
    depth: Depth.Brief,
  },
  {
    hoursAgo: 5 * 24 + 3,
    scope: Scope.ByChannel,
    channel_ids: channels.slice(2, 8),
    time_range: Range.Last3Days,
    depth: Depth.TitleOnly,
    name: '出差路上补一补',
  },
  {
    hoursAgo: 25,
    scope: Scope.ByGroup,
    group_ids,
    time_range: Range.Last3Days,
    depth: Depth.Deep,
    name: '周末慢读',
  },
];
