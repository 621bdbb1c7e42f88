import type { SubscriptionChannel } from '@/services/api/types/channels';
import { CategoryListPageType } from '@/services/api/types/enums';

import type { Api, Call } from '../api';
import { badField, notFound, ServerError } from '../errors';
import type { Fields } from '../fields';
import { pageByIndex, pageByRank, interleaveByKey } from '../lists';
import { hsl, themeColor } from '../pictures/color';
import { channelRecord } from '../present/channel';
import { diagnose } from '../present/diagnosis';
import { feedEntry } from '../present/entry';
import { hash } from '../random';
import { CATEGORIES, listedIn, SUBJECT_CATEGORIES } from '../world/categories';
import { avatar } from '../world/content';
import { feedOf, subscribedChannels } from '../world/feeds';
import type { Reader } from '../world/reader';
import type { Channel } from '../world/records';
import { SUBJECTS } from '../world/subjects';
import type { World } from '../world/world';

import { subscribe, unsubscribe } from './subscriptions';

const FEATURED_CATEGORY = 1;
const PRIVATE = 2;
const WAIT_CONFIRM = 5;
const DELETED = 6;
const DORMANT = 3;
export const MAX_CREATED_CHANNELS = 50;
const UNSAFE_WORDS = ['赌博', '代开发票', '外挂'];

/** The subjects of the channels that each curated card lists. */
const CARD_SUBJECTS: Record<string, string[]> = {
  新手必订: SUBJECTS.map(({ id }) => id),
  慢下来读: ['culture', 'travel', 'life'],
  一线声音: ['business', 'education', 'sports'],
  聪明的工具: ['ai', 'tech'],
  吃好睡好: ['food', 'health'],
  周末出发: ['travel', 'sports'],
  赚钱与花钱: ['finance', 'business'],
  ...Object.fromEntries(SUBJECTS.map(({ id, name }) => [`${name}入门`, [id]])),
};
const FEATURED_CARDS: [container: string, cards: string[]][] = [
  ['编辑精选', ['新手必订', '慢下来读', '一线声音']],
  ['按兴趣找', ['聪明的工具', '吃好睡好', '周末出发', '赚钱与花钱']],
];
const cardsOf = (category?: number): typeof FEATURED_CARDS => {
  if (category === FEATURED_CATEGORY) return FEATURED_CARDS;
  const subject = SUBJECTS.find((candidate) => candidate.category === category);
  return subject ? [[`${subject.name}精选`, [`${subject.name}入门`]]] : [];
};

export const createdChannels = (world: World, { id }: Reader) =>
  [...world.channels.values()].filter(
    ({ creator_id, status }) => creator_id === id && status !== DELETED,
  );

export function channelRoutes({ post, world }: Api) {
  const recordsOf = (call: Call, channels: Channel[]) =>
    channels.map((channel) => channelRecord(world, call.reader, channel));
  const publicChannels = () => [...world.channels.values()].filter(({ status }) => status === 1);
  const subjectOf = ({ sourceIds }: Channel) => world.sources.get(sourceIds[0] ?? '')?.subject;

  /**
   * Up to eight channels for a curated card. Each card sorts its channels differently, but always
   * in the same way.
   */
  const cardChannels = (name: string) =>
    publicChannels()
      .filter((channel) => CARD_SUBJECTS[name]?.includes(subjectOf(channel)?.id ?? ''))
      .sort((a, b) => hash(name + a.channel_id) - hash(name + b.channel_id))
      .slice(0, 8);
  const cardContainers = (call: Call, category?: number) =>
    cardsOf(category).map(([container_name, names]) => ({
      container_name,
      card_infos: names.map((name) => ({
        card_id: name,
        card_name: name,
        card_icon: avatar(String(hash(name)), name),
        theme_color: themeColor(name).low_lightness_rgb,
        channels: recordsOf(call, cardChannels(name)),
      })),
    }));

  post('/api/tidewick/v1/subscription_channel/category', ({ body }) => {
    const isGuide = body.number('page_type') === CategoryListPageType.NewUserGuidePage;
    return { channel_categories: isGuide ? SUBJECT_CATEGORIES : CATEGORIES };
  });

  post('/api/tidewick/v1/subscription_channel/info_options', () => ({
    colors: [8, 38, 96, 148, 192, 224, 264, 332].map((hue) => ({
      low_lightness_rgb: hsl(hue, 46, 42),
      high_lightness_rgb: hsl(hue, 70, 88),
    })),
  }));

  post('/api/tidewick/v1/subscription_channel/get', (call) => {
    const id = call.body.requiredText('channel_id');
    const draft = call.body.number('status') === WAIT_CONFIRM ? world.drafts.get(id) : undefined;
    return {
      subscription_channel: channelRecord(world, call.reader, draft ?? world.channel(id)),
    };
  });

  post('/api/tidewick/v1/subscription_channel/search', (call) => {
    const { body } = call;
    if (body.has('card_id')) {
      const channels = cardChannels(body.requiredText('card_id'));
      const start = body.number('offset');
      return {
        channels: recordsOf(call, channels.slice(start, start + body.number('limit', 100))),
      };
    }
    const categoryIds = body.numbers('categories');
    const categoryChecks = categoryIds.map((category) => listedIn(world, category));
    const keyword = body.text('keyword').trim().toLowerCase();
    const candidates = body.flag('query_self_created')
      ? createdChannels(world, call.reader)
      : interleaveByKey(publicChannels(), subjectOf);
    const found = candidates.filter(
      (channel) =>
        (!keyword || `${channel.name}${channel.description}`.toLowerCase().includes(keyword)) &&
        (categoryChecks.length === 0 || categoryChecks.some((isListed) => isListed(channel))),
    );
    const { items, ...rest } = pageByIndex(found, body, 10);
    return {
      channels: recordsOf(call, items),
      ...(categoryIds.length === 1 &&
        !body.text('cursor') && { card_containers: cardContainers(call, categoryIds[0]) }),
      ...rest,
    };
  });

  const toChannel = (call: Call, fields: Fields): Channel => {
    const id = fields.text('channel_id');
    const old = id ? (world.drafts.get(id) ?? world.channel(id)) : undefined;
    if (old && old.creator_id !== call.account.uid)
      throw new ServerError(100403, '只能修改自己创建的频道');
    const name = fields.requiredText('name').trim();
    if (!name) throw badField('频道名称不能为空');
    const sourceIds = fields
      .records('info_sources')
      .map((source) => source.requiredText('info_source_id'));
    if (sourceIds.length === 0) throw badField('请至少选择一个信源');
    if (sourceIds.some((source) => !world.sources.has(source))) throw notFound('信源');
    const channelId = old?.channel_id ?? world.newId();
    return {
      subscribe_user_count: 0,
      channel_level: 1,
      create_time: world.seconds(),
      surface_theme_color: themeColor(channelId),
      theme_color: themeColor(channelId),
      surface_url: avatar(channelId, name),
      ...old,
      channel_id: channelId,
      name,
      description: fields.text('description'),
      ...(fields.has('surface_url') && { surface_url: fields.text('surface_url') }),
      sourceIds,
      is_resource_filter: fields.flag('is_resource_filter'),
      condition_groups: fields.text('condition_groups'),
      is_nlp: fields.has('condition_groups'),
      creator_id: call.account.uid,
      creator_info: {
        user_id: call.account.uid,
        user_nickname: call.account.name,
        user_avatar: call.account.icon,
      },
      status: fields.number('status', PRIVATE),
    };
  };

  post('/api/tidewick/v1/subscription_channel/upsert', (call) => {
    const fields = call.body.nested('subscription_channel');
    const id = fields.text('channel_id');
    if (fields.number('status') === DELETED) {
      const channel = world.channel(id);
      if (channel.creator_id !== call.account.uid)
        throw new ServerError(100403, '只能删除自己创建的频道');
      channel.status = DELETED;
      unsubscribe(call.reader, [id]);
      return { channel_id: id };
    }
    const text = fields.text('name') + fields.text('description');
    const unsafe = UNSAFE_WORDS.filter((word) => text.includes(word));
    if (unsafe.length > 0) {
      return { channel_id: id, unsafe_word: Object.fromEntries(unsafe.map((word) => [word, 1])) };
    }
    const createdCount = createdChannels(world, call.reader).length;
    if (!world.channels.has(id) && createdCount >= MAX_CREATED_CHANNELS) {
      throw new ServerError(300008, '创建频道数量超过最大限制');
    }
    const channel = toChannel(call, fields);
    if (channel.status === WAIT_CONFIRM) {
      world.drafts.set(channel.channel_id, channel);
    } else {
      world.drafts.delete(channel.channel_id);
      channel.subscribe_user_count ||= 1;
      world.channels.set(channel.channel_id, channel);
      subscribe(world, call.reader, channel.channel_id, fields);
    }
    return { channel_id: channel.channel_id, unsafe_word: {} };
  });

  post('/api/tidewick/v1/subscription_channel/activate', ({ account, body }) => {
    void account;
    const channel = world.channel(body.requiredText('channel_id'));
    const wasDormant = channel.channel_level === DORMANT;
    if (wasDormant) Object.assign(channel, { channel_level: 2, activatedAt: world.seconds() });
    return { activated_count: wasDormant ? 1 : 0 };
  });

  post('/api/tidewick/v1/subscription_channel/update_info', (call) => {
    const record: SubscriptionChannel = channelRecord(
      world,
      call.reader,
      world.channel(call.body.requiredText('channel_id')),
    );
    return { user_update_cnt: record.user_update_count };
  });

  post('/api/tidewick/v1/subscription_channel/list_official', (call) => {
    const ids = call.body.texts('source_ids');
    const official = publicChannels().filter(({ sourceIds }) =>
      sourceIds.every((id) => ids.includes(id)),
    );
    return { channels: recordsOf(call, official) };
  });

  post('/api/tidewick/v1/subscription_channel/aigc_info', ({ body }) => ({
    name: body.text('name'),
    description: '',
  }));

  post('/api/tidewick/v1/feedback/subscription_channel/save', ({ body }) => {
    world.channel(body.requiredText('channel_id'));
    if (body.numbers('feedback_types').length === 0) throw badField('请选择反馈类型');
  });

  post('/api/tidewick/v1/feedback/subscription_channel/diagnosis', ({ reader, body }) =>
    diagnose(world, reader, world.channel(body.requiredText('channel_id'))),
  );

  post('/api/tidewick/v1/feed/subscription', (call) => {
    const { body, reader } = call;
    const ids = body.texts('channel_ids').filter((id) => id !== 'all');
    const includesDrafts = body.number('status') === WAIT_CONFIRM;
    const channels =
      ids.length === 0
        ? subscribedChannels(world, reader)
        : ids.flatMap(
            (id) => (includesDrafts && world.drafts.get(id)) || (world.channels.get(id) ?? []),
          );
    const unreadOnly = body.flag('filter_unread');
    const feed = feedOf(world, channels).filter(
      ({ article }) => !unreadOnly || !reader.readEntryIds.has(article.id),
    );
    const { items, ...rest } = pageByRank(feed, body, ({ article }) => article.id);
    return {
      feed_list: items.map(({ article, channel }) => feedEntry(world, reader, article, channel)),
      ...rest,
    };
  });
}
