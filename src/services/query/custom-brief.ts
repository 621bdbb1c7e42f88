import {
  keepPreviousData,
  useInfiniteQuery,
  useMutation,
  useQuery,
  useQueryClient,
} from '@tanstack/react-query';

import {
  customBriefEntry,
  customBriefPolling,
  estimateCustomBrief,
  generateCustomBrief,
  getCustomBrief,
  listCustomBrief,
} from '@/services/api/custom-brief';
import {
  CustomBriefEntryState,
  CustomBriefGenerateResult,
  CustomBriefGenerateStatus,
  type CustomBriefConfig,
  type CustomBriefEntry,
  type CustomBriefPollResult,
} from '@/services/api/types/custom-brief';
import { useHasLogin } from '@/services/http/login-state';

import { patchCached, refresh, withField } from './cache-patches';
import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';
import { cursorPaging, toPartialPage } from './paging';
import { persistedResponse } from './persisted-response';

const POLL_INTERVAL_MS = 3000;

/** Picks the settings that affect the number of articles in a brief. Its name doesn't. */
export const pickEstimateConfig = (config: CustomBriefConfig) => ({
  scope: config.scope,
  group_ids: config.group_ids,
  channel_ids: config.channel_ids,
  time_range: config.time_range,
  depth: config.depth,
  include_keywords: config.include_keywords,
  exclude_keywords: config.exclude_keywords,
  include_subscribed_topics: config.include_subscribed_topics,
  filter_ad: config.filter_ad,
});

export const isCustomBriefTerminal = (status?: CustomBriefGenerateStatus): boolean =>
  status === CustomBriefGenerateStatus.Completed || status === CustomBriefGenerateStatus.Failed;

export const persistedBriefEntry = persistedResponse<CustomBriefEntry>(
  'tidewick_custom_brief_entry',
);

/** Removes the brief from a response that was stored on an earlier day: it isn't today's. */
export const withoutCurrentBrief = (entry: CustomBriefEntry): CustomBriefEntry => ({
  ...entry,
  entry_state: entry.prefill_config
    ? CustomBriefEntryState.HasSavedConfig
    : CustomBriefEntryState.NotConfigured,
  current_brief_id: undefined,
  has_unread: false,
});

/** The state of the user's custom briefs, polled while one is being generated. */
export function useCustomBriefEntry({ enabled = true } = {}) {
  const isLoggedIn = useHasLogin();
  return useQuery({
    queryKey: queryKeys.customBrief.entry(),
    queryFn: async () => {
      const entry = await customBriefEntry();
      void persistedBriefEntry.save(entry);
      return entry;
    },
    enabled,
    refetchInterval: ({ state }) =>
      isLoggedIn && state.data?.entry_state === CustomBriefEntryState.Generating
        ? POLL_INTERVAL_MS
        : false,
    ...cacheStrategies.customBriefEntry,
  });
}

export function useEstimateCustomBrief(config?: CustomBriefConfig | null, { enabled = true } = {}) {
  const picked = config ? pickEstimateConfig(config) : undefined;
  return useQuery({
    queryKey: queryKeys.customBrief.estimate(picked ?? {}),
    queryFn: async () => {
      if (!picked) throw new Error('config is required');
      return { total_count: 0, ...(await estimateCustomBrief({ config: picked })) };
    },
    placeholderData: keepPreviousData,
    enabled: enabled && picked !== undefined,
    ...cacheStrategies.customBriefEstimate,
  });
}

interface BriefOptions {
  modelName?: string;
  enabled?: boolean;
}

export function useCustomBriefDetail(
  briefId?: string,
  { modelName = '', enabled = true }: BriefOptions = {},
) {
  const client = useQueryClient();
  return useQuery({
    queryKey: queryKeys.customBrief.detail(briefId ?? '', modelName),
    queryFn: async ({ client }) => {
      if (!briefId) throw new Error('brief_id is required');
      const response = await getCustomBrief({ brief_id: briefId, model_name: modelName });
      // With this response, the server has marked the brief as read.
      patchCached<CustomBriefEntry>(client, queryKeys.customBrief.entry(), (entry) =>
        withField(entry, 'has_unread', false),
      );
      refresh(client, queryKeys.customBrief.entry());
      const brief = response?.brief;
      // Go servers leave out fields with the value 0.
      const generate_status = brief?.generate_status ?? CustomBriefGenerateStatus.Pending;
      return { brief: brief && { ...brief, generate_status } };
    },
    enabled: enabled && Boolean(briefId),
    // The polling reports the end of the generation only once. If the request that then loads the
    // brief fails, it is repeated here.
    refetchInterval: ({ state }) => {
      const polling = queryKeys.customBrief.polling(briefId ?? '', modelName);
      const polledStatus = client.getQueryData<CustomBriefPollResult>(polling)?.generate_status;
      const loadedStatus = state.data?.brief?.generate_status;
      return isCustomBriefTerminal(polledStatus) &&
        loadedStatus === CustomBriefGenerateStatus.Pending
        ? POLL_INTERVAL_MS
        : false;
    },
    ...cacheStrategies.customBriefDetail,
  });
}

export function useCustomBriefList({ limit = 20, enabled = true } = {}) {
  return useInfiniteQuery({
    queryKey: queryKeys.customBrief.list(),
    queryFn: ({ pageParam }) => toPartialPage(listCustomBrief({ cursor: pageParam, limit })),
    ...cursorPaging,
    enabled,
    ...cacheStrategies.customBriefList,
  });
}

/** Polls a brief until it is finished or has failed. */
export function useCustomBriefPolling(
  briefId?: string,
  { modelName = '', enabled = true }: BriefOptions = {},
) {
  const isLoggedIn = useHasLogin();
  return useQuery({
    queryKey: queryKeys.customBrief.polling(briefId ?? '', modelName),
    queryFn: async () => {
      if (!briefId) throw new Error('brief_id is required');
      return customBriefPolling({ brief_id: briefId, model_name: modelName });
    },
    enabled: isLoggedIn && enabled && Boolean(briefId),
    refetchInterval: ({ state }) =>
      isCustomBriefTerminal(state.data?.generate_status) ? false : POLL_INTERVAL_MS,
    staleTime: 0,
    gcTime: 0,
  });
}

export function useGenerateCustomBrief() {
  return useMutation({
    mutationFn: generateCustomBrief,
    onSuccess: ({ result, brief_id }, { config }, _onMutateResult, { client }) => {
      const { Accepted, AlreadyRunning } = CustomBriefGenerateResult;
      if (result === Accepted || result === AlreadyRunning) {
        patchCached<CustomBriefEntry>(client, queryKeys.customBrief.entry(), (entry) => ({
          ...entry,
          entry_state: CustomBriefEntryState.Generating,
          current_brief_id: brief_id || entry.current_brief_id,
          brief_name: config.name || entry.brief_name,
          prefill_config: config,
          progress: 0,
        }));
      }
      refresh(client, queryKeys.customBrief.entry(), queryKeys.customBrief.list());
    },
  });
}
