import { useMutation, useQuery } from '@tanstack/react-query';

import { createTurns } from '@/platform/turns';
import {
  getUserExtraData,
  getUserProfile,
  getWechatQrcode,
  updateUserProfile,
} from '@/services/api/user';

import { cacheStrategies } from './cache-strategies';
import { queryKeys } from './keys';

/** How much the reader subscribes to, created, saved and read. */
export function useUserExtraData(enabled = true) {
  return useQuery({
    queryKey: queryKeys.user.extra(),
    queryFn: getUserExtraData,
    enabled,
    ...cacheStrategies.userExtra,
  });
}

/** The reader's introduction of themselves, asked for at each visit. */
/** A form that is opened during a save would get the old text, and its own save would bring that back. */
const introductionInTurn = createTurns();

export function useIntroduction() {
  return useQuery({
    queryKey: queryKeys.user.introduction(),
    queryFn: async () => (await introductionInTurn(getUserProfile))?.profile ?? '',
    staleTime: Infinity,
    gcTime: 0,
  });
}

export function useSaveIntroduction() {
  return useMutation({
    mutationFn: (text: string) => introductionInTurn(() => updateUserProfile(text)),
  });
}

/** The code of the reading assistant; null when the server names none. */
export function useAssistantCode() {
  return useQuery({
    queryKey: queryKeys.user.assistantCode(),
    queryFn: async () => (await getWechatQrcode())?.[0]?.url || null,
    ...cacheStrategies.userExtra,
  });
}
