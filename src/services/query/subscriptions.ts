import { useMutation, useQuery, useQueryClient, type QueryClient } from '@tanstack/react-query';

import {
  batchUpsertUserSubscribe,
  deleteSubscriptionGroup,
  delUserSubscribe,
  listSubscriptionGroup,
  listUserSubscribe,
  moveSubscriptionGroup,
  upsertSubscriptionGroup,
  upsertUserSubscribe,
} from '@/services/api/subscriptions';
import type {
  SubscriptionChannel,
  UserSubscribeChannelPushType,
  UserSubscribeStatus,
} from '@/services/api/types/channels';
import {
  UserSubscribeSortType,
  type SubscriptionListResponse,
  type SubscriptionListRequest,
} from '@/services/api/types/subscriptions';
import { createAccountQueue, runForAccount } from '@/services/http/account-work';
import { ApiError, isAuthFailure } from '@/services/http/errors';

import {
  patchCached,
  refresh,
  refreshOnSettled,
  usePendingChanges,
  withField,
} from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';
import { changeSubscribedChannels, removeChannelFromSubscriptions } from './subscription-rows';
import { syncChannelSubscriptionStatus } from './sync-channel-subscription';

const fetchList = async (request: SubscriptionListRequest): Promise<SubscriptionListResponse> =>
  (await listUserSubscribe(request)) ?? {};

const DEFAULT_ORDER = UserSubscribeSortType.RecentlyUpdated;

/** The user's subscribed channels and groups, in the server's order. */
export function useSubscriptionList(
  filterOrEnabled?: SubscriptionListRequest | boolean,
  enabled = true,
) {
  const cache = useQueryClient();
  const isFlag = typeof filterOrEnabled === 'boolean';
  const filter = isFlag ? undefined : filterOrEnabled;
  const defaultKey = queryKeys.subscriptions.list();
  const { sort_type: order = DEFAULT_ORDER, ...conditions } = filter ?? {};
  const withoutLeft = usePendingChanges(LEAVING, withoutLeftChannels);
  const isDefaultList = order === DEFAULT_ORDER && Object.keys(conditions).length === 0;
  return useQuery({
    queryKey: queryKeys.subscriptions.list(filter),
    queryFn: () => fetchList({ ...conditions, sort_type: order }),
    // "我的订阅" starts with the subscribe tab's list. It has its own copy, because a refetch of the
    // tab's list would reset the tab.
    initialData: () =>
      isDefaultList ? cache.getQueryData<SubscriptionListResponse>(defaultKey) : undefined,
    initialDataUpdatedAt: () => cache.getQueryState(defaultKey)?.dataUpdatedAt,
    enabled: isFlag ? filterOrEnabled : enabled,
    select: (response) => withoutLeft(response).user_subscribes ?? [],
    ...cacheStrategies.subscriptions,
  });
}

/** Another user's subscriptions, name and avatar, found by user id or by share link. */
export function useWatchedSubscriptionList(
  owner: Pick<SubscriptionListRequest, 'watched_user_id' | 'share_id'>,
) {
  return useQuery({
    queryKey: queryKeys.watchedSubscriptions.list(owner),
    queryFn: () => fetchList({ ...owner, sort_type: UserSubscribeSortType.RecentlySubscribed }),
    select: ({ user_subscribes, watched_user_info }) => ({
      subscriptions: user_subscribes ?? [],
      user: watched_user_info,
    }),
    ...cacheStrategies.subscriptions,
  });
}

export function useSubscriptionGroups(enabled = true) {
  return useQuery({
    queryKey: queryKeys.subscriptionGroups.list(),
    queryFn: async () => (await listSubscriptionGroup())?.groups ?? [],
    enabled,
    ...cacheStrategies.subscriptions,
  });
}

const refreshSubscriptions = refreshOnSettled(queryKeys.subscriptions.all);

// After an error, too: another device may have deleted the group.
const refreshGroups = refreshOnSettled(
  queryKeys.subscriptionGroups.all,
  queryKeys.subscriptions.all,
);

/** Mutation that creates a group if `groupId` is empty, and otherwise edits that group. */
export function useUpsertSubscriptionGroup() {
  return useMutation({
    mutationFn: async (group: { groupId: string; name: string; channelIds: string[] }) => {
      const { groupId, name, channelIds } = group;
      await upsertSubscriptionGroup({ group_id: groupId, name, channel_ids: channelIds });
      return group;
    },
    onSettled: refreshGroups,
  });
}

export function useDeleteSubscriptionGroup() {
  return useMutation({
    mutationFn: async ({ groupId }: { groupId: string }) => {
      try {
        await deleteSubscriptionGroup({ group_id: groupId });
      } catch (error) {
        // It isn't a failure if another device has already deleted the group.
        if (!(error instanceof ApiError) || isAuthFailure(error)) throw error;
        const { groups = [] } = (await listSubscriptionGroup()) ?? {};
        if (groups.some((group) => group.group_id === groupId)) throw error;
      }
      return { groupId };
    },
    onSettled: refreshGroups,
  });
}

/** An empty `dstGroupId` removes the channels from their groups. */
export function useMoveSubscriptionGroup() {
  return useMutation({
    mutationFn: async (move: { channelIds: string[]; dstGroupId: string }) => {
      await moveSubscriptionGroup({ channel_ids: move.channelIds, dst_group_id: move.dstGroupId });
      return move;
    },
    onSettled: refreshGroups,
  });
}

interface ChannelState {
  channelId: string;
  hasSubscribed: boolean;
}

/** Key of the mutations that may end subscriptions. */
const LEAVING = ['leaveChannels'];

/** Returns a patch that removes the channels that a mutation with the key `LEAVING` leaves. */
function withoutLeftChannels(change: ChannelState | { channelIds: string[] }) {
  const ids =
    'channelIds' in change ? change.channelIds : change.hasSubscribed ? [change.channelId] : [];
  return (response: SubscriptionListResponse) =>
    withField(
      response,
      'user_subscribes',
      response.user_subscribes &&
        removeChannelFromSubscriptions(response.user_subscribes, new Set(ids)),
    );
}

/**
 * Mutation that subscribes to a channel or unsubscribes from it. `hasSubscribed` is the state
 * before the change.
 */
export function useToggleSubscription() {
  return useMutation({
    mutationKey: LEAVING,
    mutationFn: async ({ channelId, hasSubscribed }: ChannelState) => {
      if (hasSubscribed) await delUserSubscribe({ channel_ids: [channelId] });
      else await upsertUserSubscribe({ channel_id: channelId });
      return { channelId, subscribed: !hasSubscribed };
    },
    onSuccess: ({ channelId, subscribed }, change, _onMutateResult, { client }) => {
      patchCached(client, queryKeys.subscriptions.all, withoutLeftChannels(change));
      syncChannelSubscriptionStatus(client, channelId, subscribed);
    },
    onSettled: refreshSubscriptions,
  });
}

export function useBatchUnsubscribe() {
  return useMutation({
    mutationKey: LEAVING,
    mutationFn: async ({ channelIds }: { channelIds: string[] }) => {
      await delUserSubscribe({ channel_ids: channelIds });
      return { channelIds };
    },
    onSuccess: ({ channelIds }, change, _onMutateResult, { client }) => {
      patchCached(client, queryKeys.subscriptions.all, withoutLeftChannels(change));
      syncChannelSubscriptionStatus(client, channelIds, false);
    },
    onSettled: refreshSubscriptions,
  });
}

/**
 * Mutation that subscribes to several channels. Its `succeededIds` can be fewer than the requested
 * channels.
 */
export function useBatchSubscribe() {
  return useMutation({
    mutationFn: async (wanted: { channelIds: string[]; subscribeStatus?: UserSubscribeStatus }) => {
      const response = await batchUpsertUserSubscribe({
        channel_ids: wanted.channelIds,
        subscribe_status: wanted.subscribeStatus,
      });
      return { succeededIds: Object.keys(response?.channel_2_subscribe_id ?? {}) };
    },
    onSuccess: ({ succeededIds }, _variables, _onMutateResult, { client }) => {
      syncChannelSubscriptionStatus(client, succeededIds, true);
      refresh(client, queryKeys.subscriptions.all);
    },
  });
}

interface SubscriptionFlags {
  isAttention?: boolean;
  subscribeStatus?: UserSubscribeStatus;
  pushType?: UserSubscribeChannelPushType;
}

function updateCachedFlags(
  client: QueryClient,
  channelIds: string[],
  flags: SubscriptionFlags,
): void {
  const { isAttention, subscribeStatus, pushType } = flags;
  const withFlags = (channel: SubscriptionChannel) => ({
    ...channel,
    is_attention: isAttention ?? channel.is_attention,
    subscribe_status: subscribeStatus ?? channel.subscribe_status,
    push_type: pushType ?? channel.push_type,
  });
  patchCached<SubscriptionListResponse>(client, queryKeys.subscriptions.all, (response) =>
    withField(
      response,
      'user_subscribes',
      response.user_subscribes &&
        changeSubscribedChannels(response.user_subscribes, (channel) =>
          channelIds.includes(channel.channel_id) ? withFlags(channel) : channel,
        ),
    ),
  );
  for (const id of channelIds) {
    patchCached<SubscriptionChannel | null>(
      client,
      queryKeys.channels.detail(id),
      (channel) => channel && withFlags(channel),
    );
  }
}

interface SubscriptionChange extends SubscriptionFlags {
  channelId: string;
  /** Flags that the request repeats although the user doesn't change them. */
  unchanged?: (keyof SubscriptionFlags)[];
}

/**
 * The flags of a subscription, so that a request can repeat them. Another device may have changed
 * them since the channel was fetched. That's why this waits for a running refetch, and returns no
 * flags if that has failed. A channel fetched as a guest, after the login had expired, has none.
 */
async function getCurrentFlags(client: QueryClient, channelId: string): Promise<SubscriptionFlags> {
  const query = client
    .getQueryCache()
    .find<SubscriptionChannel | null>({ queryKey: queryKeys.channels.detail(channelId) });
  if (query?.state.fetchStatus === 'fetching') {
    // `fetch` returns the running request.
    await runForAccount(() => query.fetch().catch(() => null));
  }
  const { data, status, fetchStatus } = query?.state ?? {};
  if (!data?.has_subscribed || status === 'error' || fetchStatus !== 'idle') return {};
  return {
    isAttention: data.is_attention,
    subscribeStatus: data.subscribe_status,
    pushType: data.push_type,
  };
}

/** One queue for each channel, because a request may repeat a flag that the one before it changes. */
const changeQueues = new Map<string, ReturnType<typeof createAccountQueue>>();

function runAfterOtherChanges(channelId: string, work: () => Promise<void>): Promise<void> {
  const enqueue = changeQueues.get(channelId) ?? createAccountQueue();
  changeQueues.set(channelId, enqueue);
  return enqueue(work);
}

/** Mutation that changes the special attention, visibility or notifications of a subscription. */
export function useUpdateSubscription() {
  return useMutation({
    mutationFn: ({ channelId, unchanged = [], ...changed }: SubscriptionChange, { client }) =>
      runAfterOtherChanges(channelId, async () => {
        const current = unchanged.length > 0 ? await getCurrentFlags(client, channelId) : {};
        const repeated = Object.fromEntries(unchanged.map((flag) => [flag, current[flag]]));
        const flags: SubscriptionFlags = { ...repeated, ...changed };
        await upsertUserSubscribe({
          channel_id: channelId,
          is_attention: flags.isAttention,
          subscribe_status: flags.subscribeStatus,
          push_type: flags.pushType,
        });
        updateCachedFlags(client, [channelId], flags);
      }),
    onSettled: refreshSubscriptions,
  });
}

export function useBatchUpdateSubscriptions() {
  return useMutation({
    mutationFn: async (change: Omit<SubscriptionFlags, 'pushType'> & { channelIds: string[] }) => {
      const { channelIds, isAttention, subscribeStatus } = change;
      await batchUpsertUserSubscribe({
        channel_ids: channelIds,
        is_attention: isAttention,
        subscribe_status: subscribeStatus,
      });
      return change;
    },
    onSuccess: ({ channelIds, ...flags }, _variables, _onMutateResult, { client }) =>
      updateCachedFlags(client, channelIds, flags),
    onSettled: refreshSubscriptions,
  });
}
