import {
  keepPreviousData,
  type MutationState,
  useInfiniteQuery,
  useMutation,
  useMutationState,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';

import {
  activateChannel,
  getChannel,
  getChannelCategory,
  getChannelUpdateDiagnosis,
  getChannelUpdateInfo,
  getThemeData,
  listOfficialChannel,
  searchCardChannels,
  searchChannels,
  upsertSubscriptionChannel,
} from '@/services/api/channels';
import { getRecommend } from '@/services/api/recommend';
import {
  type ActivateChannelResponse,
  type ChannelCard,
  type ChannelCardContainer,
  type ChannelCategoryRequest,
  type SubscriptionChannel,
  SubscriptionChannelStatus,
} from '@/services/api/types/channels';
import { RecommendMode } from '@/services/api/types/recommend';

import { refresh, refreshOnSuccess } from './cache-patches';
import { cacheStrategies, noCache } from './cache-strategies';
import { queryKeys } from './keys';
import { cursorPaging, uniqueBy, toPartialPage } from './paging';
import { syncChannelSubscriptionStatus } from './sync-channel-subscription';

export function useChannelCategories(request?: ChannelCategoryRequest) {
  return useQuery({
    queryKey: queryKeys.channels.categories(request?.page_type),
    queryFn: async () => (await getChannelCategory(request))?.channel_categories ?? [],
    ...cacheStrategies.channelCategories,
  });
}

export function useChannelDetail(channelId?: string, enabled = true) {
  return useQuery({
    queryKey: queryKeys.channels.detail(channelId ?? ''),
    queryFn: async () =>
      channelId
        ? ((await getChannel({ channel_id: channelId }))?.subscription_channel ?? null)
        : null,
    enabled: enabled && Boolean(channelId),
    ...cacheStrategies.channelDetail,
  });
}

interface ChannelSearch {
  keyword?: string;
  categories?: number[];
  cardId?: string;
  limit?: number;
  enabled?: boolean;
}

export function useChannelSearch(search: ChannelSearch) {
  const { keyword, categories, cardId, limit = 20, enabled = true } = search;
  return useInfiniteQuery({
    queryKey: queryKeys.channels.search({ keyword, categories, cardId }),
    queryFn: ({ pageParam }) =>
      toPartialPage(
        searchChannels({ keyword, categories, card_id: cardId, cursor: pageParam, limit }),
      ),
    ...cursorPaging,
    enabled,
    ...cacheStrategies.search,
  });
}

/** Some endpoints use different names for a card's fields. */
const normalizeCard = ({ card_no, name, channel_infos, card_channels, ...card }: ChannelCard) => ({
  ...card,
  card_id: card.card_id ?? card_no,
  card_name: card.card_name ?? name,
  channels: uniqueBy(
    card.channels ?? channel_infos ?? card_channels ?? [],
    ({ channel_id }) => channel_id,
  ),
});

const normalizeContainers = (containers?: ChannelCardContainer[]) =>
  containers?.map((container) => ({
    ...container,
    card_infos: container.card_infos?.map(normalizeCard),
  }));

/** The curated cards of a category. */
export function useFeaturedChannels(category: number, enabled = true) {
  return useQuery({
    queryKey: queryKeys.channels.featured(category),
    queryFn: async () =>
      normalizeContainers(
        (await searchChannels({ categories: [category], limit: 20 }))?.card_containers,
      ) ?? [],
    placeholderData: keepPreviousData,
    enabled: enabled && category > 0,
    ...cacheStrategies.channelCategories,
  });
}

export function useCategoryChannels(category: number, enabled = true) {
  return useInfiniteQuery({
    queryKey: queryKeys.channels.byCategory(category),
    queryFn: async ({ pageParam }) => {
      const page = await searchChannels({ categories: [category], limit: 20, cursor: pageParam });
      return { ...page, card_containers: normalizeContainers(page?.card_containers) };
    },
    ...cursorPaging,
    placeholderData: keepPreviousData,
    enabled: enabled && category > 0,
    ...cacheStrategies.feed,
  });
}

/** Channels recommended for the user. */
export function useRecommend(enabled = true) {
  return useQuery({
    queryKey: queryKeys.recommend.channels(),
    queryFn: async () =>
      (await getRecommend({ recommend_mode: RecommendMode.Related }))?.feed_list ?? [],
    enabled,
    ...cacheStrategies.feed,
  });
}

/** The first 100 channels of a curated card, requested at each visit. */
export function useCardChannels(cardId = '') {
  return useQuery({
    queryKey: queryKeys.channels.card(cardId),
    queryFn: async () => (cardId ? searchCardChannels({ card_id: cardId }) : null),
    select: (response) => response?.channels ?? [],
    enabled: Boolean(cardId),
    ...noCache,
  });
}

const toCreatedChannel = (channel: SubscriptionChannel) => ({
  channel_id: channel.channel_id,
  name: channel.name,
  description: channel.description,
  surface_url: channel.surface_url,
  status: channel.status,
  info_sources: channel.info_sources,
  creator_id: channel.creator_id,
  can_edit: channel.can_edit,
  subscribe_user_count: channel.subscribe_user_count,
  create_time: channel.create_time,
  last_update_time: channel.last_update_time,
  is_attention: channel.is_attention,
  has_subscribed: channel.has_subscribed,
  push_type: channel.push_type,
  subscribe_status: channel.subscribe_status,
  condition_groups: channel.condition_groups,
  is_nlp: channel.is_nlp,
});

/** The channels that the user has created, at most 1000, with only some of their fields. */
export function useCreatedChannels(enabled = true) {
  return useQuery({
    queryKey: queryKeys.channels.created(),
    queryFn: async () => {
      const response = await searchChannels({ query_self_created: true, limit: 1000 });
      return (response?.channels ?? []).map(toCreatedChannel);
    },
    enabled,
    ...cacheStrategies.subscriptions,
  });
}

/** Number of articles that are new to the user. */
export function useChannelUpdateInfo(channelId?: string) {
  return useQuery({
    queryKey: queryKeys.channels.updateInfo(channelId ?? ''),
    queryFn: async () =>
      channelId
        ? ((await getChannelUpdateInfo({ channel_id: channelId }))?.user_update_cnt ?? 0)
        : 0,
    enabled: Boolean(channelId),
    ...noCache,
  });
}

/** The server's explanation why a channel has no new articles; null if there is none. */
export function useChannelDiagnosis(channelId: string, enabled: boolean) {
  return useQuery({
    queryKey: queryKeys.channels.diagnosis(channelId),
    queryFn: async () => (await getChannelUpdateDiagnosis({ channel_id: channelId })) ?? null,
    enabled,
    ...noCache,
  });
}

/** A saved channel that its creator hasn't confirmed yet. */
export function useChannelPreview(channelId: string) {
  return useQuery({
    queryKey: queryKeys.channels.preview(channelId),
    queryFn: async () => {
      const request = { channel_id: channelId, status: SubscriptionChannelStatus.WaitConfirm };
      return (await getChannel(request))?.subscription_channel ?? null;
    },
    enabled: channelId !== '',
    ...noCache,
  });
}

/** The colours to choose from for a channel's avatar. */
export function useChannelColors() {
  return useQuery({
    queryKey: queryKeys.channels.colors(),
    queryFn: async () => (await getThemeData())?.colors ?? [],
    ...noCache,
  });
}

/** The official channels that use these sources. */
export function useOfficialChannels(sourceIds: string[]) {
  return useQuery({
    queryKey: queryKeys.channels.official(sourceIds),
    queryFn: async () => (await listOfficialChannel({ source_ids: sourceIds }))?.channels ?? [],
    ...noCache,
  });
}

/** Mutation that confirms a channel after its preview, by saving it a second time. */
export function useConfirmChannel() {
  return useMutation({
    mutationFn: async (channel: SubscriptionChannel) => {
      await upsertSubscriptionChannel({ subscription_channel: channel });
    },
    onSuccess: (_result, { channel_id }, _onMutateResult, { client }) =>
      refresh(
        client,
        queryKeys.channels.created(),
        queryKeys.channels.detail(channel_id),
        queryKeys.subscriptions.all,
        // Feeds contain the names of the channels that their articles belong to.
        queryKeys.feed.all,
      ),
  });
}

/** Mutation that deletes a channel created by the user. This also ends the user's subscription. */
export function useDeleteChannel() {
  return useMutation({
    mutationFn: async ({ channel_id, name, info_sources }: SubscriptionChannel) => {
      const status = SubscriptionChannelStatus.IsDeleted;
      await upsertSubscriptionChannel({
        subscription_channel: { channel_id, name, info_sources, status },
      });
    },
    onSuccess: async (_result, { channel_id }, _onMutateResult, { client }) => {
      syncChannelSubscriptionStatus(client, channel_id, false);
      // Refetch the subscriptions before removing the channel's feed: the subscribe tab shows that
      // feed as long as the user's subscriptions contain the channel.
      await client.invalidateQueries({ queryKey: queryKeys.subscriptions.all });
      client.removeQueries({ queryKey: [...queryKeys.feed.all, 'subscription', channel_id] });
    },
  });
}

export function useUpsertChannel() {
  return useMutation({
    mutationFn: upsertSubscriptionChannel,
    onSuccess: refreshOnSuccess(queryKeys.channels.all, queryKeys.subscriptions.all),
  });
}

/** Mutation that reactivates a dormant channel. `canStart` is false while it is running. */
export function useActivateChannel(channelId?: string) {
  const client = useQueryClient();
  const mutationKey = ['activateChannel', channelId];
  const { mutateAsync } = useMutation({
    mutationKey,
    mutationFn: activateChannel,
    onSuccess: (_result, { channel_id }, _onMutateResult, context) =>
      refresh(context.client, queryKeys.channels.detail(channel_id)),
  });
  // Not the state of `useMutation`: the user may leave the screen during the request and return.
  const attempts = useMutationState({
    filters: { mutationKey },
    select: ({ state }) => state as MutationState<ActivateChannelResponse>,
  });
  return {
    mutateAsync,
    canStart: () => client.isMutating({ mutationKey }) === 0,
    activating: attempts.some(({ status }) => status === 'pending'),
    activated: attempts.some(({ data }) => data?.activated_count),
  };
}
