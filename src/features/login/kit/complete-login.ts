import type { LoginResponse, WeChatLoginResponse } from '@/services/api/types/account';
import { getUserId, saveTokens } from '@/services/http/token-store';
import { bindGuest } from '@/shell/auth/guest-binding';
import { useAuth } from '@/shell/auth/use-auth';

/**
 * Stores a login's tokens. A first login with WeChat may return neither tokens nor a user id,
 * because the account doesn't exist yet.
 */
export function storeTokens(response: Partial<WeChatLoginResponse>): Promise<void> {
  return saveTokens({
    accessToken: response.access_token ?? '',
    authToken: response.auth_token ?? '',
    userId: response.uid ?? '',
    bId: response.b_id ?? '',
  });
}

/**
 * Returns a function that asks the server to merge the guest's data into the account, and then
 * makes the account the app's current user. Call `storeTokens` first.
 */
export function useCompleteLogin() {
  const { setUser } = useAuth();
  return async (response: LoginResponse): Promise<void> => {
    await bindGuest(response.uid);
    // During the merge, the user may have logged out or logged in to another account.
    if (getUserId() === response.uid) setUser(response);
  };
}

/** Waits before a login screen closes, so that the user sees the loading message disappear. */
export function pauseBeforeLeaving(): Promise<void> {
  return new Promise((resolve) => setTimeout(resolve, 100));
}
