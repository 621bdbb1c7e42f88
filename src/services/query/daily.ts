import { type QueryClient, queryOptions, useMutation, useQuery } from '@tanstack/react-query';
import { useState } from 'react';

import {
  calTidewickDaily,
  getTidewickDaily,
  getTidewickDailyVoiceInfo,
  listTidewickDaily,
  tidewickDailyPolling,
} from '@/services/api/daily';
import {
  TidewickDailyGenerateStatus,
  type CalDailyRequest,
  type DailyListResponse,
  type TidewickDaily,
} from '@/services/api/types/daily';
import { isAuthFailure } from '@/services/http/errors';
import { useHasLogin } from '@/services/http/login-state';

import { mapField, patchCached, refreshOnSuccess, withField } from './cache-patches';
import { CACHE_TIMES, cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';
import { persistedResponse } from './persisted-response';

const POLL_INTERVAL_MS = 3000;

export type DailyItemData = ReturnType<typeof mapDailyToItemData>;

export interface DailyList {
  dailyList: DailyItemData[];
  /** Whether the user has switched on the daily briefing. */
  hasTriggerDaily: boolean;
}

/** Adds the status of a finished briefing, 0, which servers in Go leave out. */
export const withStatus = (daily: TidewickDaily) => ({
  generate_status: TidewickDailyGenerateStatus.Completed,
  ...daily,
});

/** Converts a briefing to the form that the home tab, popups and widgets use. */
export function mapDailyToItemData(daily: TidewickDaily) {
  return {
    id: daily.daily_id,
    date: new Date(daily.upper_time * 1000),
    title: daily.title || '潮芯日报',
    recReason: daily.rec_reason,
    hasRead: daily.has_read,
    channelCount: daily.user_sub_channel_cnt,
    topicCount: daily.group_topic_cnt,
    articleCount: daily.sub_channel_update_cnt,
    surfaceUrl: daily.surface_url,
    generateStatus: withStatus(daily).generate_status,
    voicePlayAddress: daily.voice_play_address,
  };
}

export const persistedDailyList = persistedResponse<DailyListResponse | null>(
  'tidewick_daily_list',
);

export const toDailyList = (response: DailyListResponse | null) => ({
  dailyList: (response?.daily_list ?? []).map(mapDailyToItemData),
  hasTriggerDaily: response?.has_trigger_daily ?? false,
  subscribeCount: response?.subscribe_count ?? 0,
  hasMore: response?.has_more ?? false,
  cursor: response?.cursor ?? '',
});

interface ListOptions {
  enabled?: boolean;
  /** Stores the response on the device for the next start. */
  persist?: boolean;
}

/** The briefings between two times, in Unix seconds. */
export function useDailyList(
  lower?: number,
  upper?: number,
  { enabled = true, persist = false }: ListOptions = {},
) {
  return useQuery({
    queryKey: queryKeys.daily.list(lower, upper),
    queryFn: async () => {
      const response = await listTidewickDaily({
        cursor: '',
        date_lower: lower,
        date_upper: upper,
      });
      if (persist) void persistedDailyList.save(response);
      return toDailyList(response);
    },
    enabled,
    ...cacheStrategies.dailyList,
  });
}

/** If a logged-in user has chosen an AI model, polls the briefing until the model has finished. */
export function useDailyDetail(dailyId?: string, queryGenerated = false, modelName = '') {
  const isPolling = useHasLogin() && modelName !== '';
  return useQuery({
    queryKey: queryKeys.daily.detail(dailyId ?? '', modelName),
    queryFn: async () => {
      if (!dailyId) throw new Error('Daily ID is required');
      const response = await getTidewickDaily({
        daily_id: dailyId,
        query_generated: queryGenerated,
        model_name: modelName || undefined,
      });
      const daily = response?.tidewick_daily;
      return {
        daily: daily && withStatus(daily),
        hasGenerated: response?.has_generated,
        useNewDaily: response?.use_new_daily,
      };
    },
    enabled: Boolean(dailyId),
    refetchInterval: ({ state }) =>
      isPolling && state.data?.daily?.generate_status !== TidewickDailyGenerateStatus.Completed
        ? POLL_INTERVAL_MS
        : false,
    ...cacheStrategies.dailyDetail,
    // A briefing that was still being generated is always stale.
    staleTime: ({ state }) =>
      state.data?.daily?.generate_status === TidewickDailyGenerateStatus.Completed
        ? cacheStrategies.dailyDetail.staleTime
        : 0,
  });
}

/** The current briefing, shown instead of a requested briefing that is missing. */
export function useDailyFallback(missingId: string, isMissing: boolean) {
  return useQuery({
    queryKey: [...queryKeys.daily.all, 'cal-fallback', missingId],
    queryFn: async () => {
      const daily = (await calTidewickDaily())?.tidewick_daily;
      return daily ? withStatus(daily) : null;
    },
    enabled: isMissing && missingId !== '',
    staleTime: CACHE_TIMES.SHORT,
    retry: false,
  });
}

/** Marks a briefing as read in the cache. The server already knows. */
export function markDailyRead(cache: QueryClient, dailyId: string): void {
  patchCached<DailyList>(cache, [...queryKeys.daily.all, 'list'], (list) =>
    mapField(list, 'dailyList', (item) =>
      item.id === dailyId ? withField(item, 'hasRead', true) : item,
    ),
  );
}

/** Updates the cached list without a refetch, after the server has switched on briefings. */
export function markDailyEnabled(cache: QueryClient): void {
  // With the stored list, the next start would offer the briefing again.
  void persistedDailyList.remove();
  patchCached<DailyList>(cache, [...queryKeys.daily.all, 'list'], (list) =>
    withField(list, 'hasTriggerDaily', true),
  );
}

/** Query options for `useDailyVoiceInfo` and for `fetchQuery`. */
export const dailyVoiceInfo = (dailyId: string) =>
  queryOptions({
    queryKey: queryKeys.daily.voiceInfo(dailyId),
    queryFn: async () => {
      if (!dailyId) throw new Error('Daily ID is required');
      return getTidewickDailyVoiceInfo({ daily_id: dailyId });
    },
    ...cacheStrategies.dailyDetail,
  });

export function useDailyVoiceInfo(dailyId = '') {
  return useQuery({ ...dailyVoiceInfo(dailyId), enabled: dailyId !== '' });
}

const toItems = (dailies: TidewickDaily[]) => dailies.map(mapDailyToItemData);

interface PollingOptions {
  enabled?: boolean;
  /** Milliseconds. */
  refetchInterval?: number;
}

/**
 * Polls briefings, identified by their `upper_time`, until the caller disables it or passes no
 * times. Each run has its own cache entry: with the finished briefings of an earlier run, the caller
 * would stop at once. After a login error, polling waits for a login.
 */
export function useDailyPolling(
  upperTimes: number[],
  { enabled = true, refetchInterval }: PollingOptions = {},
) {
  const isPolling = enabled && upperTimes.length > 0;
  const target = `${isPolling}:${useHasLogin()}:${upperTimes.join()}`;
  const [current, setCurrent] = useState({ target, run: 0 });
  if (current.target !== target) setCurrent({ target, run: current.run + 1 });

  return useQuery({
    queryKey: [...queryKeys.daily.polling(upperTimes), current.run],
    queryFn: async () => (await tidewickDailyPolling({ daily_list: upperTimes }))?.daily_list ?? [],
    // Not in `queryFn`: TanStack Query can't compare `Date`s, so each response would re-render.
    select: toItems,
    enabled: isPolling,
    refetchInterval: ({ state }) => (isAuthFailure(state.error) ? false : refetchInterval),
    gcTime: 0,
  });
}

/** Mutation that starts the generation of a briefing. */
export function useCalDaily() {
  return useMutation({
    mutationFn: async (request: CalDailyRequest | void) => {
      const daily = (await calTidewickDaily(request ?? {}))?.tidewick_daily;
      return { daily: daily && withStatus(daily), itemData: daily && mapDailyToItemData(daily) };
    },
    onSuccess: refreshOnSuccess(queryKeys.daily.all),
  });
}
