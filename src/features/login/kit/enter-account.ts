import type { LoginAnswer, WeChatLoginAnswer } from '@/services/api/types/account';
import { getUserId, saveTokens } from '@/services/http/token-store';
import { bindGuest } from '@/shell/auth/guest-binding';
import { useAuth } from '@/shell/auth/use-auth';

/** A first login through WeChat may bring no account yet, and so neither id nor tokens. */
export function storeTokens(answer: Partial<WeChatLoginAnswer>): Promise<void> {
  return saveTokens({
    accessToken: answer.access_token ?? '',
    authToken: answer.auth_token ?? '',
    userId: answer.uid ?? '',
    bId: answer.b_id ?? '',
  });
}

/** Makes an account whose tokens are stored the app's own, with what its reader did as a guest. */
export function useEnterAccount() {
  const { setUser } = useAuth();
  return async (answer: LoginAnswer): Promise<void> => {
    await bindGuest(answer.uid);
    // Meanwhile another login may have been made, or this one have ended.
    if (getUserId() === answer.uid) setUser(answer);
  };
}

/** Between the end of a screen's work and its going, so that the reader sees the message end. */
export function pauseBeforeLeaving(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, 100));
}
