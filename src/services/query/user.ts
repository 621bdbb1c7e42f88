import { useMutation, useQuery } from '@tanstack/react-query';

import {
  getUserExtraData,
  getUserProfile,
  getWechatQrcode,
  updateUserProfile,
} from '@/services/api/user';
import { createAccountTurns } from '@/services/http/account-work';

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

/** A form that opens during a save waits for it. It would get the old text, and save that again. */
const introductionInTurn = createAccountTurns();

/** The reader's introduction of themselves, asked for at each visit. */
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
