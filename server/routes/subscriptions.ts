import {
  UserSubscribeSortType as Sort,
  type UserSubscribe,
} from '@/services/api/types/subscriptions';

import type { Api, Call } from '../api';
import { badField, notFound, ServerError } from '../errors';
import type { Fields } from '../fields';
import { ORIGIN } from '../origin';
import { channelRecord, groupRecord } from '../present/channel';
import type { Group, Reader, Subscription } from '../world/reader';
import type { World } from '../world/world';

const MAX_SUBSCRIPTIONS = 500;

/** Subscribes the user to a channel, or changes the settings of their subscription. */
export function subscribe(world: World, reader: Reader, channelId: string, settings: Fields) {
  world.channel(channelId);
  const old = reader.subscriptions.get(channelId);
  if (!old && reader.subscriptions.size >= MAX_SUBSCRIPTIONS) {
    throw new ServerError(300012, '订阅频道数量已超出上限');
  }
  const now = world.seconds();
  reader.subscriptions.set(channelId, {
    channelId,
    time: old?.time ?? now,
    lastVisit: old?.lastVisit ?? now,
    isAttention: settings.has('is_attention') ? settings.flag('is_attention') : !!old?.isAttention,
    status: settings.number('subscribe_status', old?.status ?? 1),
    pushType: settings.number('push_type', old?.pushType ?? 0),
  });
}

function moveToGroup(reader: Reader, channelIds: string[], target?: Group) {
  for (const group of reader.groups) {
    group.channelIds = group.channelIds.filter((id) => !channelIds.includes(id));
  }
  target?.channelIds.push(...channelIds);
}

export function unsubscribe(reader: Reader, channelIds: string[]) {
  channelIds.forEach((id) => reader.subscriptions.delete(id));
  // A group is deleted together with its last channel.
  reader.groups = reader.groups.filter(
    (group) =>
      group.channelIds.length === 0 || !group.channelIds.every((id) => channelIds.includes(id)),
  );
  moveToGroup(reader, channelIds);
}

export function subscriptionRoutes({ post, world }: Api) {
  const groupOf = (reader: Reader, id: string) => {
    const group = reader.groups.find((candidate) => candidate.id === id);
    if (!group) throw notFound('分组');
    return group;
  };
  const subscribedIds = ({ body, account }: Call) => {
    const { subscriptions } = world.reader(account.uid);
    return body.texts('channel_ids').filter((id) => subscriptions.has(id));
  };

  post('/api/tidewick/v1/subscription_group/list', ({ reader }) => ({
    groups: reader.groups.map((group) => groupRecord(world, reader, group)),
  }));

  post('/api/tidewick/v1/subscription_group/upsert', (call) => {
    const reader = world.reader(call.account.uid);
    const name = call.body.requiredText('name').trim();
    const id = call.body.text('group_id');
    if (!name) throw badField('分组名称不能为空');
    const group = id
      ? groupOf(reader, id)
      : { id: world.newId(), name, channelIds: [], time: world.seconds() };
    if (!id) reader.groups.push(group);
    group.name = name;
    // A request without subscribed channels doesn't change the group's channels.
    const ids = subscribedIds(call);
    if (ids.length > 0) {
      group.channelIds = [];
      moveToGroup(reader, ids, group);
    }
    return { group_id: group.id };
  });

  post('/api/tidewick/v1/subscription_group/move', (call) => {
    const reader = world.reader(call.account.uid);
    const target = call.body.text('dst_group_id');
    moveToGroup(reader, subscribedIds(call), target ? groupOf(reader, target) : undefined);
  });

  post('/api/tidewick/v1/subscription_group/delete', ({ account, body }) => {
    const reader = world.reader(account.uid);
    const group = groupOf(reader, body.requiredText('group_id'));
    reader.groups = reader.groups.filter((other) => other !== group);
  });

  const rankBy = (sort: number) => (row: UserSubscribe) => {
    const channels = row.subscription_group?.channels ?? [
      row.subscription_channel ?? { channel_id: '' },
    ];
    if (sort === Sort.RecentlySubscribed || sort === Sort.EarliestSubscribed) {
      return (row.create_time ?? 0) * (sort === Sort.EarliestSubscribed ? -1 : 1);
    }
    // A new group is still empty. At the top, its creator sees it.
    if (channels.length === 0) return row.create_time ?? 0;
    return Math.max(0, ...channels.map((channel) => channel.last_update_time ?? 0));
  };

  post('/api/tidewick/v1/user_subscribe/list', (call) => {
    const { body } = call;
    const shareId = body.text('share_id');
    const sharer = world.sharers.get(shareId);
    if (shareId && !sharer) throw notFound('分享');
    const watchedId = body.text('watched_user_id') || (sharer ?? '');
    const owner = watchedId ? world.readers.get(watchedId) : call.reader;
    const ownerAccount = world.accounts.get(watchedId);
    if (!owner) throw notFound('用户');
    const isVisible = (subscription?: Subscription) =>
      subscription &&
      (!watchedId || subscription.status === 1) &&
      (!body.flag('is_attention') || subscription.isAttention);
    const channelRecordOf = (id: string) => channelRecord(world, call.reader, world.channel(id));
    const groupedIds = owner.groups.flatMap((group) => group.channelIds);

    const groups = owner.groups.flatMap((group): UserSubscribe[] => {
      const ids = group.channelIds.filter((id) => isVisible(owner.subscriptions.get(id)));
      if (ids.length === 0 && (watchedId || body.flag('is_attention'))) return [];
      const times =
        ids.length > 0
          ? ids.map((id) => owner.subscriptions.get(id)?.time ?? 0)
          : [group.time ?? 0];
      const subscription_group = groupRecord(world, call.reader, { ...group, channelIds: ids });
      return [{ create_time: Math.max(0, ...times), subscription_group }];
    });
    const singles = [...owner.subscriptions.values()]
      .filter(
        (subscription) => isVisible(subscription) && !groupedIds.includes(subscription.channelId),
      )
      .map((subscription): UserSubscribe => ({
        create_time: subscription.time,
        subscription_channel: channelRecordOf(subscription.channelId),
      }));
    const rankOf = rankBy(body.number('sort_type', Sort.RecentlyUpdated));
    const rows = [
      ...(body.flag('ungrouped') ? [] : groups),
      ...(body.flag('grouped') ? [] : singles),
    ].sort((a, b) => rankOf(b) - rankOf(a));
    const isUnfiltered = !['is_attention', 'grouped', 'ungrouped'].some((name) => body.flag(name));
    const all: UserSubscribe = {
      subscription_channel: {
        channel_id: 'all',
        name: '全部',
        surface_url: `${ORIGIN}/pictures/avatar/all.jpg?text=${encodeURIComponent('全')}`,
        is_uniq: true,
      },
    };
    return {
      user_subscribes: isUnfiltered && rows.length > 0 ? [all, ...rows] : rows,
      ...(ownerAccount && {
        watched_user_info: { avatar: ownerAccount.icon, nickname: ownerAccount.name },
      }),
    };
  });

  post('/api/tidewick/v1/user_subscribe/upsert', ({ reader, body }) =>
    subscribe(world, reader, body.requiredText('channel_id'), body),
  );

  post('/api/tidewick/v1/user_subscribe/batch_upsert', ({ reader, body }) => {
    const ids = body.texts('channel_ids').filter((id) => world.channels.has(id));
    if (ids.length === 0) throw badField('请选择频道');
    ids.forEach((id) => subscribe(world, reader, id, body));
    return {
      channel_2_subscribe_id: Object.fromEntries(ids.map((id) => [id, `${reader.id}${id}`])),
    };
  });

  post('/api/tidewick/v1/user_subscribe/delete', ({ reader, body }) => {
    const ids = body.texts('channel_ids');
    if (ids.length === 0) throw badField('请选择频道');
    unsubscribe(reader, ids);
  });
}
