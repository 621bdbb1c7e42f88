import { useMutation, useQuery } from '@tanstack/react-query';

import {
  getUserExtraData,
  getUserProfile,
  getWechatQrcode,
  updateUserProfile,
} from '@/services/api/user';
import { createAccountQueue } from '@/services/http/account-work';

import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

const NO_COUNTS = { subscription_cnt: 0, create_cnt: 0, collection_cnt: 0, read_cnt: 0 };

/** How many subscriptions, created channels, favourites and read articles the user has. */
export function useUserExtraData(enabled = true) {
  return useQuery({
    queryKey: queryKeys.user.extra(),
    queryFn: async () => ({ ...NO_COUNTS, ...(await getUserExtraData()) }),
    enabled,
    ...cacheStrategies.userExtra,
  });
}

/**
 * Loads and saves the self-introduction one after another. A form that opened during a save could
 * otherwise load the old text and save it again.
 */
const runInIntroductionQueue = createAccountQueue();

/** The user's self-introduction, requested at each visit. */
export function useIntroduction() {
  return useQuery({
    queryKey: queryKeys.user.introduction(),
    queryFn: async () => (await runInIntroductionQueue(getUserProfile))?.profile ?? '',
    staleTime: Infinity,
    gcTime: 0,
  });
}

export function useSaveIntroduction() {
  return useMutation({
    mutationFn: (text: string) => runInIntroductionQueue(() => updateUserProfile(text)),
  });
}

/** URL of the reading assistant's QR code; null if the server returns none. */
export function useAssistantQrCode() {
  return useQuery({
    queryKey: queryKeys.user.assistantCode(),
    queryFn: async () => (await getWechatQrcode())?.[0]?.url || null,
    ...cacheStrategies.userExtra,
  });
}
